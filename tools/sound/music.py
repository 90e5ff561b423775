#!/usr/bin/python3
"""The game's music: two themes in many dresses. `music.py` makes all pieces, `music.py menu` one of them.

The first theme is a ring that drifts: up a fifth, down a step, down a third, and again, each time a step lower, until
it finds its way home. The second is a stair: two steps up, a leap, and a look back; it climbs to the top and comes down
in one go. Every piece is written out below as chords (from the bass up, each voice moving as little as it can) and
lines of NOTE:BEATS, where "-" rests.

A battle is over in less than a minute, so its music has the theme after eight beats.
"""
import re
import sys

from synth import *

VOWEL = ((320, 1.0, 90), (800, 0.35, 120), (2500, 0.08, 250))  # "oo", sung from far away
HORN = dict(partials=(1, 0.5, 0.3, 0.16, 0.08, 0.04))
ROOT, UPPER = slice(0, 1), slice(1, None)
BATTLE = -23  # the loudness of a battle's music leaves room for the guns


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


def moved(text, semitones):
    """The same chords, or the same line, in another key."""
    def move(name):
        place = 12 * int(name[0][-1]) + "C D EF G A B".index(name[0][0]) + name[0].count("#") - name[0].count("b")
        octave, key = divmod(place + semitones, 12)
        return ("C", "C#", "D", "Eb", "E", "F", "F#", "G", "G#", "A", "Bb", "B")[key] + str(octave)
    return re.sub(r"[A-G][#b]?\d", move, text)


# The second theme, in D minor and in C major, with its chords.
DARK_STAIR = "D4:3 E4:1 F4:4 | A4:3 G4:1 E4:4 | F4:3 G4:1 A4:4 | C5:3 Bb4:1 G4:4 |" \
             "A4:3 Bb4:1 C5:4 | D5:6 C5:2 | Bb4:2 A4:2 G4:2 E4:2 | D4:8"
DARK_STEPS = """
    8: D2 A3 D4 F4
    8: C3 G3 C4 E4
    8: F2 A3 C4 F4
    8: G2 Bb3 D4 G4
    8: A2 A3 C4 F4
    8: Bb2 F3 Bb3 D4
    4: G2 G3 Bb3 D4
    4: A2 G3 C#4 E4
    8: D2 A3 D4 F4
    """
LIGHT_STAIR = "C4:3 D4:1 E4:4 | G4:3 F4:1 D4:4 | E4:3 F4:1 G4:4 | B4:3 A4:1 F4:4 |" \
              "G4:3 A4:1 B4:4 | C5:6 B4:2 | A4:2 G4:2 F4:2 D4:2 | C4:8"
LIGHT_STEPS = """
    8: C3 G3 D4 E4
    8: G2 F3 A3 D4
    8: A2 G3 C4 E4
    8: F2 D3 A3 C4
    8: E2 G3 B3 D4
    8: A2 G3 C4 E4
    4: D3 A3 C4 F4
    4: G2 F3 B3 D4
    8: C3 G3 D4 E4
    """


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


# Deep, middle and high. Each falls from one pitch to another while it rings for some time; then come the range and the
# strength of the noise that the stick makes, and how loud the drum is.
DRUMS = ((170, 47, 0.5, 200, 4000, 0.5, 0.55),
         (260, 150, 0.28, 500, 8000, 0.9, 0.33),
         (900, 700, 0.07, 5000, 12000, 2, 0.055))
# The last bar before something new, in sixteenths and in triplets.
FILLS = {16: ("X..X..X.X...X...", "....X..xX.X.XXXX"), 12: ("X..X..X..X..", "...X.XX.XXXX")}


def drums(piece, at, beats, bar, volume=1.0):
    """A bar is written as one line for each drum, the deep one first: X is a blow, x a light one."""
    for side, (steps, (start, end, seconds, low, high, stick, level)) in enumerate(zip(bar, DRUMS)):
        each = len(steps) // 4  # steps in a beat
        for i in range(int(beats * each)):
            mark = steps[i % len(steps)]
            if mark == ".":
                continue
            skin = tone(glide(seconds, start, end, 0.02), seconds) * strike(seconds, seconds)
            snap = noise(seconds, low, high, 1) * strike(seconds, seconds * 0.4, 0.001) * stick
            weight = level * (1 if mark == "X" else 0.45) * random(0.9, 1.1)
            piece.put(drive(skin + snap, 2), (at + i / each) * piece.beat + random(0, 0.005), volume * weight,
                      side * random(-0.4, 0.4), wet=0.14)


