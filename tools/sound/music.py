"""The game's music: one theme in four dresses. `music.py` makes all pieces, `music.py menu` one of them.

The theme is a ring that drifts: up a fifth, down a step, down a third, and again, each time a step lower, until it
finds its way home. Every piece is written out below as chords (from the bass up, each voice moving as little as it can)
and lines of NOTE:BEATS, where "-" rests.
"""
import sys

from synth import *

VOWEL = ((320, 1.0, 90), (800, 0.35, 120), (2500, 0.08, 250))  # "oo", sung from far away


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

    def chords(self, text, player, at=0.0, **how):
        """Lines of BEATS: NOTES; answers the beat after the last."""
        for row in text.strip().splitlines():
            beats, names = row.split(":")
            for voice, name in enumerate(names.split()):
                player(self, note(name), at * self.beat + random(0, 0.12), float(beats) * self.beat,
                       pan=(0.45 if voice % 2 else -0.45) * min(1, voice / 2), **how)
            at += float(beats)
        return at

    def finish(self, path, level, echo=5.0, damping=4000):
        sound = self.near.copy()
        for side in (0, 1):
            sound[:, side] += 0.9 * convolve(self.far[:, side], room(echo, damping, 0.03))[:len(sound)]
        sound = np.stack([balance(sound.mean(axis=1)), balance(sound[:, 0] - sound[:, 1]) * 0.35], axis=1)
        sound = sound @ [[1, 1], [1, -1]]
        heard = np.nonzero(np.abs(sound).max(axis=1) > np.abs(sound).max() * 0.002)[0]
        sound = sound[:heard[-1]]
        fade = int(3 * RATE)
        sound[-fade:] *= np.cos(np.linspace(0, np.pi / 2, fade))[:, None] ** 2
        sound[:2000] *= np.linspace(0, 1, 2000)[:, None]
        sound = limit(sound * 10 ** ((level - loudness(sound)) / 20))
        save(sound, f"Music/{path}.ogg", 2.5)


def balance(sound):
    """Takes the mud out of the lower middle and lets the top breathe."""
    f = np.maximum(np.fft.rfftfreq(len(sound), 1 / RATE), 1)
    decibels = -3.5 * np.exp(-np.log2(f / 240) ** 2) + 7 / (1 + (1800 / f) ** 2)
    return np.fft.irfft(np.fft.rfft(sound) * 10 ** (decibels / 20) / (1 + (32 / f) ** 4), len(sound))


# --- instruments ------------------------------------------------------------------------------------------------------

def wave(frequency, cutoff, formants=(), phases=None):
    """One cycle of a sawtooth behind a soft filter, or sung on a vowel."""
    k = np.arange(1, max(2, int(min(12000, cutoff * 8) / frequency)) + 1)
    size = 1 / k / (1 + (k * frequency / cutoff) ** 1.6)
    if formants:
        size = size * (0.06 + sum(a / (1 + ((k * frequency - f) / w) ** 2) for f, a, w in formants))
    spectrum = np.zeros(8193, complex)
    spectrum[k] = size * np.exp(1j * phases[:k.size])
    cycle = np.fft.irfft(spectrum, 16384)
    return (cycle / np.sqrt(np.mean(cycle ** 2))).astype(np.float32) * 0.2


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
    pad(piece, frequency, at, length, **{"formants": VOWEL, "dark": 2500, "bright": 6000, "voices": 4, "wet": 0.8, **how})


def bass(piece, frequency, at, length, volume=1.0, attack=0.08, pan=0.0):
    """Round and deep, with enough second and third partial to be heard on a phone."""
    seconds = length + 0.6
    sound = tone(frequency, seconds, (1, 0.42, 0.2, 0.07, 0.03)) * swell(seconds, length, attack, 0.6)
    sound *= 0.75 + 0.25 * 0.5 ** (clock(seconds) / 0.8)
    piece.put(sound * 0.3, at, volume, pan, wet=0.12)


def voice(piece, frequency, at, length, volume=1.0, pan=0.1, wet=0.55, air=0.05, partials=(1, 0.32, 0.18, 0.06, 0.03)):
    """Sings the theme: between a horn and a flute, vibrato only once the note has settled."""
    seconds = length + 0.9
    t = clock(seconds)
    vibrato = 0.0035 * np.clip((t - 0.6) / 1.2, 0, 1) * np.sin(2 * np.pi * 4.6 * t + random(0, 6))
    pitch = frequency * (1 + vibrato - 0.012 * 0.5 ** (t / 0.035))
    body = sum(a * np.sin(2 * np.pi * k * np.cumsum(pitch) / RATE) * swell(seconds, length, 0.12 + 0.07 * k, 0.9)
               for k, a in enumerate(partials, 1))
    breath = noise(seconds, frequency * 0.9, frequency * 2.5) * swell(seconds, length * 0.6, 0.15, 0.7)
    arc = 0.75 + 0.25 * np.sin(np.pi * np.clip(t / length, 0, 1))
    piece.put((body * 0.28 + breath * air) * arc, at, volume, pan, wet)


