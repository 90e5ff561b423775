#!/usr/bin/python3
"""Draws shots and effects: light without a colour of its own, which the game tints and adds to what lies below.

    effects.py assets/Textures

Needs python3-numpy, python3-scipy and python3-pil.
"""
import pathlib
import sys
import numpy as np
from PIL import Image
from scipy.ndimage import distance_transform_edt
from noise import Solid, step


def field(width, height=None):
    """Right and up from the middle, each from -1 to 1 over the height, and the distance and angle."""
    height = height or width
    y, x = np.mgrid[0:height, 0:width].astype(np.float32)
    x, y = (x + .5 - width / 2) / (height / 2), (height / 2 - y - .5) / (height / 2)
    return x, y, np.hypot(x, y), np.arctan2(y, x)


def light(strength):
    """White whose alpha is the light. Where it is stronger than 1 nothing is lost: it stays white."""
    alpha = np.clip(strength, 0, 1)
    return np.dstack([np.ones_like(alpha)] * 3 + [alpha])


def bell(value, width):
    return np.exp(-(value / width) ** 2)


# ---- Shots; the nose points to the right

def shell():
    x, y, _, _ = field(128, 32)
    tail = np.clip((x + 3.6) / 6.4, 0, 1) ** 2.2
    width = .16 + .20 * tail
    body = bell(y, width) * tail * step(3.5, 2.9, x)
    return light(body * 1.3 + bell(y, .62) * tail ** 2 * step(3.9, 2.6, x) * .28)


def bolt():
    x, y, _, _ = field(128, 32)
    shape = np.hypot(np.maximum(np.abs(x) - 2.4, 0), y * 1.5)
    return light(bell(shape, .30) * 1.4 + bell(shape, .75) * .40 * step(1.35, .7, shape))


def pulse():
    x, y, _, _ = field(96, 48)
    shape = np.hypot(np.maximum(np.abs(x) - .72, 0), y)
    return light(bell(shape, .26) * 1.5 + bell(shape, .48) * .5 * step(1, .6, shape))


def plasma():
    x, y, away, angle = field(96)
    swirl = Solid(3).clouds(x * 2.4, y * 2.4, away * 2, 3)
    return light((bell(away, .34) * 1.4 + bell(away + swirl * .12, .55) * .75) * step(1, .72, away))


def flame():
    x, y, away, _ = field(96)
    curl = Solid(5).clouds(x * 2.2, y * 2.2, 0 * x, 4)
    return light(step(.95, .15, away + curl * .34) ** 1.5 * step(1, .8, away))


def acid():
    x, y, _, _ = field(96, 48)
    drop = np.hypot(np.where(x > .35, x - .35, (x - .35) * .42), y * (1 + .5 * np.clip(.35 - x, 0, 2)))
    rim = bell(drop - .50, .10)
    return light((step(.66, .52, drop) * .55 + rim * .5 + bell(np.hypot(x - .50, y - .22), .13)) * step(.9, .6, drop))


def spark():
    x, y, away, angle = field(64)
    star = bell(y, .05 + 0 * x) * np.clip(1 - np.abs(x), 0, 1) ** 2 + bell(x, .05) * np.clip(1 - np.abs(y), 0, 1) ** 2
    return light(star + bell(away, .20) * 1.2 + bell(away, .42) * .3 * step(1, .7, away))


def beam(heart=.16, glow=.46):
    """Repeats along its length."""
    x, y, _, _ = field(64)
    return light(bell(y, heart) * 1.3 + bell(y, glow) * .50 * step(1, .65, np.abs(y)))


def piercing():
    x, y, _, _ = field(256, 64)
    ripple = .5 + .5 * np.sin(x * np.pi / 4 * 8)
    return light(bell(y, .10) * 1.4 + bell(y, .28 + .16 * ripple) * .45 * step(1, .65, np.abs(y)))


