#!/usr/bin/python3
"""Draws the game's name and its emblem: the ring of gates that once held the galaxy together, broken, and the star
that drifted out of it.

    logo.py assets/Textures/GUI

Needs Debian's librsvg2-bin, fonts-play, python3-numpy, python3-scipy and python3-pil.
"""
import math
import pathlib
import sys
import numpy as np
from PIL import Image, ImageDraw, ImageFont
from scipy.ndimage import gaussian_filter
from line_icons import rendered

FONT = '/usr/share/fonts/truetype/play/Play-Bold.ttf'


def svg(width, height, shapes):
    return rendered(f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {width} {height}" width="{width}" height="{height}">{shapes}</svg>')


def emblem(size=512):
    middle, shapes = size / 2, ''
    gates, gap = 12, 7
    for gate in range(gates):
        if gate == 1:                                         # the gate that is missing
            continue
        start, end = (math.radians(gate * 360 / gates - 90 + side) for side in (gap - 15, 15 - gap))
        point = lambda angle, radius: f'{middle + math.cos(angle) * radius:.1f} {middle + math.sin(angle) * radius:.1f}'
        outer, inner = size * .41, size * .335
        shapes += (f'<path fill="#fff" d="M{point(start, outer)}A{outer} {outer} 0 0 1 {point(end, outer)}'
                   f'L{point(end, inner)}A{inner} {inner} 0 0 0 {point(start, inner)}z"/>')
    thin = size * .27
    shapes += (f'<circle cx="{middle}" cy="{middle}" r="{thin}" fill="none" stroke="#fff" stroke-width="{size * .014}" '
               'stroke-opacity=".55"/>')
    shapes += (f'<ellipse cx="{middle}" cy="{middle}" rx="{size * .105}" ry="{thin}" fill="none" stroke="#fff" '
               f'stroke-width="{size * .024}"/>')
    x, y, r = middle + size * .235, middle - size * .40, size * .095
    shapes += (f'<path fill="#fff" d="M{x} {y - r}Q{x} {y} {x + r} {y}Q{x} {y} {x} {y + r}Q{x} {y} {x - r} {y}'
               f'Q{x} {y} {x} {y - r}z"/>')
    return svg(size, size, shapes)


def glowing(shape, radius, colour):
    """White letters on a soft light of the given colour."""
    solid = np.asarray(shape.getchannel('A'), float) / 255
    light = np.clip(gaussian_filter(solid, radius) * .9 + gaussian_filter(solid, radius * 2.6) * .6, 0, 1)
    alpha = solid + light * .75 * (1 - solid)
    rgb = (solid[..., None] + (light * .75 * (1 - solid))[..., None] * np.array(colour)) / np.maximum(alpha, 1e-4)[..., None]
    return Image.fromarray((np.clip(np.dstack([rgb, alpha]), 0, 1) * 255).astype(np.uint8))


def name(text, height=124, spacing=.30):
    font = ImageFont.truetype(FONT, height)
    width = sum(font.getlength(letter) + height * spacing for letter in text) - height * spacing
    margin = 70
    page = Image.new('RGBA', (int(width) + margin * 2, height + margin * 2), (255, 255, 255, 0))
    pen, x = ImageDraw.Draw(page), margin
    for letter in text:
        pen.text((x, margin - height * .14), letter, font=font, fill=(255, 255, 255, 255))
        x += font.getlength(letter) + height * spacing
    return glowing(page, 14, (80 / 255, 192 / 255, 1))


if __name__ == '__main__':
    folder = pathlib.Path(sys.argv[1])
    folder.mkdir(parents=True, exist_ok=True)
    emblem().save(folder / 'emblem.png', optimize=True)
    name('MERIDIAN DRIFT').save(folder / 'logo.png', optimize=True)
