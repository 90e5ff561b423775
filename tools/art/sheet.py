#!/usr/bin/python3
"""Puts pictures on a contact sheet, at the sizes at which the game draws them, on the dark of space.

    sheet.py assets/Sprites/Ship sheet.png                  every picture of a folder at 48 and 128
    sheet.py assets/Sprites/Ship sheet.png --sizes 512 --only tyne
"""
import argparse
from pathlib import Path

from PIL import Image, ImageDraw

parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
parser.add_argument('folder', type=Path)
parser.add_argument('out')
parser.add_argument('--sizes', type=int, nargs='+', default=[48, 128])
parser.add_argument('--only', nargs='+', default=[''], help='parts of names')
parser.add_argument('--width', type=int, default=1500)
given = parser.parse_args()

paths = [path for path in sorted(given.folder.rglob('*.png')) if any(part in path.stem for part in given.only)]
gap, text = 10, 14
wide, high = sum(given.sizes) + gap * len(given.sizes), max(given.sizes) + gap + text
columns = max(1, given.width // wide)
sheet = Image.new('RGB', (columns * wide, -(-len(paths) // columns) * high), (7, 9, 16))
pen = ImageDraw.Draw(sheet)
for i, path in enumerate(paths):
    left, top = i % columns * wide, i // columns * high
    pen.text((left + 4, top + 1), path.stem, fill=(150, 165, 180))
    picture = Image.open(path).convert('RGBA')
    for size in given.sizes:
        factor = size / max(picture.size)
        small = picture.resize([max(1, round(side * factor)) for side in picture.size], Image.LANCZOS)
        sheet.paste(small, (left + (size - small.width) // 2, top + text + (max(given.sizes) - small.height) // 2), small)
        left += size + gap
sheet.save(given.out)
