#!/usr/bin/python3
"""Draws the bands that the star map bends into rings: orbits, asteroid belts, the reach of a flight and the borders of
regions. They repeat from left to right; the upper edge lies outside. A soft line joins skills and technologies, and a
whole ring spreads from the star that a quest leads to.

    map_rings.py assets/Textures
"""
import pathlib
import sys
import numpy as np
from PIL import Image
from noise import step


def band(width, height, strength):
    y, x = np.mgrid[0:height, 0:width]
    alpha = strength((x + .5) / width, 1 - (y + .5) / height)
    return Image.fromarray((np.clip(np.dstack([np.ones((height, width, 3)), alpha]), 0, 1) * 255 + .5).astype(np.uint8))


def signal(x, y):
    away = 2 * np.hypot(x - .5, y - .5)
    return np.exp(-((away - .92) / .035) ** 2) + .35 * (away / .92) ** 6 * (away < .92)


def belt(stones):
    random, page = np.random.RandomState(8), Image.new('RGBA', (512, 64), (0, 0, 0, 0))
    for _ in range(150):
        size = int(5 + 15 * random.uniform() ** 3)
        stone = Image.open(stones[random.randint(len(stones))]).resize((size, size), Image.LANCZOS)
        x, y = random.randint(512), int(np.clip(32 + random.normal() * 11, 10, 54) - size / 2)
        for repeat in (0, -512):
            if -size < x + repeat < 512:
                whole = Image.new('RGBA', page.size, (0, 0, 0, 0))
                whole.paste(stone, (x + repeat, y))
                page.alpha_composite(whole)
    return page


if __name__ == '__main__':
    textures = pathlib.Path(sys.argv[1])
    folder = textures / 'GUI/Map'
    folder.mkdir(parents=True, exist_ok=True)
    line = lambda y, width: np.exp(-((y - .5) / width) ** 2)
    band(64, 32, lambda x, y: line(y, .10) * .8 + line(y, .25) * .15).save(folder / 'orbit.png')
    band(64, 32, lambda x, y: line(y, .12) * step(.30, .24, np.abs(x - .5))).save(folder / 'reach.png')
    band(32, 64, lambda x, y: np.where(y > .92, step(1, .97, y), .55 * (y / .92) ** 2.4)).save(folder / 'border.png')
    band(8, 16, lambda x, y: step(.5, .18, np.abs(y - .5))).save(folder / 'link.png')
    band(128, 128, signal).save(folder / 'signal.png')
    belt(sorted((textures / 'Asteroids').glob('*.png'))).save(folder / 'belt.png', optimize=True)