def call(piece, at, beats, bar, volume=0.6):
    """The deep drum alone, until in the last bar the others come back."""
    drums(piece, at, beats - 4, bar[:1], volume)
    drums(piece, at + beats - 4, 4, FILLS[len(bar[0])])


def alert(piece, root, bar, pattern=TWOS):
    """The eight beats before a battle's theme: a pulse, the drums, and air that rises to the first blow."""
    pulse(piece, f"8: {root}", 0, 0.7, 0.5, pattern)
    call(piece, 0, 8, bar, 1)
    rise = clock(6 * piece.beat) / (6 * piece.beat)
    piece.put(noise(6 * piece.beat, 900, 8000, 2) * rise ** 3 * 0.5, 2 * piece.beat, 1, wet=0.4)
    return 8


def band(piece, harmony, at, bar, sung=0.12, open=0.7, pattern=TWOS):
    """Everyone but the melody; answers the beat after the last."""
    piece.chords(harmony, pad, at, UPPER, volume=0.45, attack=0.4, release=1, bright=4500, push=0.15)
    if sung:
        piece.chords(harmony, choir, at, UPPER, volume=sung, attack=0.6, release=1.2)
    end = piece.chords(harmony, bass, at, ROOT, volume=0.5)
    pulse(piece, harmony, at, 0.55, open, pattern)
    drums(piece, at, end - at - 4, bar)
    drums(piece, end - 4, 4, FILLS[len(bar[0])])
    return end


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
    """Contact. D minor: the theme at once, and later at half its pace while the drums go on."""
    piece = Piece(110, 116)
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
    march = "X..x..X...X.x...", "....X..x....X..x", "x.xXx.xXx.xXx.xX"

    at = alert(piece, "D2", march)
    piece.line(halved(theme), voice, at, volume=0.75, **HORN)
    at = band(piece, halved(wide), at, march, sung=0)
    piece.line("-:2 D5:1 Bb4:1 | -:2 G4:1 Bb4:1 | -:2 A4:1 C5:1 | E5:2 C#5:2", voice, at, volume=0.6, **HORN)
    at = band(piece, halved(bridge), at, march)
    piece.line(halved(theme), voice, at, volume=0.8, **HORN)
    piece.line("-:2 A5:1 F5:1 | -:2 D5:1 F5:1 | -:2 G5:1 E5:1 | -:2 C5:1 E5:1", bell, at, volume=0.25)
    at = band(piece, halved(wide), at, march, sung=0.2)

    # Out of range for a moment.
    piece.chords(bridge, choir, at, UPPER, volume=0.25, attack=1.5)
    piece.line("-:4 D5:2 Bb4:2 | -:4 G4:2 Bb4:2 | -:4 A4:2 C5:2 | E5:4 C#5:4", bell, at, volume=0.3)
    pulse(piece, bridge, at, 0.5, 0.4)
    call(piece, at, 32, march)

    piece.line(theme, voice, at + 32, volume=0.8, **HORN)
    at = band(piece, wide, at + 32, march, sung=0.2)
    piece.chords("8: G2 D3 Bb3 D4\n8: D2 D3 A3 E4", pad, at, volume=0.5, release=4)
    pulse(piece, "8: G2\n6: D2", at, 0.4, 0.3)
    drums(piece, at, 8, march[:1], 0.6)
    piece.finish("Combat/contact", BATTLE, echo=2.5)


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
    """Hard Vacuum. E minor, in threes: the theme lies low, over a wheel that turns."""
    piece = Piece(116, 94)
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
    wheel = "X.xx..X.x...", "...X.....X.x", "x.Xx.Xx.Xx.X"
    threes = dict(pattern=THREES)

    at = alert(piece, "E2", wheel, THREES)
    piece.line(halved(theme), voice, at, volume=0.85, **HORN)
    at = band(piece, halved(wide), at, wheel, sung=0, **threes)
    piece.line("-:1 B4:1 D5:2 | -:1 G4:1 B4:2 | -:1 E4:1 G4:2 | -:1 F#4:1 A4:2", voice, at, volume=0.7, **HORN)
    at = band(piece, halved(bridge), at, wheel, **threes)
    piece.line(halved(raised(theme)), voice, at, volume=0.75, **HORN)
    at = band(piece, halved(wide), at, wheel, sung=0.2, **threes)

    # The wheel turns alone.
    piece.chords(bridge, choir, at, UPPER, volume=0.25, attack=1.5)
    piece.line("-:2 B5:2 F#5:4 | -:2 E5:2 B5:4 | -:2 A5:2 E5:4 | -:2 F#5:2 A5:4", bell, at, volume=0.25)
    pulse(piece, bridge, at, 0.55, 0.5, THREES)
    call(piece, at, 32, wheel)

    piece.line(halved(raised(theme)), voice, at + 32, volume=0.75, **HORN)
    piece.line(halved(theme), voice, at + 32, volume=0.5, pan=-0.3, **HORN)
    at = band(piece, halved(wide), at + 32, wheel, sung=0.2, **threes)
    piece.chords("8: C3 G3 D4 E4\n4: E2 B2 F#3", pad, at, volume=0.48, release=4)
    pulse(piece, "8: C3\n3: E2", at, 0.4, 0.25, THREES)
    piece.finish("Combat/hard_vacuum", BATTLE, echo=2.5)


