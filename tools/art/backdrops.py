#!/usr/bin/python3
"""Draws the layers of space behind the map and the battles. Each repeats at its edges: a dark nebula that fills the
picture, and stars on a transparent ground that slide over it.

    backdrops.py assets/Textures/Backgrounds
"""
import pathlib
import sys
import numpy as np
from PIL import Image
from space import nebula, stars

SIZE = 1024
NEBULAE = {
    'nebula_1': (3, (.050, .230, .400), (.250, .100, .330)),          # deep blue and violet: home
    'nebula_2': (8, (.040, .270, .260), (.060, .130, .360)),          # sea green
    'nebula_3': (14, (.330, .130, .060), (.230, .060, .190)),         # embers
    'nebula_4': (19, (.200, .100, .360), (.070, .220, .420)),         # violet and ice
    'nebula_5': (26, (.180, .200, .090), (.050, .200, .240)),         # moss
}


def save(picture, path):
    Image.fromarray((np.clip(picture, 0, 1) * 255 + .5).astype(np.uint8)).save(path, optimize=True)


if __name__ == '__main__':
    folder = pathlib.Path(sys.argv[1])
    folder.mkdir(parents=True, exist_ok=True)
    for name, (seed, first, second) in NEBULAE.items():
        light, _ = nebula(np.random.RandomState(seed), SIZE, SIZE, (first, second))
        picture = light * .80 + np.array([.0060, .0105, .0240])
        save((picture / (1 + picture * .22)) ** .88, folder / f'{name}.png')
    for name, seed, amount in (('stars', 4, .9), ('stars_far', 5, 2.2)):
        light = stars(np.random.RandomState(seed), SIZE, SIZE, amount=amount) * (1 if name == 'stars' else .45)
        alpha = np.clip(light.max(2), 0, 1)
        colour = np.where(alpha[..., None] > .02, light / np.maximum(light.max(2), 1e-4)[..., None], 1)
        save(np.dstack([colour, np.where(alpha > .02, alpha, 0)]), folder / f'{name}.png')
