#!/usr/bin/python3
"""The game's music: one theme in four dresses. `music.py` makes all pieces, `music.py menu` one of them.

The theme is a ring that drifts: up a fifth, down a step, down a third, and again, each time a step lower, until it
finds its way home. Every piece is written out below as chords (from the bass up, each voice moving as little as it can)
and lines of NOTE:BEATS, where "-" rests.
"""
import re
import sys

from synth import *

VOWEL = ((320, 1.0, 90), (800, 0.35, 120), (2500, 0.08, 250))  # "oo", sung from far away
ROOT, UPPER = slice(0, 1), slice(1, None)


def rows(text):
    for row in text.strip().splitlines():
        beats, names = row.split(":")
        yield float(beats), names.split()


def halved(text):
    """The same chords, or the same line, at twice the pace."""
    return re.sub(r"\d+(?=: )|(?<=:)\d+", lambda beats: str(int(beats[0]) / 2), text)


def raised(line):
    """The same line an octave higher."""
    return re.sub(r"\d(?=:)", lambda octave: str(int(octave[0]) + 1), line)


class Piece:
    """Two buses of stereo sound: what stands near, and what the room answers."""

    def __init__(self, seconds, tempo):
        self.beat = 60 / tempo
        self.near = np.zeros((int((seconds + 9) * RATE), 2))
        self.far = np.zeros_like(self.near)

    def put(self, sound, at, volume, pan=0.0, wet=0.5):
        if sound.ndim == 1:
            angle = (pan + 1) * np.pi / 4
            sound = sound[:, None] * [np.cos(angle), np.sin(angle)]
        start = max(0, int(at * RATE))
        sound = sound[:len(self.near) - start] * volume
        self.near[start:start + len(sound)] += sound * (1 - wet * 0.6)
        self.far[start:start + len(sound)] += sound * wet

    def line(self, text, player, at=0.0, **how):
        """Plays NOTE:BEATS one after another from beat `at`; answers the beat after the last."""
        for word in text.replace("|", " ").split():
            name, beats = word.split(":")
            if name != "-":
                # nobody plays like a clock
                player(self, note(name), at * self.beat + random(0, 0.025), float(beats) * self.beat, **how)
            at += float(beats)
        return at

    def chords(self, text, player, at=0.0, voices=slice(None), **how):
        """Plays lines of BEATS: NOTES, or only some of their voices; answers the beat after the last."""
        for beats, names in rows(text):
            for place, name in list(enumerate(names))[voices]:
                player(self, note(name), at * self.beat + random(0, 0.03 * place), beats * self.beat,
                       pan=(0.45 if place % 2 else -0.45) * min(1, place / 2), **how)
            at += beats
        return at

    def drift(self, text, player, at=0.0, step=1.5, octave=2, **how):
        """Walks round the upper voices of the chords in steps that never meet the bar: the ring itself."""
        start, turn = at, 0
        for beats, names in rows(text):
            while start + turn * step < at + beats:
                name = names[1:][(0, 2, 1, 3)[turn % 4] % (len(names) - 1)]
                player(self, note(name) * octave, (start + turn * step) * self.beat + random(0, 0.03), self.beat,
                       pan=0.6 * np.sin(turn * 0.7), **how)
                turn += 1
            at += beats

    def finish(self, path, level, echo=5.0, damping=4000):
        sound = self.near.copy()
        for side in (0, 1):
            sound[:, side] += 0.9 * convolve(self.far[:, side], room(echo, damping, 0.03))[:len(sound)]
        sound = np.stack([balance(sound.mean(axis=1)), balance(sound[:, 0] - sound[:, 1]) * 0.35], axis=1)
        sound = sound @ [[1, 1], [1, -1]]
        heard = np.nonzero(np.abs(sound).max(axis=1) > np.abs(sound).max() * 0.008)[0]
        sound = sound[:heard[-1]]
        fade = int(3 * RATE)
        sound[-fade:] *= np.cos(np.linspace(0, np.pi / 2, fade))[:, None] ** 2
        sound[:2000] *= np.linspace(0, 1, 2000)[:, None]
        sound = limit(sound * 10 ** ((level - loudness(sound)) / 20))
        save(sound, f"Music/{path}.ogg", 2.5)