def broadside():
    """Broadside. C minor, quick: the second theme over guns that fire in turn, three, three and two."""
    piece = Piece(110, 128)
    stair, steps = moved(DARK_STAIR, -2), moved(DARK_STEPS, -2)
    bridge = "4: Ab2 Eb3 G3 C4\n4: Bb2 F3 Ab3 D4\n4: G2 D3 Bb3 D4\n4: C3 G3 Bb3 Eb4\n" \
             "4: Ab2 Eb3 G3 C4\n4: F2 C3 Ab3 C4\n8: G2 D3 G3 B3"
    guns = "X..X..X.X..X..X.", "....X..x....X.x.", "xxXxxxXxxxXxxxXx"

    at = alert(piece, "C2", guns)
    piece.line(halved(raised(stair)), voice, at, volume=0.65, **HORN)
    at = band(piece, halved(steps), at, guns, sung=0)
    piece.line("C5:1.5 Eb5:0.5 D5:2 | D5:1.5 F5:0.5 D5:2 | Bb4:1.5 D5:0.5 G5:2 | Eb5:4 |"
               "C5:1.5 Eb5:0.5 D5:2 | C5:1.5 Ab4:0.5 F4:2 | G4:4 B4:4", voice, at, volume=0.65, **HORN)
    at = band(piece, bridge, at, guns)
    piece.line(halved(raised(stair)), voice, at, volume=0.65, **HORN)
    piece.line(halved(stair), voice, at, volume=0.5, pan=-0.3, **HORN)
    at = band(piece, halved(steps), at, guns, sung=0.2)

    # Both sides load.
    piece.chords("16: Ab2 Eb3 G3 C4\n16: G2 D3 F3 B3", choir, at, UPPER, volume=0.25, attack=2)
    piece.line("-:2 C6:1 G5:1 Eb5:4 | -:2 C6:1 G5:1 Eb5:4 | -:2 B5:1 F5:1 D5:4 | -:2 B5:1 F5:1 D5:4", bell, at,
               volume=0.2)
    pulse(piece, "16: Ab2\n16: G2", at, 0.55, 0.4)
    call(piece, at, 32, guns)

    piece.line(stair, voice, at + 32, volume=0.75, **HORN)
    at = band(piece, steps, at + 32, guns, sung=0.2)
    piece.chords("8: Ab2 Eb3 G3 C4\n8: C3 G3 D4", pad, at, volume=0.5, release=4)
    pulse(piece, "8: Ab2\n6: C3", at, 0.4, 0.3)
    drums(piece, at, 8, guns[:1], 0.6)
    piece.finish("Combat/broadside", BATTLE, echo=2.5)


