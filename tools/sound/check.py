#!/usr/bin/python3
"""Measures sounds as players will hear them: `check.py FILE.ogg ...` (without files: all).

Prints a line for each and exits with 1 if one is too loud at its peak, off centre, or clicks where it starts, ends or
loops. Then come the clips that are most alike: below 5 dB they are easily confused in a battle. Needs oggdec
(vorbis-tools).
"""
import itertools
import sys
import tempfile

from synth import *


def load(path):
    with tempfile.NamedTemporaryFile(suffix=".wav") as wav:
        subprocess.run(["oggdec", "-Q", "-o", wav.name, path], check=True)
        rate, sound = wavfile.read(wav.name)
    assert rate == RATE, path
    return sound / 32768


def faults(name, sound):
    found = [("peak", np.abs(sound).max() > 10 ** (-1 / 20)),
             ("offset", np.abs(sound.mean(axis=0)).max() > 0.002)]
    if name.endswith("loop") or name == "alarm":
        # A seam is heard when the step over it, or the bend, stands out from the steps around it.
        around = np.diff(np.concatenate([sound[-2000:], sound[:2000]]), 2)
        found.append(("seam", np.abs(around[1995:2003]).max() > 3 * np.sqrt(np.mean(around ** 2)) + 0.002))
    else:
        # A shot may begin at once: what is loud two milliseconds later covers it.
        found.append(("start", np.abs(sound[0]).max() > 0.003 + 0.1 * np.abs(sound[:90]).max()))
        found.append(("end", np.abs(sound[-1]).max() > 0.003))
    return [what for what, wrong in found if wrong]


def colour(sound):
    """The strength of each third of an octave from 50 Hz to 12.8 kHz, in dB of the whole."""
    power = np.abs(np.fft.rfft(sound, 1 << 18)) ** 2
    edges = 50 * 2 ** (np.arange(-0.5, 25) / 3) / RATE * (1 << 18)
    bands = np.add.reduceat(power, edges.astype(int))[:-1]
    return 10 * np.log10(bands / bands.sum() + 1e-6)


if __name__ == "__main__":
    failed = False
    colours = {}
    for path in map(Path, sys.argv[1:] or sorted(ASSETS.glob("Sounds/*.ogg")) + sorted(ASSETS.glob("Music/*/*.ogg"))):
        sound = load(path)
        wrong = faults(path.stem, sound)
        if sound.ndim == 1 and "." not in path.stem:  # no music, and one take of each clip
            colours[path.stem] = colour(sound)
        failed |= bool(wrong)
        print(f"{path.stem:20} {len(sound) / RATE:6.2f} s {loudness(sound):6.1f} LUFS, loudest"
              f" {loudness(sound, 0.2, gate=False):6.1f}, peak {20 * np.log10(np.abs(sound).max()):5.1f} dB,"
              f" {path.stat().st_size / 1024:5.0f} KB  {' '.join(wrong).upper()}")
    pairs = itertools.combinations(colours, 2)
    for apart, pair in sorted((np.sqrt(np.mean((colours[a] - colours[b]) ** 2)), f"{a}, {b}") for a, b in pairs)[:20]:
        print(f"{apart:5.1f} dB apart: {pair}")
    sys.exit(failed)
