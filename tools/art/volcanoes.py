#!/usr/bin/python3
"""Draws the volcanoes at which minerals are found on planets, and the craters where nothing is, from straight above. The
game turns the volcanoes, so their light comes from no side.

    volcanoes.py assets/Textures
"""
import pathlib
import sys
import numpy as np
from PIL import Image
from noise import clouds, step

SIZE = 512
RIM = .27  # the crater's radius; the picture's is 1


def spokes(random, angle, count):
    """Values from -1 to 1 that change about `count` times around the middle."""
    heights = random.uniform(-1, 1, count)
    return np.interp(angle, np.linspace(-np.pi, np.pi, count, endpoint=False), heights, period=2 * np.pi)


def volcano(seed, cool, hot):
    random = np.random.RandomState(seed)
    y, x = (np.mgrid[0:SIZE, 0:SIZE] + .5) / SIZE * 2 - 1
    noise = lambda roughness, largest: clouds(random, SIZE, SIZE, roughness, largest)
    x, y = x + .018 * noise(2.2, 4), y + .018 * noise(2.2, 4)
    away, angle = np.hypot(x, y), np.arctan2(y, x)

    ridges = np.abs(spokes(random, angle, 46)) + .5 * np.abs(spokes(random, angle, 120))
    flank = step(RIM, RIM + .12, away)
    height = np.where(away > RIM, step(1.1, RIM - .2, away), step(RIM - .13, RIM, away) ** 2)
    stone = (.26 + .52 * height) * (1 + flank * (ridges - .7) * .55) * (1 + .11 * noise(1.1, 12))
    stone += .22 * np.exp(-((away - RIM) / .022) ** 2)

    crust = step(.7, 0, np.abs(noise(2.0, 14)))
    lake = step(RIM - .05, RIM - .09, away) * np.clip(.30 + .50 * crust + .55 * step(.17, 0, away), 0, 1)
    streams = 0
    for direction in np.arange(5) * 2 * np.pi / 5 + random.uniform(-.45, .45, 5):
        aside = np.abs(np.angle(np.exp(1j * (angle - direction)))) * away
        left = step(random.uniform(.55, .85), RIM - .1, away) * step(RIM - .1, RIM - .04, away)
        streams = np.maximum(streams, np.exp(-(aside / (.006 + .016 * left)) ** 2) * left ** .5 * .8)
    heat = np.maximum(lake, streams)[..., None]

    lava = np.array(cool) + (np.array(hot) - np.array(cool)) * step(.45, 1, heat)
    molten = step(.08, .5, heat)
    colour = stone[..., None] * np.array([.80, .76, .72]) * (1 - molten) + lava * molten
    alpha = step(.95, .74, away - .10 * (ridges - .7))
    alpha *= step(1, .94, np.hypot(*((np.mgrid[0:SIZE, 0:SIZE] + .5) / SIZE * 2 - 1)))
    return Image.fromarray((np.clip(np.dstack([colour, alpha]), 0, 1) * 255 + .5).astype(np.uint8))


def crater(seed, peak):
    """Only light and shadow, through which the ground is seen, from the same side as in the ground's own craters. So nobody
    takes it for a find."""
    random = np.random.RandomState(seed)
    y, x = (np.mgrid[0:SIZE, 0:SIZE] + .5) / SIZE * 2 - 1
    noise = lambda roughness, largest: clouds(random, SIZE, SIZE, roughness, largest)
    away = np.hypot(x + .03 * noise(2.4, 3), y + .03 * noise(2.4, 3)) / .68
    rays = spokes(random, np.arctan2(y, x), 60) * step(1.35, 1, away) * step(.9, 1.1, away)

    height = -.30 * step(1, .55, away) + .10 * np.exp(-((away - 1.04) / .12) ** 2)
    height += peak * np.exp(-(away / .17) ** 2) + .012 * rays + .003 * noise(1.8, 6) * step(1.4, .9, away)
    down, right = np.gradient(height * SIZE / 2)
    light = -(down + right) * .38
    depth = .12 * step(1, .6, away)
    alpha = np.clip(np.abs(light) + depth, 0, .6) * step(1, .86, np.hypot(x, y))
    brightness = np.clip(light, 0, 1) / np.maximum(np.abs(light) + depth, .001)
    colour = np.repeat(brightness[..., None] * .8, 3, axis=2)
    picture = Image.fromarray((np.clip(np.dstack([colour, alpha]), 0, 1) * 255 + .5).astype(np.uint8))
    return picture.resize((SIZE // 2, SIZE // 2), Image.LANCZOS)


if __name__ == '__main__':
    folder = pathlib.Path(sys.argv[1]) / 'Stations'
    volcano(4, (.85, .16, .02), (1, .80, .25)).save(folder / 'volcano.png', optimize=True)
    volcano(9, (.20, .62, .05), (.85, 1, .35)).save(folder / 'volcano_2.png', optimize=True)
    crater(2, 0).save(folder / 'crater.png', optimize=True)
    crater(5, .12).save(folder / 'crater_2.png', optimize=True)