def boarding():
    """Boarding Party. G minor, a gallop: the first theme is passed from one side to the other."""
    piece = Piece(112, 118)
    harmony = """
        4: Eb3 Bb3 D4 G4
        4: C3 G3 Eb4 G4
        4: F2 C3 A3 Eb4
        4: D3 Bb3 D4 F4
        4: Eb2 Bb2 G3 Bb3
        4: Ab2 Eb3 Ab3 C4
        2: C3 G3 Bb3 Eb4
        2: D3 A3 C4 F#4
        4: G2 D3 Bb3 D4
        """
    bridge = "4: C3 G3 Bb3 Eb4\n4: G2 D3 Bb3 D4\n4: Ab2 Eb3 Ab3 C4\n4: D3 A3 C4 F#4"
    theme = "D4:1 A4:2 G4:1 | Eb4:4 | C4:1 G4:2 F4:1 | D4:4 | Bb3:1 F4:2 Eb4:1 | C4:4 | A3:1 Eb4:2 D4:1 | G4:4"
    gallop = "X.xX..X.xX.x", "...X.x...X.x", "X.xX.xX.xX.x"
    threes = dict(pattern=THREES)

    at = alert(piece, "G2", gallop, THREES)
    for sung in (0, 0.2):
        piece.line(theme, voice, at, volume=0.85, pan=-0.25, **HORN)
        piece.line("-:4 | G5:1 Eb5:1 C5:2 | -:4 | F5:1 D5:1 Bb4:2 | -:4 | C5:1 Eb5:1 Ab5:2", voice, at, volume=0.5,
                   pan=0.4, **HORN)
        at = band(piece, harmony, at, gallop, sung=sung, **threes)
        piece.line("Eb5:1 D5:1 C5:2 | D5:1 C5:1 Bb4:2 | C5:1 Bb4:1 Ab4:2 | A4:2 F#4:2", voice, at, volume=0.65, **HORN)
        at = band(piece, bridge, at, gallop, **threes)

    # Behind a closed bulkhead.
    piece.chords(bridge, choir, at, UPPER, volume=0.25, attack=1)
    piece.line("-:1 G5:1 Eb5:2 | -:1 Bb5:1 G5:2 | -:1 C6:1 Ab5:2 | -:1 A5:1 F#5:2", bell, at, volume=0.25)
    pulse(piece, bridge, at, 0.55, 0.4, THREES)
    call(piece, at, 16, gallop)

    piece.line(raised(theme), voice, at + 16, volume=0.65, **HORN)
    piece.line(theme, voice, at + 16, volume=0.5, pan=-0.3, **HORN)
    at = band(piece, harmony, at + 16, gallop, sung=0.22, **threes)
    piece.chords("8: Eb3 Bb3 D4 G4\n8: G2 D3 A3", pad, at, volume=0.5, release=4)
    pulse(piece, "8: Eb3\n6: G2", at, 0.4, 0.3, THREES)
    drums(piece, at, 8, gallop[:1], 0.6)
    piece.finish("Combat/boarding_party", BATTLE, echo=2.5)


def stand():
    """Last Stand. F# minor, heavy: the second theme at half its pace, sung by everyone who is left."""
    piece = Piece(118, 104)
    stair, steps = moved(DARK_STAIR, 4), moved(DARK_STEPS, 4)
    bridge = "4: D3 A3 C#4 F#4\n4: E3 B3 D4 G#4\n4: C#3 G#3 B3 E4\n4: F#2 C#3 A3 E4\n" \
             "4: B2 F#3 A3 D4\n4: D3 A3 C#4 F#4\n8: C#3 G#3 B3 F4"
    stamp = "X.....x.X.x.....", "....X..x....X...", "x.x.X.x.x.x.X.xx"

    at = alert(piece, "F#2", stamp)
    piece.line(halved(stair), voice, at, volume=0.75, **HORN)
    at = band(piece, halved(steps), at, stamp, sung=0.12, open=0.85)
    piece.line("F#5:3 E5:1 | G#5:3 E5:1 | E5:3 B4:1 | C#5:4 | D5:3 C#5:1 | F#5:3 E5:1 | F5:4 C#5:4", voice, at,
               volume=0.55, **HORN)
    at = band(piece, bridge, at, stamp, sung=0.2, open=0.85)
    piece.line(stair, voice, at, volume=0.75, **HORN)
    piece.line("-:4 F#5:1 C#5:1 A4:2 | -:4 E5:1 B4:1 G#4:2 | -:4 A5:1 E5:1 C#5:2 | -:4 B5:1 F#5:1 D5:2", bell, at,
               volume=0.25)
    at = band(piece, steps, at, stamp, sung=0.24, open=0.85)

    piece.chords("16: D3 A3 C#4 F#4", choir, at, volume=0.25, attack=2)
    call(piece, at, 16, stamp)
    piece.line(halved(stair), voice, at + 16, volume=0.8, **HORN)
    at = band(piece, halved(steps), at + 16, stamp, sung=0.24, open=0.85)
    piece.chords("12: F#2 C#3 A3 C#4", pad, at, volume=0.5, release=4)
    drums(piece, at, 4, stamp[:1], 0.7)
    piece.finish("Combat/last_stand", BATTLE, echo=3)