def bolts(seeds, width=256, height=64, swing=.55):
    """Lightning from the left to the right edge, where it meets the next piece."""
    x, y, _, _ = field(width, height)
    total = np.zeros_like(x)
    for index, seed in enumerate(seeds):
        random = np.random.RandomState(seed)
        path = np.zeros(2)
        for _ in range(6):                                    # each stretch breaks in the middle
            middle = (path[1:] + path[:-1]) / 2 + random.uniform(-1, 1, len(path) - 1) * 1.1 / len(path) ** .85
            path = np.insert(path, np.arange(1, len(path)), middle)
        path = np.interp(np.linspace(0, 1, width), np.linspace(0, 1, len(path)), path)
        path *= swing / max(np.abs(path).max(), 1e-3)
        fine = np.interp(np.arange(width * 12) / 12, np.arange(width), path)
        empty = np.ones((height * 4, width * 4), bool)
        empty[((1 - fine) * height * 2).astype(int).clip(0, height * 4 - 1), np.arange(width * 12) // 3] = False
        near = distance_transform_edt(empty).reshape(height, 4, width, 4).mean((1, 3)) / (height * 2)
        power = 1 if index == 0 else .45
        total += (bell(near, .05) * 1.3 + bell(near, .20) * .35) * power
    return light(total * step(1, .82, np.abs(y)))


def wave():
    """An arc that flies to the right."""
    x, y, _, _ = field(128)
    away = np.hypot(x + .75, y)
    front = away - 1.45
    return light((bell(front, .05) * 1.3 + np.where(front < 0, np.exp(front * 5), 0) * .45) * step(.98, .35, np.abs(y)) * step(1.02, .7, x))


def singularity():
    x, y, away, angle = field(128)
    arms = .5 + .5 * np.sin(angle * 3 + np.log(away + .05) * 5.5)
    disc = bell(away - .52, .20) * (.45 + .75 * arms) + bell(away - .34, .045) * 1.2
    return light(disc * step(1, .75, away) * step(.24, .33, away))


def chain():
    x, y, _, _ = field(64, 32)
    link = np.hypot(np.maximum(np.abs(x) - .55, 0), y)
    across = np.hypot(np.maximum(2 - np.abs(x) - .45, 0), y * 1.6)
    return light(bell(link - .45, .16) + bell(across, .22))


# ---- Effects

def flash():
    x, y, away, angle = field(256)
    rays = Solid(9).clouds(np.cos(angle) * 3.2, np.sin(angle) * 3.2, 0 * x, 4)
    reach = .62 + .55 * rays
    strength = bell(away, .18) * 2.2 + np.exp(-away / np.clip(reach, .2, 1.2) * 3.2) * 1.5
    return light((1 - np.exp(-strength)) * step(1, .60, away))   # never cut off, or it would fade as a flat disc


def glow():
    _, _, away, _ = field(256)
    return light((1 - step(0, 1, away)) ** 2.2)


def orb():
    _, _, away, _ = field(256)
    return light((step(1, .90, away) * (.20 + .80 * np.clip(away, 0, 1) ** 5) + bell(away, .30) * .25))


def wave_front(width, trail):
    """A piece of a ring, which the game lays around a circle. The outside is at the top."""
    _, y, _, _ = field(8, 128)
    front = y - (.92 - 2 * width)
    return light((bell(front, width) * .62 + np.where(front < 0, np.exp(front / trail), bell(front, width)) * .42)
                 * step(-1, -.3, y) * step(1, .9, y))


def haze():
    """A soft band without a core: trails, and the light around beams."""
    _, y, _, _ = field(64)
    return light(bell(y, .42) * step(1, .7, np.abs(y)))


def smoke(seed, soft):
    x, y, away, angle = field(256)
    noise = Solid(seed)
    bend = noise.clouds(x * 1.8, y * 1.8, 0 * x, 3) * .35
    thick = noise.clouds(x * 1.9 + bend, y * 1.9 - bend, 0 * x + 4, 6, .55)
    body = step(1.0, .12, away + thick * .42 + .08)
    shade = .62 + .38 * step(-.5, .6, thick + (y - x) * .25)
    alpha = np.clip(body * (.55 + .45 * step(-.7, .5, thick)), 0, 1) ** soft * step(1, .86, away)
    return np.dstack([shade] * 3 + [alpha])


def shield():
    """A bubble: bright at its edge, with a honeycomb that fades towards the middle."""
    x, y, away, _ = field(512)
    cell = 9.0
    u, v = x * cell, y * cell
    nearest = np.full(x.shape, 9.0, np.float32)
    second = nearest.copy()
    row = np.round(v / .866)
    for dr in (-1, 0, 1):
        r = row + dr
        shift = (r % 2) * .5
        column = np.round(u - shift)
        for dc in (-1, 0, 1):
            d = np.hypot(u - column - dc - shift, v - r * .866)
            second = np.minimum(second, np.maximum(d, nearest))
            nearest = np.minimum(nearest, d)
    comb = bell(second - nearest, .075)
    edge = np.clip(away, 0, 1)
    lit = .75 + .35 * (y - x) / 1.41
    return light((edge ** 9 * .75 + edge ** 3 * .14 + comb * edge ** 4 * .34) * lit * step(1, .975, away))


def gravity():
    """Space that is pulled together: rings that crowd towards the middle."""
    x, y, away, angle = field(256)
    twist = angle * 2 / (2 * np.pi)
    rings = .5 + .5 * np.cos((np.log(away + .04) * 2.2 + twist) * 2 * np.pi)
    return light((rings ** 5 * .60 * np.clip(1 - away, 0, 1) ** .8 + bell(away, .10)) * step(1, .7, away) * step(.02, .14, away))


def net():
    x, y, away, angle = field(256)
    spokes = np.abs(((angle / (2 * np.pi) * 10) % 1) - .5) * 2
    lines = bell((1 - spokes) * away, .028)
    bend = away * (1 + .10 * np.cos((spokes - 1) * np.pi / 2 * 2))
    rings = bell(((bend * 5.2) % 1) - .5, .075)
    return light((lines * .8 + rings * .7) * (.35 + .65 * np.clip(away, 0, 1)) * step(1, .80, away) + bell(away, .6) * .10)


def explosion(frame, frames=16, size=128):
    """One moment of a burst: a white ball that tears open, cools and thins out."""
    x, y, away, angle = field(size)
    t = (frame + .4) / frames
    reach = .24 + .70 * (1 - (1 - t) ** 2.4)
    u, v, noise = x / reach, y / reach, Solid(17)
    fold = noise.clouds(u * 2.1, v * 2.1, 0 * x + t * .6, 5, .6)
    crests = noise.ridges(u * 1.9 + 5, v * 1.9, 0 * x + t * .8, 5, .6)
    edge = step(1.02, .72 - .25 * t, away / reach + fold * (.10 + .16 * t))
    fire = (1 - step(0, .8, t)) * .9 + crests * 1.25 * (1 - .35 * t)
    torn = step(-.25 + .95 * t, .30 + .95 * t, crests + .35 * (1 - t) + .25 * away / reach)
    rim = bell(away / reach - .86, .16) * .35
    return light((edge * fire * torn + edge * rim + bell(away, .40 * reach) * (1 - t) ** 3 * 1.6) * (1 - t) ** .55 * step(1, .90, away))


def explosion_sheet():
    rows = [np.hstack([explosion(row * 4 + column) for column in range(4)]) for row in range(4)]
    return np.vstack(rows)


def warp():
    """Stars drawn out towards the middle."""
    x, y, away, angle = field(256)
    random = np.random.RandomState(2)
    total = np.zeros_like(x)
    for _ in range(90):
        turn, start, length, power = random.uniform(-np.pi, np.pi), random.uniform(.12, .75), random.uniform(.10, .42), random.uniform(.35, 1)
        off = np.abs((angle - turn + np.pi) % (2 * np.pi) - np.pi) * away
        total += bell(off, .006 + .006 * away) * step(start, start + length, away) * step(start + length + .12, start + length, away) * power
    return light((total + bell(away, .16) * .9 + bell(away, .45) * .18) * step(1, .86, away))


def flare():
    x, y, away, _ = field(256, 64)
    return light((bell(y, .05) * np.clip(1 - np.abs(x) / 4, 0, 1) ** 1.6 + bell(away, .30) + bell(away, .8) * .22) * step(1, .7, np.abs(y)))


def trail():
    """Stretched behind what flies; the bright end is at the right."""
    x, y, _, _ = field(128, 32)
    along = np.clip((x + 4) / 8, 0, 1)
    return light(bell(y, .22 + .22 * along) * along ** 1.6 * step(1, .7, np.abs(y)))


def engine():
    """A flame that leaves an engine to the left."""
    x, y, _, _ = field(128, 64)
    along = np.clip((x + 2) / 4, 0, 1)
    diamonds = .82 + .18 * np.cos(along * 26)
    return light((bell(y, .10 + .26 * along) * along ** 1.5 * 1.4 * diamonds + bell(y, .55) * along ** 3 * .3)
                 * step(1, .92, along) * step(1, .7, np.abs(y)))


BULLETS = {'shell': lambda: square(shell()), 'bolt': lambda: square(bolt()), 'pulse': lambda: square(pulse()), 'plasma': plasma, 'flame': flame, 'acid': lambda: square(acid()), 'spark': spark,
           'laser': beam, 'beam': lambda: beam(.26, .62), 'piercing_laser': piercing, 'lightning': lambda: bolts((5, 8)), 'wave': wave,
           'singularity': singularity, 'chain': chain, 'net': net}
EFFECTS = {'flash': flash, 'glow': glow, 'orb': orb, 'wave': lambda: wave_front(.12, .55), 'wave_thin': lambda: wave_front(.14, .35),
           'wave_strong': lambda: wave_front(.16, 1.1), 'smoke': lambda: smoke(7, 1), 'smoke_soft': lambda: smoke(13, 1.6),
           'spark': spark, 'shield': shield, 'shield_outline': lambda: wave_front(.16, .6), 'haze': haze, 'gravity': gravity, 'field': net,
           'lightning': lambda: bolts((21, 34, 35), 256, 128, .70), 'explosion_sheet': explosion_sheet, 'warp': warp, 'flare': flare,
           'trail': trail, 'engine': engine}

def square(picture):
    """What flies on its own turns in a square, whatever its shape."""
    rest = picture.shape[1] - picture.shape[0]
    return np.pad(picture, ((rest // 2, rest - rest // 2), (0, 0), (0, 0)))


if __name__ == '__main__':
    for folder, pictures in (('Bullets', BULLETS), ('Effects', EFFECTS)):
        place = pathlib.Path(sys.argv[1]) / folder
        place.mkdir(parents=True, exist_ok=True)
        for name, draw in pictures.items():
            Image.fromarray((np.clip(draw(), 0, 1) * 255 + .5).astype(np.uint8)).save(place / f'{name}.png', optimize=True)
