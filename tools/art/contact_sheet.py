#!/usr/bin/python3
"""Shows every picture of a folder on one page, large and at the size at which the game draws it, so that one can see what
is dull, muddy or alike.

    contact_sheet.py folder out.png [--size 40] [--large 112] [--ground 06121e] [--add]
"""
import argparse
import pathlib
from PIL import Image, ImageChops, ImageColor, ImageDraw

if __name__ == '__main__':
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument('folder')
    parser.add_argument('out')
    parser.add_argument('--size', type=int, default=40, help='the size in the game')
    parser.add_argument('--large', type=int, default=112)
    parser.add_argument('--ground', default='06121e', help='the colour below the pictures, RRGGBB')
    parser.add_argument('--add', action='store_true', help='add light to the ground, as effects do')
    given = parser.parse_args()
    files = sorted(pathlib.Path(given.folder).glob('*.png'))
    width, height = given.large + given.size + 12, given.large + 18
    columns = max(1, 1500 // width)
    page = Image.new('RGB', (columns * width, -(-len(files) // columns) * height), ImageColor.getrgb('#' + given.ground))
    pen = ImageDraw.Draw(page)
    for index, file in enumerate(files):
        x, y = index % columns * width, index // columns * height
        for size, left in ((given.large, x + 2), (given.size, x + given.large + 6)):
            picture = Image.open(file).convert('RGBA')
            picture.thumbnail((size, size), Image.LANCZOS)
            if given.add:
                light = Image.new('RGB', picture.size)
                light.paste(picture, (0, 0), picture)
                ground = page.crop((left, y + 2, left + picture.width, y + 2 + picture.height))
                page.paste(ImageChops.add(ground, light), (left, y + 2))
            else:
                page.paste(picture, (left, y + 2), picture)
        pen.text((x + 2, y + given.large + 4), file.stem[:width // 6], fill=(200, 200, 170))
    page.save(given.out)