def balance(sound):
    """Takes the mud out of the lower middle and lets the top breathe."""
    n = len(sound) + RATE  # a second of silence keeps the start out of the end
    f = np.maximum(np.fft.rfftfreq(n, 1 / RATE), 1)
    decibels = -3.5 * np.exp(-np.log2(f / 240) ** 2) + 9 / (1 + (1800 / f) ** 2)
    return np.fft.irfft(np.fft.rfft(sound, n) * 10 ** (decibels / 20) / (1 + (32 / f) ** 4), n)[:len(sound)]


# --- instruments ------------------------------------------------------------------------------------------------------

def wave(frequency, cutoff, formants, phases):
    """One cycle of a sawtooth behind a soft filter, or sung on a vowel."""
    k = np.arange(1, max(2, int(min(12000, cutoff * 8) / frequency)) + 1)
    size = 1 / k / (1 + (k * frequency / cutoff) ** 1.6)
    if formants:
        size = size * (0.06 + sum(a / (1 + ((k * frequency - f) / w) ** 2) for f, a, w in formants))
    spectrum = np.zeros(8193, complex)
    spectrum[k] = size * np.exp(1j * phases[:k.size])
    cycle = np.fft.irfft(spectrum, 16384)
    return (cycle / np.sqrt(np.mean(cycle ** 2))).astype(np.float32) * 0.1


def swell(seconds, length, attack, release):
    """Rises over `attack`, holds for `length`, sinks over `release`; no corner anywhere."""
    t = clock(seconds)
    up = np.sin(np.clip(t / attack, 0, 1) * np.pi / 2) ** 2
    return up * np.cos(np.clip((t - length) / release, 0, 1) * np.pi / 2) ** 2


def pad(piece, frequency, at, length, volume=1.0, pan=0.0, wet=0.6, dark=700, bright=3200, attack=1.6, release=2.6,
        formants=(), voices=3, push=0.0):
    """Several warm oscillators, slightly apart in pitch and place, whose filter opens and closes like breath."""
    seconds = length + release
    t = clock(seconds)
    breath = 0.5 - 0.5 * np.cos(2 * np.pi * (t / random(6, 11) + random()))
    breath = np.clip(breath * 0.6 + push + 0.4 * np.sin(np.pi * np.clip(t / length, 0, 1)), 0, 1)
    phases = random(0, 2 * np.pi, 500)
    low, high = (wave(frequency, c, formants, phases) for c in (dark, bright))
    sound = np.zeros((t.size, 2))
    for v in range(voices):
        spread = (v / (voices - 1) * 2 - 1) if voices > 1 else 0
        cents = spread * 6 + random(-1.5, 1.5) + 2.5 * np.sin(2 * np.pi * (t * random(0.1, 0.3) + random()))
        cycles = np.cumsum(frequency * 2 ** (cents / 1200)) / RATE + random()
        index = ((cycles % 1) * 16384).astype(np.int32) & 16383
        angle = (np.clip(pan + spread * 0.5, -1, 1) + 1) * np.pi / 4
        one = low[index] * (1 - breath) + high[index] * breath
        sound += one[:, None] * [np.cos(angle), np.sin(angle)] / voices ** 0.5
    piece.put(sound * swell(seconds, length, min(attack, length * 0.7), release)[:, None], at, volume, wet=wet)


def choir(piece, frequency, at, length, **how):
    sung = {"formants": VOWEL, "dark": 2500, "bright": 6000, "voices": 4, "wet": 0.8}
    pad(piece, frequency, at, length, **(sung | how))


def bass(piece, frequency, at, length, volume=1.0, attack=0.08, pan=0.0):
    """Round and deep, with enough second and third partial to be heard on a phone."""
    seconds = length + 0.6
    sound = tone(frequency, seconds, (1, 0.42, 0.2, 0.07, 0.03)) * swell(seconds, length, attack, 0.6)
    sound *= 0.75 + 0.25 * 0.5 ** (clock(seconds) / 0.8)
    piece.put(sound * 0.3, at, volume, pan, wet=0.12)


