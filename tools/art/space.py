"""Nebulae and stars, shared by every backdrop."""
import numpy as np
from scipy.ndimage import gaussian_filter
from noise import clouds, displaced, step


def nebula(random, height, width, colours, centre=None, reach=.4, softness=2.3):
    """Light of a nebula and how much dust hides what lies behind it. With a centre (right, down, in parts of the
    picture) it stands alone and fades within `reach`; without one it fills the picture and repeats at its edges."""
    wide = height * .07
    bend = [clouds(random, height, width, 2.4) * wide for _ in range(2)]
    body = displaced(clouds(random, height, width, softness), *bend)
    fine = displaced(clouds(random, height, width, 1.7, 4), bend[1] * .6, bend[0] * .6)
    lanes = displaced(clouds(random, height, width, 2.2, 2), bend[1] * .5, -bend[0] * .5)
    hue = clouds(random, height, width, 2.8)

    density = body * .75 + fine * .28
    if centre is None:
        density = density + .45
    else:
        y, x = np.mgrid[0:height, 0:width] / height
        away = np.hypot(x - centre[0] * width / height, (y - centre[1]) * 1.25) / reach
        density = density * .62 + 1.75 - away * 1.65
    light = step(-.2, 2.6, density) ** 1.35
    dark = np.exp(-(lanes / .42) ** 2) * step(-.8, 1.6, fine + body * .5)
    light *= 1 - .62 * dark
    mix = step(-1.1, 1.1, hue + fine * .25)[..., None]
    glow = light[..., None] * (np.array(colours[0]) * (1 - mix) + np.array(colours[1]) * mix)
    heart = step(1.2, 3.0, density) ** 2 * (1 - .5 * dark)
    glow += heart[..., None] * np.array([.30, .36, .46]) * .55
    return glow.astype(np.float32), (dark * .8).astype(np.float32)


def stars(random, height, width, dust=0, amount=1.0):
    """Many faint stars, few bright ones, each with a colour between ember and ice."""
    light = np.zeros((height, width, 3), np.float32)
    area = height * width / 1e6 * amount
    for count, low, high, radius in ((1500, .25, 1.6, .60), (210, 2.5, 9, .85), (16, 22, 60, 1.35)):
        count = int(count * area)
        dots = np.zeros((height, width, 3), np.float32)
        glare = low * (high / low) ** (random.uniform(0, 1, count) ** 2.2)
        warm = np.clip(random.normal(.45, .3, count), 0, 1)[:, None]
        tint = np.array([.78, .90, 1.15]) * (1 - warm) + np.array([1.12, .92, .74]) * warm
        np.add.at(dots, (random.randint(0, height, count), random.randint(0, width, count)), tint * glare[:, None])
        for channel in range(3):
            light[..., channel] += gaussian_filter(dots[..., channel], radius, mode='wrap')
            if low > 20:                                      # the few bright ones have a faint glow around them
                light[..., channel] += gaussian_filter(dots[..., channel], 7, mode='wrap') * .55
    return light * (1 - .75 * np.asarray(dust)[..., None]) if np.ndim(dust) else light
