#!/usr/bin/python3
"""Makes wrecks out of the pictures of ships: burnt, bent open, with pieces that drift beside them.

    wrecks.py assets
"""
import pathlib
import sys
import numpy as np
from PIL import Image
from noise import clouds, step

SIZE = 256
WRECKS = {'wreck_1': ('brannoch', 3), 'wreck_2': ('tyne', 7), 'wreck_3': ('isaura', 12)}


def broken(ship, seed):
    random = np.random.RandomState(seed)
    small = ship.convert('RGBA').resize((SIZE * 13 // 16,) * 2, Image.LANCZOS)
    hull = np.pad(np.asarray(small) / 255, ((SIZE * 3 // 32,) * 2,) * 2 + ((0, 0),))
    y, x = np.mgrid[0:SIZE, 0:SIZE] / SIZE - .5
    tear = clouds(random, SIZE, SIZE, 1.6)
    cut = y * np.sin(.7 * seed) + x * np.cos(.7 * seed) + tear * .030        # where it broke in two
    burnt = step(.8, -.8, clouds(random, SIZE, SIZE, 2.1) + np.abs(cut) * 6 - .6)
    grey = hull[..., :3].mean(2, keepdims=True)
    colour = (hull[..., :3] * .60 + grey * .40) * (1.25 - .85 * burnt)[..., None]
    ember = np.exp(-((np.abs(cut) - .035) / .008) ** 2) * step(.1, 1.1, clouds(random, SIZE, SIZE, 1.8, 4))
    colour = colour + ember[..., None] * np.array([1, .36, .08])
    holes = step(1.35, 1.55, clouds(random, SIZE, SIZE, 1.8, 5))
    page = Image.new('RGBA', (SIZE, SIZE), (0, 0, 0, 0))
    for side, turn, shift in ((1, 7, 9), (-1, -9, -9)):
        part = hull[..., 3] * step(.020, .032, cut * side) * (1 - holes)
        picture = Image.fromarray((np.clip(np.dstack([colour, part]), 0, 1) * 255).astype(np.uint8)).rotate(turn, Image.BICUBIC)
        page.alpha_composite(picture.transform(picture.size, Image.AFFINE, (
            1, 0, -shift * np.cos(.7 * seed), 0, 1, -shift * np.sin(.7 * seed)), Image.BICUBIC))
    return page


if __name__ == '__main__':
    assets = pathlib.Path(sys.argv[1])
    for name, (faction, seed) in WRECKS.items():
        ships = sorted((assets / 'Sprites/Ship').glob(f'{faction}_*.png'))
        broken(Image.open(ships[seed % len(ships)]), seed).save(assets / 'Textures/Stations' / f'{name}.png', optimize=True)