def voice(piece, frequency, at, length, volume=1.0, pan=0.1, wet=0.55, air=0.05, partials=(1, 0.32, 0.18, 0.06, 0.03)):
    """Sings the theme, between horn and flute: one player, and softly behind him a second."""
    seconds = length + 0.9
    t = clock(seconds)
    arc = 0.75 + 0.25 * np.sin(np.pi * np.clip(t / length, 0, 1))
    breath = noise(seconds, frequency * 0.9, frequency * 2.5) * swell(seconds, length * 0.6, 0.15, 0.7)
    for side, cents, share in ((-0.1, 0, 1), (0.5, 5, 0.25)):
        vibrato = 0.0035 * np.clip((t - 0.6) / 1.2, 0, 1) * np.sin(2 * np.pi * random(4.3, 4.9) * t + random(0, 6))
        cycles = np.cumsum(frequency * 2 ** (cents / 1200) * (1 + vibrato - 0.012 * 0.5 ** (t / 0.035))) / RATE
        body = sum(a * np.sin(2 * np.pi * k * cycles) * swell(seconds, length, 0.12 + 0.07 * k, 0.9)
                   for k, a in enumerate(partials, 1))
        piece.put((body * 0.27 + breath * air) * arc, at, volume * share, pan + side, wet)


def bell(piece, frequency, at, length=0.0, volume=1.0, pan=0.0, wet=0.7, decay=4.0, hard=1.2):
    """A soft electric piano at the lower end, glass at the upper."""
    t = clock(decay)
    hammer = hard * 0.5 ** (t / 0.25) * np.sin(2 * np.pi * frequency * t)
    sparkle = 0.12 * hard * 0.5 ** (t / 0.06) * np.sin(2 * np.pi * frequency * 7 * t)
    sound = np.sin(2 * np.pi * frequency * t + hammer + sparkle)
    sound *= strike(decay, decay * (330 / frequency) ** 0.3, 0.006)
    sound[-4000:] *= np.linspace(1, 0, 4000)
    piece.put(sound * 0.7, at, volume, pan + random(-0.3, 0.3), wet)


def wind(piece, at, seconds, volume=1.0, low=300, high=1400):
    """The dark between the stars isn't silent: two airs that move on their own, left and right."""
    for pan in (-0.8, 0.8):
        t = clock(seconds)
        mood = 0.5 + 0.3 * np.sin(2 * np.pi * t / random(13, 19) + random(0, 6)) \
            + 0.2 * np.sin(2 * np.pi * t / random(5, 8) + random(0, 6))
        air = sweep(noise(seconds, 100, 6000, 4), low * (high / low) ** mood, steep=1.6, kind="band")
        piece.put(air * (0.4 + 0.6 * mood) * swell(seconds, seconds - 6, 6, 6) * 0.2, at, volume, pan, wet=0.4)


TWOS = 2, (1, 1, 1.5, 1, 1, 2, 1, 1.5), (1, 0.45, 0.6, 0.9, 0.45, 0.6, 0.85, 0.55)
THREES = 3, (1, 1.5, 1, 2, 1, 1.5), (1, 0.4, 0.55, 0.8, 0.4, 0.7)


def pulse(piece, text, at, volume=1.0, open=0.5, pattern=TWOS):
    """The roots of the chords on a muted string; the hand on the string lifts and falls."""
    each, steps, weights = pattern
    for beats, names in rows(text):
        root = note(names[0]) * (1 if note(names[0]) > 70 else 2)
        for i in range(int(beats * each)):
            now = at + i / each
            light = open * (0.7 + 0.3 * np.sin(now * np.pi / 16))
            t = clock(0.45)
            string = sum(np.sin(2 * np.pi * k * root * steps[i % len(steps)] * t) / k
                         * 0.5 ** (t / (0.09 / (1 + k * (1 - light) * 0.8))) for k in range(1, 13))
            string *= np.minimum(t / 0.006, 1) * np.minimum((0.45 - t) / 0.05, 1)
            piece.put(string * 0.85, now * piece.beat + random(0, 0.008), volume * weights[i % len(weights)],
                      0.25 * (-1) ** i, wet=0.18)
        at += beats


