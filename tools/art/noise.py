"""Random shapes that the pictures of space are made of: clouds that repeat at the edges, and clouds in three dimensions
that wrap around a ball without a seam."""
import numpy as np
from scipy.ndimage import map_coordinates, zoom


def clouds(random, height, width, roughness=2.0, largest=None):
    """Clouds with mean 0 and deviation 1 that repeat at the edges. The greater the roughness, the softer they are;
    no shape is wider than a picture's height / `largest`."""
    rows, columns = np.fft.fftfreq(height)[:, None] * height, np.fft.rfftfreq(width)[None] * width * height / width
    distance = np.hypot(rows, columns)
    strength = np.where(distance >= (largest or 1), 1 / np.maximum(distance, 1) ** roughness, 0)
    waves = np.fft.rfft2(random.normal(size=(height, width))) * strength
    picture = np.fft.irfft2(waves, s=(height, width))
    return ((picture - picture.mean()) / picture.std()).astype(np.float32)


def enlarged(picture):
    """A picture that repeats at the edges, at twice its size."""
    return zoom(picture, 2, mode='grid-wrap', grid_mode=True)


def displaced(picture, down, right):
    """The picture with each point taken from elsewhere, which turns clouds into wisps."""
    y, x = np.mgrid[0:picture.shape[0], 0:picture.shape[1]].astype(np.float32)
    return map_coordinates(picture, [y + down, x + right], order=1, mode='grid-wrap')


def step(low, high, value):
    """0 below `low`, 1 above `high`, and a soft rise between."""
    t = np.clip((value - low) / (high - low), 0, 1)
    return t * t * (3 - 2 * t)


class Solid:
    """Noise in three dimensions, about -1 to 1."""

    def __init__(self, seed):
        random = np.random.RandomState(seed)
        self._order = np.tile(random.permutation(256), 2).astype(np.int32)
        slopes = random.normal(size=(256, 3))
        self._slopes = (slopes / np.linalg.norm(slopes, axis=1, keepdims=True)).astype(np.float32)

    def __call__(self, x, y, z):
        corner = [np.floor(v).astype(np.int32) for v in (x, y, z)]
        inside = [(v - c).astype(np.float32) for v, c in zip((x, y, z), corner)]
        fade = [t * t * t * (t * (t * 6 - 15) + 10) for t in inside]
        total = 0
        for i in (0, 1):
            for j in (0, 1):
                for k in (0, 1):
                    place = self._order[self._order[self._order[(corner[0] + i) & 255] + ((corner[1] + j) & 255)]
                                        + ((corner[2] + k) & 255)]
                    slope = self._slopes[place]
                    value = (slope[..., 0] * (inside[0] - i) + slope[..., 1] * (inside[1] - j)
                             + slope[..., 2] * (inside[2] - k))
                    for t, side in zip(fade, (i, j, k)):
                        value = value * (t if side else 1 - t)
                    total = total + value
        return total * 1.5

    def clouds(self, x, y, z, octaves=6, gain=.5):
        total, strength = 0, 1
        for octave in range(octaves):
            total = total + self(x * 2 ** octave + 7.3 * octave, y * 2 ** octave, z * 2 ** octave) * strength
            strength *= gain
        return total

    def ridges(self, x, y, z, octaves=6, gain=.5):
        """Sharp crests: mountains, cracks, lightning. About 0 to 1."""
        total, strength, sum_ = 0, 1, 0
        for octave in range(octaves):
            crest = 1 - np.abs(self(x * 2 ** octave + 3.1 * octave, y * 2 ** octave, z * 2 ** octave)) * 1.6
            total, sum_ = total + np.clip(crest, 0, 1) ** 2 * strength, sum_ + strength
            strength *= gain
        return total / sum_
