#!/usr/bin/python3
"""Draws what ships carry: satellites out of their records, the turrets that stand on weapon cells, and a living tail.

Everything goes to assets/Sprites/Satellite. A turret turns about the middle of its picture and points to the right edge.
"""
import json

import numpy as np

from hull import ASSETS, FACTIONS, draw, write
from relief import Relief, rgb, smooth

TARGET = ASSETS / 'Sprites/Satellite'

# Who builds which satellite.
MAKERS = {'terrier': 4, 'porter': 3, 'lookout': 1, 'wasp_nest': 8, 'lodestone': 12, 'sexton': 6}


def canvas(seed):
    r = Relief(4, 128, seed)
    r.color[:] = rgb('9aa0a8')
    return r


def body(r, shape, height, bevel, color, shine=.6, round_=False):
    r.deck(shape, height, bevel, rgb(color), shine, round_)
    r.opacity = np.maximum(r.opacity, r.cover(shape))


def barrels(r, at, start, end, thick, color, rings=()):
    for y in at:
        body(r, r.bar(start, y, end - thick, y, thick), .45, thick, color, 1.0, True)
        for x in rings:
            body(r, r.box(x, x + .16, y - thick * 1.35, y + thick * 1.35, .04), .22, .08, color, .8)
        r.dark = np.maximum(r.dark, r.cover(r.disc(end - thick * .8, y, thick * .5)) * .85)


def twin():
    r = canvas(1)
    barrels(r, (.32,), 1.6, 3.9, .13, '70767f', (3.62, 2.9))
    shape = r.box(.95, 2.75, -.78, .78, .30)
    body(r, shape, .5, .20, 'b4bac2')
    r.groove(shape + .28, .04, .06, .5)
    body(r, r.box(1.2, 1.9, -.36, .36, .12), .25, .10, 'd2d7dc')
    r.tint(r.cover(np.maximum(np.abs(r.x - 2.3) - .08, shape + .3)), rgb('5f6770'))
    return r


def rail():
    r = canvas(2)
    barrels(r, (.17,), 1.4, 3.92, .10, '5a5e67', (3.5, 3.0, 2.5))
    r.shineout(r.cover(r.box(2.4, 3.8, -.035, .035, .01)), rgb('ffd0b0'), .9, .10)
    shape = np.maximum(r.box(.7, 2.6, -.9, .9, .05), (r.x * .55 + r.y) - 1.95)
    shape = np.maximum(shape, 1.05 - r.x - .5 * (.9 - r.y))
    body(r, shape, .5, .16, '9a9da5')
    r.groove(shape + .22, .04, .06, .5)
    r.groove(np.abs(r.y) - .34, .04, .06, .45, r.cover(shape + .25))
    return r


def prism():
    r = canvas(3)
    body(r, r.disc(1.9, 0, .92), .3, .12, '5c6c7c')
    long = np.abs(r.y) * 2.3 + np.abs(r.x - 2.55) * .62 - .86
    crystal = long * .42
    cover = r.cover(crystal)
    body(r, crystal, .7, .75, 'a9dcec', 1.8)
    r.glow += (cover * np.clip((r.x - 1.4) / 3.4, 0, .7))[..., None] * rgb('c8f6ff')
    for turn in (.55, 2.6):
        claw = r.bar(1.9 + np.cos(turn) * .85, np.sin(turn) * .85, 1.9 + np.cos(turn) * .28 + .15, np.sin(turn) * .42, .11)
        body(r, claw, .35, .11, '8796a4', 1.0, True)
    return r


def drum():
    r = canvas(4)
    barrels(r, (.24,), 1.8, 3.7, .20, '6d645a', (3.35,))
    body(r, r.box(.75, 1.5, -.95, .95, .08), .30, .10, '8d8272')
    shape = r.box(1.25, 2.55, -.72, .72, .10)
    body(r, shape, .65, .72, 'a39a88', .7, True)
    for x in (1.5, 1.9, 2.3):
        r.groove(np.abs(r.x - x), .05, .06, .5, r.cover(shape))
    stripes = ((r.x + r.y) / .3 % 1 < .5)[..., None]
    r.tint(r.cover(r.box(.82, 1.12, -.88, .88, .05)), np.where(stripes, rgb('d89a20'), rgb('2a2723')))
    return r