def homeward():
    """The Long Way Home. E flat major: the second theme, as somebody hums it who has all night."""
    piece = Piece(128, 62)
    stair, steps = moved(halved(LIGHT_STAIR), 3), moved(halved(LIGHT_STEPS), 3)
    aside = "8: C3 G3 Bb3 Eb4\n8: Ab2 Eb3 G3 C4\n8: F2 C3 Ab3 Eb4\n8: Bb2 F3 Ab3 Eb4"

    wind(piece, 0, 124, 0.7)
    piece.chords("8: Eb3 Bb3 F4\n8: Ab2 Eb3 Bb3 C4", pad, 0, volume=0.5, attack=4)
    piece.line("-:4 Eb5:1 F5:1 G5:6", bell, 0, volume=0.25)

    piece.chords(steps, pad, 16, UPPER, volume=0.5, attack=2, release=3.5)
    piece.chords(steps, bass, 16, ROOT, volume=0.5, attack=0.25)
    piece.drift(steps, bell, 16, step=1, volume=0.12, hard=0.7)
    piece.line(stair, voice, 16, volume=0.5, wet=0.7, air=0.08)

    piece.chords(aside, pad, 48, UPPER, volume=0.48, bright=4200, attack=2.5, release=4)
    piece.chords(aside, choir, 48, UPPER, volume=0.18, attack=3)
    piece.chords(aside, bass, 48, ROOT, volume=0.45, attack=0.3)
    piece.line("-:2 G5:1 F5:1 Eb5:4 | -:2 Eb5:1 D5:1 C5:4 | -:2 C5:1 Eb5:1 Ab5:4 | -:2 G5:1 F5:1 Bb5:4", bell, 48,
               volume=0.24)

    piece.chords(steps, pad, 80, UPPER, volume=0.52, attack=2, release=3.5, bright=4000)
    piece.chords(steps, choir, 80, UPPER, volume=0.18, attack=2.5)
    piece.chords(steps, bass, 80, ROOT, volume=0.5, attack=0.25)
    piece.line(stair, voice, 80, volume=0.5, wet=0.7, air=0.08)
    piece.line(raised(stair), bell, 80, volume=0.16, decay=3)

    piece.chords("8: Eb3 Bb3 F4 G4", pad, 112, volume=0.42, attack=2.5, release=6)
    piece.finish("Game/the_long_way_home", -21)