def heart(piece, at, beats, volume=1.0, pattern=(0, 1.5, 3)):
    """A large soft drum a deck below."""
    for bar in range(int(beats // 4)):
        for i, beat in enumerate(pattern):
            t = clock(0.6)
            skin = np.sin(2 * np.pi * np.cumsum(46 + 60 * 0.5 ** (t / 0.025)) / RATE) * strike(0.6, 0.75, 0.006)
            hand = noise(0.6, 150, 900, 3) * strike(0.6, 0.15, 0.004) * 0.5
            piece.put((skin + hand) * 0.75, (at + bar * 4 + beat) * piece.beat, volume * (1, 0.6, 0.75)[i % 3],
                      wet=0.25)


def brush(piece, at, beats, volume=1.0):
    for i in range(int(beats * 2)):
        weight = (0.3, 0.5, 0.9, 0.35, 0.55, 0.4, 1, 0.5)[i % 8] * random(0.8, 1.1)
        grain = noise(0.12, 4500, 11000) * strike(0.12, 0.1 + 0.05 * weight, 0.012)
        piece.put(grain * 0.4, (at + i / 2) * piece.beat + random(0, 0.01), volume * weight, 0.4, wet=0.3)


def drops(piece, at, seconds, names, every=3.0, volume=1.0):
    """Something far off answers, now and then."""
    end = at + seconds
    while (at := at + random(0.4, 1.6) * every) < end:
        name = names.split()[int(random(0, len(names.split())))]
        for echo in range(3):
            bell(piece, note(name), at + echo * 0.42, volume=volume * 0.4 ** echo, pan=random(-0.7, 0.7), wet=0.95,
                 decay=2.0, hard=0.4)


# --- pieces -----------------------------------------------------------------------------------------------------------

def menu():
    """Harbour Lights. D major: the theme whole, first sung alone, then over the full harmony."""
    piece = Piece(126, 62)
    harmony = """
        4: G2 D3 B3 E4 A4
        4: G2 D3 B3 D4 F#4
        4: A2 E3 G3 B3 E4
        4: F#2 E3 A3 C#4 E4
        4: B2 F#3 A3 D4 E4
        4: G2 D3 A3 B3 D4
        2: E2 D3 G3 B3 D4
        2: A2 E3 G3 B3 D4
        4: D2 D3 A3 E4 F#4
        """
    theme = "A4:1 E5:2 D5:1 | B4:4 | G4:1 D5:2 C#5:1 | A4:4 | F#4:1 C#5:2 B4:1 | G4:4 | E4:1 B4:2 A4:1 | "

    wind(piece, 0, 128, 0.8)
    # The harbour at night: one open fifth, a bell far out.
    piece.chords("8: D3 A3 E4\n8: G2 D3 B3 E4", pad, 0, volume=0.55, attack=4)
    piece.line("-:4 A5:3 E5:5 | D5:2 B4:6", bell, 0, volume=0.3)

    # Once through, sung alone over quiet pads; the last bar stays open.
    piece.chords(harmony, pad, 16, UPPER, volume=0.55)
    piece.chords(harmony, bass, 16, ROOT, volume=0.55)
    piece.line(theme + "F#4:4", voice, 16, volume=0.8)

    # A bridge that leans on the fourth degree: the gates, still somewhere out there.
    bridge = """
        4: G3 B3 D4 F#4
        4: A3 B3 D4 G4
        4: A3 C#4 E4 F#4
        4: A3 B3 D4 F#4
        4: G3 B3 D4 F#4
        4: G3 A3 D4 E4
        """
    piece.chords(bridge, pad, 48, volume=0.5, bright=4000)
    piece.chords(bridge, choir, 48, volume=0.2, attack=2.5)
    piece.line("E2:4 G2:4 F#2:4 B2:4 E2:4 A2:4", bass, 48, volume=0.55)
    piece.line("-:1 B4:1 D5:1 F#5:1 | -:1 G5:1 D5:2 | -:1 A4:1 C#5:1 E5:1 | -:1 F#5:1 D5:2 |"
               "-:1 B4:1 D5:1 F#5:1 | -:1 E5:1 D5:2", bell, 48, volume=0.3)

    # And again, with everyone: the choir holds the harmony, a second voice answers below.
    piece.chords(harmony, pad, 72, UPPER, volume=0.6, bright=4500, push=0.1)
    piece.chords(harmony, choir, 72, UPPER, volume=0.26)
    piece.chords(harmony, bass, 72, ROOT, volume=0.65)
    piece.line(theme + "D5:4", voice, 72, volume=0.85)
    piece.line("-:4 | D5:1 F#5:3 | -:4 | C#5:1 E5:3 | -:4 | B4:1 D5:3 | -:4 | -:1 A4:1 E5:2", bell, 72, volume=0.32)

    # Lights out, one by one.
    piece.chords("6: G2 D3 B3 E4\n8: D3 A3 E4 F#4", pad, 104, volume=0.45, release=5)
    piece.line("G2:6 D2:8", bass, 104, volume=0.4)
    piece.line("-:1 A5:2 E5:3 | -:1 D5:7", bell, 104, volume=0.28)
    piece.finish("Menu/harbour_lights", -20)


def game():
    """Slow Orbits. G major: the theme at half its pace, low and calm, while a ring of notes walks past the bars."""
    piece = Piece(130, 60)
    harmony = """
        8: C3 G3 B3 D4 E4
        8: A2 E3 G3 C4 E4
        8: D3 A3 C4 E4
        8: B2 F#3 A3 D4
        8: E2 B2 G3 B3 D4
        8: C3 G3 D4 E4
        4: A2 E3 G3 C4
        4: D3 A3 C4 E4
        8: G2 D3 A3 B3 D4
        """
    opening = "8: G2 D3 A3 D4\n8: E2 D3 G3 B3"
    home = """
        8: E2 D3 G3 B3 E4
        8: A2 E3 A3 C#4 F#4
        8: C3 G3 B3 E4
        8: G2 D3 B3 D4
        """
    wind(piece, 0, 126, 0.7)
    piece.chords(opening, pad, 0, volume=0.5, attack=4)
    piece.drift(opening, bell, 4, volume=0.13, hard=0.8)

    piece.chords(harmony, pad, 16, UPPER, volume=0.5, attack=2.5, release=4)
    piece.chords(harmony, bass, 16, ROOT, volume=0.5, attack=0.3)
    piece.drift(harmony, bell, 16, volume=0.15, hard=0.8)
    piece.line("D4:2 A4:4 G4:2 | E4:8 | C4:2 G4:4 F#4:2 | D4:8 | B3:2 F#4:4 E4:2 | C4:8 | A3:2 E4:4 D4:2 | B3:8",
               voice, 16, volume=0.45, wet=0.75, air=0.08)

    # The same stars from the other side: the sixth degree is raised, and only the ring goes on.
    piece.chords(home, pad, 80, UPPER, volume=0.5, bright=4200, attack=2.5, release=4)
    piece.chords(home, choir, 80, UPPER, volume=0.16, attack=3)
    piece.chords(home, bass, 80, ROOT, volume=0.5, attack=0.3)
    piece.drift(home, bell, 80, volume=0.17, hard=0.8)
    piece.line("-:2 D5:2 A5:4 | -:2 F#5:2 E5:4 | -:2 D5:2 B5:4 | -:2 A5:2 D5:4", bell, 80, volume=0.2)

    piece.chords("8: G2 D3 A3 D4", pad, 112, volume=0.42, attack=3, release=6)
    piece.finish("Game/slow_orbits", -21)


def combat():
    """Contact. D minor, 100 a minute: the theme over a pulse, first wide, then at its own pace."""
    piece = Piece(126, 100)
    wide = """
        8: Bb2 F3 A3 D4
        8: G2 D3 Bb3 D4
        8: C3 G3 Bb3 E4
        8: A2 F3 A3 C4
        8: Bb2 F3 Bb3 D4
        8: Eb2 Bb2 G3 D4
        4: G2 D3 Bb3 E4
        4: A2 E3 G3 C#4
        8: D2 D3 A3 F4
        """
    bridge = """
        8: G2 D3 G3 Bb3
        8: Eb2 Bb2 G3 Bb3
        8: F2 C3 A3 C4
        4: A2 E3 A3 D4
        4: A2 E3 A3 C#4
        """
    theme = "A4:2 E5:4 D5:2 | Bb4:8 | G4:2 D5:4 C5:2 | A4:8 | F4:2 C5:4 Bb4:2 | G4:8 | E4:2 Bb4:4 A4:2 | D5:8"
    horn = dict(partials=(1, 0.5, 0.3, 0.16, 0.08, 0.04))

    wind(piece, 0, 122, 0.6, 200, 900)
    piece.chords("16: D2 A2 D3\n16: D2 A2 E3", pad, 0, volume=0.65, attack=5)
    pulse(piece, "32: D2", 0, 0.8, 0.25)
    heart(piece, 16, 16, 0.5, (0, 1.5))
    piece.line("-:16 | A4:2 E5:6 | -:2 D5:2 A4:4", bell, 0, volume=0.2)

    piece.chords(wide, pad, 32, UPPER, volume=0.45, attack=0.9)
    piece.chords(wide, bass, 32, ROOT, volume=0.5)
    pulse(piece, wide, 32, 0.45, 0.45)
    heart(piece, 32, 64, 0.6)
    brush(piece, 64, 32, 0.35)
    piece.line(theme, voice, 32, volume=0.52, **horn)

    piece.chords(bridge, pad, 96, UPPER, volume=0.5, attack=0.6, bright=4500)
    piece.chords(bridge, choir, 96, UPPER, volume=0.2, attack=1.5)
    piece.chords(bridge, bass, 96, ROOT, volume=0.6)
    pulse(piece, bridge, 96, 0.5, 0.7)
    heart(piece, 96, 32, 0.75, (0, 1.5, 3, 3.5))
    brush(piece, 96, 32, 0.5)
    piece.line("-:4 D5:2 Bb4:2 | -:4 G4:2 Bb4:2 | -:4 A4:2 C5:2 | E5:4 C#5:4", voice, 96, volume=0.4)

    piece.chords(halved(wide), pad, 128, UPPER, volume=0.5, attack=0.5, bright=4500, push=0.15)
    piece.chords(halved(wide), choir, 128, UPPER, volume=0.24, attack=0.8)
    piece.chords(halved(wide), bass, 128, ROOT, volume=0.6)
    pulse(piece, halved(wide), 128, 0.5, 0.75)
    heart(piece, 128, 32, 0.75)
    brush(piece, 128, 32, 0.5)
    piece.line(halved(theme), voice, 128, volume=0.58, **horn)

    # It isn't over, but it moves away.
    piece.chords("8: Bb2 F3 A3 D4\n8: G2 D3 Bb3 D4\n16: D2 D3 A3 E4", pad, 160, volume=0.55, release=5)
    pulse(piece, "8: Bb2\n8: G2\n12: D2", 160, 0.4, 0.3)
    heart(piece, 160, 16, 0.5, (0, 1.5))
    piece.line("A5:2 E5:6 | D5:2 Bb4:6 | A4:8", bell, 160, volume=0.2)
    piece.finish("Combat/contact", -19, echo=3.5)


def exploration():
    """Strange Weather. A dorian: the theme in pieces, with room to look around between them."""
    piece = Piece(130, 52)
    ground = """
        4: A2 E3 A3 D4
        8: A2 D3 A3 F#4
        4: A2 E3 G3 B3
        8: A2 E3 G3 C4 E4
        4: C3 G3 D4 E4
        8: D3 A3 C4 F#4
        4: E3 G3 B3 D4
        8: A2 E3 G3 C4
        """
    planes = "8: C3 G3 B3 F#4\n8: Bb2 F3 A3 E4\n8: A2 E3 G3 D4"
    glass = dict(partials=(1, 0.06, 0.14, 0.02), air=0.12, wet=0.85)

    wind(piece, 0, 128, 1.6, 250, 2200)
    drops(piece, 4, 108, "A5 E6 B5 D6 G5 E5", 4.5, 0.14)
    piece.chords("16: A2 E3 B3", pad, 0, volume=0.45, attack=6, release=5)
    piece.line("-:6 E5:1 B5:2 A5:1 F#5:6", bell, 0, volume=0.22)

    piece.chords(ground, pad, 16, UPPER, volume=0.42, attack=2.5, release=4.5)
    piece.chords(ground, choir, 16, UPPER, volume=0.14, attack=3, release=4)
    piece.chords(ground, bass, 16, ROOT, volume=0.42, attack=0.5)
    piece.line("E4:1 B4:2 A4:1 F#4:5 -:3 | D4:1 A4:2 G4:1 E4:5 -:3 | C5:1 G5:2 F#5:1 D5:5 -:3 |"
               "B4:1 F#5:2 E5:1 C5:6 -:2",
               voice, 16, volume=0.5, **glass)
    piece.line("-:8 A5:1 F#5:3 | -:8 G5:1 E5:3 | -:8 F#5:1 D5:3 | -:8 E5:1 C5:3", bell, 16, volume=0.16)

    # The clouds open: whole chords slide down together, as nothing at home does.
    piece.chords(planes, choir, 64, UPPER, volume=0.3, attack=2.5, release=4)
    piece.chords(planes, pad, 64, volume=0.4, attack=2, release=4, bright=5000)
    piece.drift("8: C3 E4 B3 F#4\n8: Bb2 D4 A3 E4\n8: A2 C4 G3 D4", bell, 64, step=0.75, volume=0.1, hard=0.5)

    piece.chords("8: A2 E3 A3 D4\n8: A2 E3 B3", pad, 88, volume=0.42, attack=2.5, release=6)
    piece.line("E4:1 B4:2 A4:1 F#4:4 | -:2 E4:6", voice, 88, volume=0.32, **glass)
    piece.finish("Exploration/strange_weather", -21, echo=7.0, damping=5000)


def lamps():
    """Far Lamps. F major: the theme as a canon; whoever follows is a bar behind and an octave apart."""
    piece = Piece(134, 60)
    harmony = """
        4: Bb2 F3 A3 D4
        4: Bb2 F3 G3 D4
        8: C3 G3 Bb3 D4
        4: D3 A3 C4 E4
        4: Bb2 F3 C4 D4
        4: G2 D3 Bb3 F4
        8: F2 C3 A3 C4
        """
    between = "8: D3 A3 C4 E4\n8: G2 F3 B3 D4\n8: Bb2 F3 A3 C4\n4: C3 G3 D4 F4"
    low = "C4:1 G4:2 F4:1 | D4:4 | Bb3:1 F4:2 E4:1 | C4:4 | A3:1 E4:2 D4:1 | Bb3:4 | G3:1 D4:2 C4:1 | A3:4"
    high = raised(low)

    wind(piece, 0, 130, 0.7)
    piece.chords("8: D3 A3 E4\n8: Bb2 F3 C4", pad, 0, volume=0.5, attack=4)
    piece.drift("8: D3 A3 E4 C4\n8: Bb2 F3 C4 D4", bell, 4, step=2.5, volume=0.16, hard=0.8)

    piece.chords(harmony, pad, 16, UPPER, volume=0.5, attack=2, release=3.5)
    piece.chords(harmony, bass, 16, ROOT, volume=0.45, attack=0.25)
    piece.line(high, bell, 16, volume=0.34, decay=5, hard=1.4)
    piece.line(low, voice, 20, volume=0.4, wet=0.75, air=0.08)

    piece.chords(between, pad, 52, UPPER, volume=0.46, bright=4200, attack=2.5, release=4)
    piece.chords(between, choir, 52, UPPER, volume=0.2, attack=3)
    piece.chords(between, bass, 52, ROOT, volume=0.45, attack=0.3)
    piece.drift(between, bell, 52, volume=0.17, hard=0.8)

    piece.chords(harmony, pad, 80, UPPER, volume=0.5, attack=2, release=3.5)
    piece.chords(harmony, choir, 80, UPPER, volume=0.16, attack=2.5)
    piece.chords(harmony, bass, 80, ROOT, volume=0.45, attack=0.25)
    piece.line(low, voice, 80, volume=0.45, wet=0.75, air=0.08)
    piece.line(high, bell, 84, volume=0.3, decay=5, hard=1.4)

    piece.chords("8: F2 C3 G3 A3", pad, 116, volume=0.42, attack=2.5, release=6)
    piece.finish("Game/far_lamps", -21)


def vacuum():
    """Hard Vacuum. E minor, in threes: the theme lies low, under a pulse that turns like a wheel."""
    piece = Piece(126, 84)
    wide = """
        8: C3 G3 D4 E4
        8: A2 E3 G3 E4
        8: D3 G3 A3 C4
        8: G2 D3 A3 D4
        8: C3 E3 G3 D4
        8: F2 C3 E3 G3
        4: A2 E3 F#3 C4
        4: B2 F#3 A3 D#4
        8: E2 B2 G3 D4
        """
    bridge = "8: E2 B2 G3 D4\n8: C3 G3 B3 E4\n8: A2 E3 G3 C4\n8: B2 F#3 A3 E4"
    theme = "B3:2 F#4:4 E4:2 | C4:8 | A3:2 E4:4 D4:2 | B3:8 | G3:2 D4:4 C4:2 | A3:8 | F#3:2 C4:4 B3:2 | E4:8"
    horn = dict(partials=(1, 0.6, 0.4, 0.22, 0.12, 0.06))

    wind(piece, 0, 122, 0.6, 200, 900)
    piece.chords("24: E2 B2 F#3", pad, 0, volume=0.5, attack=5)
    pulse(piece, "24: E2", 0, 0.5, 0.2, THREES)
    heart(piece, 8, 16, 0.5, (0, 2 / 3))
    piece.line("-:8 B4:2 F#5:6 | E5:2 C5:6", bell, 0, volume=0.22)

    piece.chords(wide, pad, 24, UPPER, volume=0.48, attack=1)
    piece.chords(wide, bass, 24, ROOT, volume=0.5)
    pulse(piece, wide, 24, 0.45, 0.4, THREES)
    heart(piece, 24, 64, 0.6, (0, 2 / 3, 2))
    piece.line(theme, voice, 24, volume=0.58, **horn)

    piece.chords(bridge, pad, 88, UPPER, volume=0.5, attack=0.8, bright=4500)
    piece.chords(bridge, choir, 88, UPPER, volume=0.25, attack=1.5)
    piece.chords(bridge, bass, 88, ROOT, volume=0.55)
    pulse(piece, bridge, 88, 0.5, 0.65, THREES)
    heart(piece, 88, 32, 0.75, (0, 2 / 3, 2, 10 / 3))
    piece.line("-:2 B4:2 D5:4 | -:2 G4:2 B4:4 | -:2 E4:2 G4:4 | -:2 F#4:2 A4:4", voice, 88, volume=0.45, **horn)

    piece.chords(halved(wide), pad, 120, UPPER, volume=0.5, attack=0.5, bright=4500, push=0.15)
    piece.chords(halved(wide), choir, 120, UPPER, volume=0.25, attack=0.8)
    piece.chords(halved(wide), bass, 120, ROOT, volume=0.55)
    pulse(piece, halved(wide), 120, 0.5, 0.75, THREES)
    heart(piece, 120, 32, 0.75, (0, 2 / 3, 2))
    piece.line(halved(raised(theme)), voice, 120, volume=0.58, **horn)

    piece.chords("8: C3 G3 D4 E4\n8: E2 B2 F#3", pad, 152, volume=0.48, release=6)
    pulse(piece, "8: C3\n6: E2", 152, 0.4, 0.25, THREES)
    piece.line("B5:2 F#5:6 | E5:8", bell, 152, volume=0.22)
    piece.finish("Combat/hard_vacuum", -19, echo=3.5)


PIECES = {"menu": menu, "game": game, "lamps": lamps, "combat": combat, "vacuum": vacuum, "exploration": exploration}

if __name__ == "__main__":
    for name in sys.argv[1:] or PIECES:
        seed(name)
        PIECES[name]()