def tank():
    r = canvas(5)
    barrels(r, (0,), 2.2, 3.8, .26, '7a8894', (3.3,))
    r.shineout(r.cover(r.disc(3.62, 0, .13)), rgb('c9f4ff'), 1.0, .12)
    body(r, r.disc(1.85, 0, 1.0), .22, .10, '4f5a64')
    shape = r.disc(1.85, 0, .86)
    body(r, shape, .75, .86, 'aebcc6', 1.3, True)
    r.groove(shape + .30, .035, .05, .45)
    r.groove(r.y, .03, .04, .4, r.cover(shape + .3))
    return r


def bud():
    r = canvas(6)
    thin = .30 * smooth(4.2 - r.x, 0, 2.4)
    body(r, r.bar(1.9, 0, 3.9, 0, 0) - thin, .5, .22, 'cfc9bb', 1.0, True)
    r.shineout(r.cover(r.bar(3.4, 0, 3.72, 0, .045)), rgb('fff4d8'), .9, .14)
    shape = np.hypot((r.x - 1.75) / 1.12, r.y) - .88
    body(r, shape, .7, .8, '9d9c92', 1.0, True)
    for turn in (.5, 1.15, 1.9):
        fold = r.bar(1.0, np.sin(turn) * .2, 1.75 + np.cos(turn) * .8, np.sin(turn) * .86, 0)
        r.groove(fold, .05, .07, .45, r.cover(shape + .05))
    return r


def segment():
    """One joint of a tail that grows: chitin that overlaps the next."""
    f = FACTIONS[5]
    r = canvas(7)
    wide = 1.25 * (1 - .30 * smooth(r.x, 1.6, 3.9))
    shape = np.maximum(np.abs(r.y) - wide * np.sqrt(np.clip(1 - ((r.x - 2) / 1.95) ** 4, 0, 1)), np.abs(r.x - 2) - 1.94) * .9
    body(r, shape, .9, .95, f.second, 1.0, True)
    mottle = smooth(r.noise(.25), -.6, 2.2)[..., None]
    r.color += (rgb('b7c45a') - r.color) * mottle * .5
    for k in (1.0, 1.9, 2.8):
        r.groove(r.x + .28 * r.y ** 2 - k, .05, .07, .4, r.cover(shape + .12))
    body(r, np.maximum(np.abs(r.y) - .13, shape + .2), .2, .13, 'd4dd92', 1.0, True)
    for x in (1.4, 2.35):
        r.shineout(r.cover(r.disc(x, .68, .10)), rgb(f.light), 1.0, .2)
    return r


def joint():
    r = canvas(8)
    shape = r.disc(2, 0, 1.5)
    body(r, shape, 1.0, 1.5, '9db356', .8, True)
    angle = np.arctan2(r.y, r.x - 2)
    r.height += np.cos(angle * 14) * .04 * smooth(-shape, 0, .6)
    r.shineout(r.cover(r.disc(2, 0, .35)), rgb('e2ff7a'), .5, .4)
    return r


PARTS = {'turret_twin': twin, 'turret_rail': rail, 'turret_prism': prism, 'turret_drum': drum, 'turret_dome': tank,
         'turret_bud': bud, 'worm_segment': segment, 'worm_joint': joint}

if __name__ == '__main__':
    for name, part in PARTS.items():
        write(part().picture(), TARGET / f'{name}.png')
    for path in sorted((ASSETS / 'Database/Satellites').glob('*.json')):
        record = json.loads(path.read_text())
        write(draw(path, 256, MAKERS.get(path.stem, 0)), TARGET / f"{record['ModelImage']}.png")