def waltz():
    """Paper Boats. C major, in three: the first theme goes round and round."""
    piece = Piece(130, 96)
    harmony = """
        6: F2 C3 A3 D4 G4
        6: F2 C3 A3 C4 E4
        6: G2 D3 F3 A3 D4
        6: E2 D3 G3 B3 D4
        6: A2 E3 G3 C4 D4
        6: F2 C3 G3 A3 C4
        3: D3 A3 C4 F4
        3: G2 D3 F3 A3 C4
        6: C3 G3 D4 E4
        """
    aside = "6: D3 A3 C4 F4\n6: A2 E3 G3 C4\n6: Bb2 F3 A3 D4\n6: G2 D3 F3 B3"
    theme = "G4:2 D5:3 C5:1 | A4:6 | F4:2 C5:3 B4:1 | G4:6 | E4:2 B4:3 A4:1 | F4:6 | D4:2 A4:3 G4:1 | C5:6"
    round_dance = dict(step=1, volume=0.17, hard=0.8)

    wind(piece, 0, 122, 0.7)
    piece.chords("12: C3 G3 D4\n12: F2 C3 A3 E4", pad, 0, volume=0.5, attack=4)
    piece.drift("12: C3 G3 D4 E4\n12: F2 C4 A3 E4", bell, 3, **round_dance)

    piece.chords(harmony, pad, 24, UPPER, volume=0.48, attack=1.8, release=3)
    piece.chords(harmony, bass, 24, ROOT, volume=0.5, attack=0.2)
    piece.drift(harmony, bell, 24, **round_dance)
    piece.line(theme, voice, 24, volume=0.5, wet=0.7, air=0.08)

    piece.chords(aside, pad, 72, UPPER, volume=0.48, attack=2, release=3.5, bright=4200)
    piece.chords(aside, choir, 72, UPPER, volume=0.2, attack=2.5)
    piece.chords(aside, bass, 72, ROOT, volume=0.45, attack=0.25)
    piece.drift(aside, bell, 72, octave=4, **round_dance | {"volume": 0.09})
    piece.line("F4:2 A4:1 E5:3 | C5:2 G4:1 E4:3 | D4:2 F4:1 C5:3 | B4:2 A4:1 G4:3", voice, 72, volume=0.4, wet=0.8,
               air=0.08)

    piece.chords(harmony, pad, 96, UPPER, volume=0.5, attack=1.8, release=3)
    piece.chords(harmony, choir, 96, UPPER, volume=0.17, attack=2.5)
    piece.chords(harmony, bass, 96, ROOT, volume=0.5, attack=0.2)
    piece.drift(harmony, bell, 96, **round_dance)
    piece.line(theme, voice, 96, volume=0.5, wet=0.7, air=0.08)
    piece.line("-:6 | C5:2 E5:4 | -:6 | B4:2 D5:4 | -:6 | A4:2 C5:4", bell, 96, volume=0.3)

    piece.chords("12: F2 C3 A3 E4\n12: C3 G3 D4 E4", pad, 144, volume=0.42, attack=2.5, release=6)
    piece.drift("12: F2 C4 A3 E4\n6: C3 G3 D4 E4", bell, 144, **round_dance | {"volume": 0.12})
    piece.finish("Game/paper_boats", -21)


def old_light():
    """Old Light. B minor: the second theme at its slowest, as if it had been sung long ago and only now arrives."""
    piece = Piece(126, 66)
    stair, steps = moved(DARK_STAIR, -3), moved(DARK_STEPS, -3)
    planes = "8: G2 D3 A3 C#4\n8: A2 E3 B3 C#4\n8: G2 D3 A3 B3\n8: E2 B2 F#3 D4"

    wind(piece, 0, 124, 1.2, 250, 1800)
    drops(piece, 6, 100, "B5 F#6 C#6 D6 A5 E6", 5, 0.12)
    piece.chords("16: B2 F#3 C#4", pad, 0, volume=0.45, attack=5, release=4)
    piece.line("-:6 B4:1 C#5:1 F#5:6", bell, 0, volume=0.22)

    piece.chords(steps, pad, 16, UPPER, volume=0.42, attack=2.5, release=4)
    piece.chords(steps, choir, 16, UPPER, volume=0.16, attack=3, release=4)
    piece.chords(steps, bass, 16, ROOT, volume=0.45, attack=0.4)
    piece.line(raised(stair), voice, 16, volume=0.36, wet=0.85, air=0.1, partials=(1, 0.1, 0.12, 0.02))

    piece.chords(planes, choir, 80, UPPER, volume=0.26, attack=2.5, release=4)
    piece.chords(planes, pad, 80, volume=0.42, attack=2, release=4, bright=4500)
    piece.drift(planes, bell, 80, volume=0.14, hard=0.6)
    piece.line("-:2 D5:1 C#5:1 A4:4 | -:2 E5:1 C#5:1 B4:4 | -:2 D5:1 B4:1 A4:4 | -:2 B4:1 A4:1 F#4:4", voice, 80,
               volume=0.34, wet=0.8, air=0.08)

    piece.chords("8: B2 F#3 C#4 D4", pad, 112, volume=0.42, attack=2.5, release=6)
    piece.finish("Game/old_light", -21, echo=6.0)


PIECES = {"menu": menu, "game": game, "lamps": lamps, "homeward": homeward, "waltz": waltz, "old_light": old_light,
          "combat": combat, "vacuum": vacuum, "broadside": broadside, "boarding": boarding, "stand": stand,
          "exploration": exploration}

if __name__ == "__main__":
    for name in sys.argv[1:] or PIECES:
        seed(name)
        PIECES[name]()
