"""What the game's sounds and music are made of: oscillators, noise, filters, a room, and a way out to Ogg Vorbis.

A sound is a numpy array of samples; frequencies are in hertz, times in seconds, loudness in LUFS.
Needs numpy, scipy and oggenc (Debian: python3-scipy, vorbis-tools).
"""
import subprocess
import zlib
from pathlib import Path

import numpy as np
from scipy import ndimage, signal
from scipy.io import wavfile

RATE = 44100
ASSETS = Path(__file__).resolve().parents[2] / "assets"
PEAK = 10 ** (-2.0 / 20)  # leaves room for what the encoder adds

_random = np.random.default_rng(0)


def seed(name):
    """Every sound draws from its own numbers, so that making one again doesn't change the others."""
    global _random
    _random = np.random.default_rng(zlib.crc32(name.encode()))


def random(low=0.0, high=1.0, size=None):
    return _random.uniform(low, high, size)


def note(name):
    """"A4" is 440 Hz; sharps are written with #, flats with b."""
    semitone = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}[name[0]]
    semitone += name.count("#") - name[1:].count("b")
    return 440.0 * 2 ** ((semitone - 9) / 12 + int(name[-1]) - 4)


# --- shapes over time -------------------------------------------------------------------------------------------------

def clock(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def curve(seconds, *points):
    """Straight lines through (time, value) points."""
    return np.interp(clock(seconds), *zip(*points))


def glide(seconds, start, end, halving):
    """From start to end, ever slower: the rest of the way halves every `halving` seconds."""
    return end + (start - end) * 0.5 ** (clock(seconds) / halving)


def strike(seconds, decay, attack=0.002):
    """A blow: up in `attack`, then down by 60 dB in `decay`."""
    t = clock(seconds)
    return np.minimum(t / attack, 1) * 10 ** (-3 * np.maximum(t - attack, 0) / decay)


# --- sources ----------------------------------------------------------------------------------------------------------

def tone(frequency, seconds, harmonics=(1,)):
    """A tone of the given partials; the frequency may be an array that moves."""
    cycles = np.cumsum(np.broadcast_to(frequency, int(seconds * RATE))) / RATE
    return sum(a * np.sin(2 * np.pi * k * cycles) for k, a in enumerate(harmonics, 1) if a)


def saw(brightness, count=24):
    """Partials of a sawtooth that a soft filter has darkened; brightness is the partial at half strength."""
    k = np.arange(1, count + 1)
    return 1 / k / (1 + (k / brightness) ** 2)


def ring(frequency, decay, partials, seconds=None):
    """Struck metal, glass or wood: partials are (ratio, strength) and the higher ones die sooner."""
    seconds = seconds or decay
    t = clock(seconds)
    return sum(a * np.sin(2 * np.pi * frequency * r * t + r) * strike(seconds, decay / r ** 0.7)
               for r, a in partials)


GLASS = ((1, 1), (2.76, 0.35), (5.4, 0.12), (8.9, 0.05))
WOOD = ((1, 1), (2.0, 0.2), (3.9, 0.25))
COIN = ((1, 1), (1.51, 0.6), (2.43, 0.35))
METAL = ((1, 1), (1.47, 0.8), (2.09, 0.7), (2.56, 0.5), (3.42, 0.45), (4.71, 0.3), (6.3, 0.2))


def noise(seconds, low=20, high=16000, slope=0.0):
    """Noise between two frequencies that falls by `slope` dB an octave. It ends where it begins, so it loops."""
    n = int(seconds * RATE)
    f = np.maximum(np.fft.rfftfreq(n, 1 / RATE), 1)
    size = (f / 1000) ** (-slope / 6.02) / (1 + (low / f) ** 4) / (1 + (f / high) ** 4)
    sound = np.fft.irfft(size * np.exp(2j * np.pi * random(size=f.size)), n)
    return sound / np.sqrt(np.mean(sound ** 2)) * 0.3


def crackle(seconds, per_second, low=800, high=9000):
    """Sparks and debris: short bursts of any strength at any time. Loops, too."""
    n = int(seconds * RATE)
    sparks = np.zeros(n)
    at = (random(size=max(1, int(per_second * seconds))) * n).astype(int)
    sparks[at] = random(-1, 1, at.size) * random(0.1, 1, at.size)
    return convolve(sparks, noise(0.03, low, high) * strike(0.03, 0.02, 0.0005), wrap=True)


# --- filters and rooms ------------------------------------------------------------------------------------------------

def convolve(sound, response, wrap=False):
    full = signal.fftconvolve(sound, response)
    if not wrap:
        return full
    n = len(sound)
    return np.sum(np.pad(full, (0, -len(full) % n)).reshape(-1, n), axis=0)


def sweep(sound, cutoff, resonance=0.0, steep=2, kind="low", wrap=False):
    """A filter that moves: cutoff is an array as long as the sound. With `wrap` the sound stays a loop."""
    n = len(sound)
    cutoff = np.broadcast_to(cutoff, n)
    if wrap:
        sound, cutoff = np.tile(sound, 3), np.tile(cutoff, 3)
    f, t, spectrum = signal.stft(sound, RATE, nperseg=512, noverlap=384)
    fc = cutoff[np.minimum((t * RATE).astype(int), len(cutoff) - 1)]
    octaves = np.log2(np.maximum(f, 20)[:, None] / fc[None, :])
    gain = {"low": lambda: 1 / (1 + 2.0 ** (2 * octaves * steep)) ** 0.5,
            "high": lambda: 1 / (1 + 2.0 ** (-2 * octaves * steep)) ** 0.5,
            "band": lambda: np.exp(-(octaves * steep) ** 2)}[kind]()
    gain = gain + resonance * np.exp(-(octaves * 3) ** 2)
    _, sound = signal.istft(spectrum * gain, RATE, nperseg=512, noverlap=384)
    return sound[n:2 * n] if wrap else np.pad(sound, (0, max(0, n - len(sound))))[:n]


def drive(sound, amount):
    """Warmth and weight: bends the peaks instead of cutting them."""
    return np.tanh(sound * amount) / np.tanh(amount)


def room(seconds, damping=3000, delay=0.01):
    """The answer of a large soft room: noise that dies away, the high part first."""
    answer = noise(seconds, 120, 9000, 3) * strike(seconds, seconds, 0.004)
    answer = sweep(answer, glide(seconds, damping * 2.5, damping / 4, seconds / 5), steep=1)
    answer = np.concatenate([np.zeros(int(delay * RATE)), answer])
    return answer / np.sqrt(np.sum(answer ** 2))


def mix(*parts):
    """Parts are sounds, or (time, sound); the longest decides the length."""
    parts = [p if isinstance(p, tuple) else (0, p) for p in parts]
    result = np.zeros(max(int(at * RATE) + len(s) for at, s in parts))
    for at, s in parts:
        result[int(at * RATE):int(at * RATE) + len(s)] += s
    return result


# --- the way out ------------------------------------------------------------------------------------------------------

def loudness(sound, window=0.4, gate=True):
    """Loudness as broadcasters measure it (BS.1770); without the gate, that of the loudest window."""
    channels = np.atleast_2d(sound.T)
    channels = np.pad(channels, ((0, 0), (0, max(0, int(window * RATE) - channels.shape[1]))))
    f = np.fft.rfftfreq(channels.shape[1], 1 / RATE)
    _, shelf = signal.freqz([1.53512486, -2.69169619, 1.19839281], [1, -1.69065929, 0.73248077], f, fs=48000)
    _, cut = signal.freqz([1, -2, 1], [1, -1.99004745, 0.99007225], f, fs=48000)
    heard = np.fft.irfft(np.fft.rfft(channels) * np.abs(shelf * cut), channels.shape[1])
    size, step = int(window * RATE), int(window * RATE / 4)
    sums = np.concatenate([[0], np.cumsum(np.sum(heard ** 2, axis=0))])
    power = (sums[size::step] - sums[:-size:step]) / size + 1e-12
    if not gate:
        return -0.691 + 10 * np.log10(power.max())
    power = power[power > 10 ** ((-70 + 0.691) / 10)]
    power = power[power > power.mean() / 10]
    return -0.691 + 10 * np.log10(power.mean())


def limit(sound, wrap=False):
    """Turns down the moments around a peak, softly enough not to be heard."""
    peaks = np.max(np.abs(np.atleast_2d(sound.T)), axis=0)
    mode = "wrap" if wrap else "nearest"
    gain = ndimage.minimum_filter1d(np.minimum(1, PEAK / np.maximum(peaks, 1e-9)), 441, mode=mode)
    gain = ndimage.uniform_filter1d(gain, 441, mode=mode)
    return sound * (gain if sound.ndim == 1 else gain[:, None])


def save(sound, path, quality):
    path = ASSETS / path
    path.parent.mkdir(parents=True, exist_ok=True)
    wav = path.with_suffix(".wav")
    dither = np.random.default_rng(1).uniform(-0.5, 0.5, sound.shape)
    wavfile.write(wav, RATE, np.round(sound * 32767 + dither).astype(np.int16))
    subprocess.run(["oggenc", "-Q", "-q", str(quality), "--serial", "1", "-o", path, wav], check=True)
    wav.unlink()