def bell(piece, frequency, at, length=0.0, volume=1.0, pan=0.0, wet=0.7, decay=4.0, hard=1.2):
    """A soft electric piano at the lower end, glass at the upper."""
    t = clock(decay)
    hammer = hard * 0.5 ** (t / 0.25) * np.sin(2 * np.pi * frequency * t * 1.0)
    sparkle = 0.12 * hard * 0.5 ** (t / 0.06) * np.sin(2 * np.pi * frequency * 7 * t)
    sound = np.sin(2 * np.pi * frequency * t + hammer + sparkle) * strike(decay, decay * (330 / frequency) ** 0.3, 0.006)
    sound[-4000:] *= np.linspace(1, 0, 4000)
    piece.put(sound * 0.25, at, volume, pan + random(-0.3, 0.3), wet)


def wind(piece, at, seconds, volume=1.0, low=300, high=1400):
    """The dark between the stars isn't silent: two airs that move on their own, left and right."""
    for pan in (-0.8, 0.8):
        t = clock(seconds)
        mood = 0.5 + 0.3 * np.sin(2 * np.pi * t / random(13, 19) + random(0, 6)) \
            + 0.2 * np.sin(2 * np.pi * t / random(5, 8) + random(0, 6))
        air = sweep(noise(seconds, 100, 6000, 4), low * (high / low) ** mood, steep=1.6, kind="band")
        piece.put(air * (0.4 + 0.6 * mood) * swell(seconds, seconds - 6, 6, 6) * 0.12, at, volume, pan, wet=0.4)


# --- pieces -----------------------------------------------------------------------------------------------------------

def menu():
    """Harbour Lights. D major: the theme whole, first sung alone, then over the full harmony."""
    piece = Piece(126, 62)
    harmony = """
        4: G2 D3 B3 E4 A4
        4: G2 D3 B3 D4 F#4
        4: A2 E3 G3 B3 E4
        4: F#2 E3 A3 C#4 E4
        4: B2 F#3 A3 C#4 D4
        4: G2 D3 A3 B3 D4
        2: E2 D3 G3 B3 D4
        2: A2 E3 G3 B3 D4
        4: D2 D3 A3 E4 F#4
        """
    rows = harmony.strip().splitlines()
    upper = "\n".join(r.split(":")[0] + ": " + " ".join(r.split(":")[1].split()[1:]) for r in rows)
    lower = " ".join(r.split(":")[1].split()[0] + ":" + r.split(":")[0].strip() for r in rows)
    theme = "A4:1 E5:2 D5:1 | B4:4 | G4:1 D5:2 C#5:1 | A4:4 | F#4:1 C#5:2 B4:1 | G4:4 | E4:1 B4:2 A4:1 | "

    wind(piece, 0, 128, 0.8)
    # The harbour at night: one open fifth, a bell far out.
    piece.chords("8: D3 A3 E4\n8: G2 D3 B3 E4", pad, 0, volume=0.55, attack=4)
    piece.line("-:4 A5:3 E5:5 | D5:2 B4:6", bell, 0, volume=0.3)

    # Once through, sung alone over quiet pads; the last bar stays open.
    piece.chords(upper, pad, 16, volume=0.55)
    piece.line(lower, bass, 16, volume=0.55)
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
               "-:1 G4:1 B4:1 F#5:1 | -:1 E5:1 D5:2", bell, 48, volume=0.3)

    # And again, with everyone: the choir holds the harmony, a second voice answers below.
    piece.chords(upper, pad, 72, volume=0.6, bright=4500, push=0.1)
    piece.chords(upper, choir, 72, volume=0.26)
    piece.line(lower, bass, 72, volume=0.65)
    piece.line(theme + "D5:4", voice, 72, volume=0.85)
    piece.line("-:4 | D5:1 F#5:3 | -:4 | C#5:1 E5:3 | -:4 | B4:1 D5:3 | -:4 | -:1 A4:1 E5:2", bell, 72, volume=0.32)

    # Lights out, one by one.
    piece.chords("6: G2 D3 B3 E4\n8: D3 A3 E4 F#4", pad, 104, volume=0.45, release=5)
    piece.line("G2:6 D2:8", bass, 104, volume=0.4)
    piece.line("-:1 A5:2 E5:3 | -:1 D5:7", bell, 104, volume=0.28)
    piece.finish("Menu/harbour_lights", -20)


PIECES = {"menu": menu}

if __name__ == "__main__":
    for name in sys.argv[1:] or PIECES:
        seed(name)
        PIECES[name]()
