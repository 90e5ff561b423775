"""Builds and photographs the people, and those who would not call themselves people, whom a player talks to.

    blender -b -P portraits.py -- assets/Textures/Avatars [names...]
"""
import functools
import math
import os
import sys
sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import bpy
import numpy as np
from studio import ball, box, clear, material, photograph, ring, save, tube
from components import around


def letters(text, x, y, z, size, paint):
    bpy.ops.object.text_add(location=(x, y, z), rotation=(math.radians(90), 0, 0))
    made = bpy.context.object
    made.data.body, made.data.size, made.data.extrude, made.data.align_x = text, size, .01, 'CENTER'
    made.data.materials.append(material(paint))
    bpy.ops.object.convert(target='MESH')


def shoulders(paint, trim=None, width=1.0):
    ball(0, .10, -1.25, 1.0, paint, (1.15 * width, .62, .72))
    tube(0, .05, -.62, .36, .35, 'dark', 'z')
    ring(0, .03, -.60, .42, .10, trim or paint, 'z')


def helmet(paint, visor, radius=.62):
    ball(0, .05, .08, radius, paint, (.94, 1, 1.08))
    ball(0, -.10, .08, radius * .90, visor, (.92, .98, .72))


def trader():
    shoulders('blue', 'steel')
    helmet('white', 'gold')
    for side in (-1, 1):
        tube(side * .60, .05, .08, .19, .14, 'blue')
    tube(.52, -.42, -.22, .028, .55, 'dark', turn=(0, 90, 60))
    ball(.36, -.62, -.24, .05, 'glow cyan')
    box(-.45, -.42, -.95, .26, .05, .12, 'gold', (14, 0, 0), .02)


def raider():
    shoulders('ice', 'teal', .86)
    ball(0, .05, .10, .52, 'ice', (.82, .95, 1.18))
    for side in (-1, 1):
        ball(side * .30, -.24, .20, .29, 'gem cyan', (.80, .9, 1.25), (0, side * 22, 0))
        tube(side * .25, -.05, .92, .022, .75, 'steel', turn=(0, side * 24, 0))
        ball(side * .41, -.05, 1.27, .05, 'glow cyan')
        tube(side * .12, -.46, -.30, .05, .32, 'dark', turn=(15, side * -22, 0), end=.02)
    box(0, -.46, .02, .05, .05, .60, 'white', soft=.02)


def miner():
    shoulders('yellow', 'dark', 1.12)
    ball(0, .05, .05, .55, 'sand', (.95, 1, 1.05))
    ball(0, .06, .26, .66, 'yellow', (1, 1, .78))
    tube(0, .0, .20, .74, .06, 'yellow', 'z')
    tube(0, -.62, .50, .16, .18, 'dark', 'y')
    tube(0, -.73, .50, .12, .04, 'glow yellow', 'y', soft=0)
    for side in (-1, 1):
        tube(side * .21, -.52, .03, .18, .14, 'dark', 'y')
        tube(side * .21, -.60, .03, .13, .03, 'gem cyan', 'y', soft=0)
        tube(side * .27, -.50, -.42, .14, .26, 'steel', turn=(90, 0, side * 32))
    ball(0, -.38, -.34, .27, 'dark', (1, .9, .9))


def admiral():
    shoulders('wine', 'gold', 1.08)
    ball(0, .05, .02, .54, 'steel', (.90, 1, 1.12))
    tube(0, .05, .56, .60, .30, 'wine', 'z', .80)
    tube(0, .05, .40, .58, .10, 'gold', 'z')
    box(0, -.52, .36, .80, .36, .05, 'dark', (18, 0, 0), .02)
    box(0, -.50, .12, .74, .12, .10, 'glow red', soft=.02)
    tube(0, -.64, .60, .11, .05, 'gold', 'y', sides=6)
    for x in (-.20, -.07, .07, .20):
        box(x, -.49, -.26, .05, .08, .26, 'dark', soft=.01)
    for side in (-1, 1):
        ball(side * 1.0, .05, -.80, .30, 'gold', (1.1, .9, .35))
    for x in (.30, .46, .62):
        tube(x, -.56, -1.0, .06, .05, 'gold', 'y')


def grower():
    shoulders('flesh', 'bone')
    ball(0, .05, .05, .56, 'flesh', (.90, 1, 1.25))
    for x, z, size in ((-.24, .22, .12), (.24, .22, .12), (-.13, .00, .08), (.13, .00, .08)):
        ball(x, -.46, z, size * 1.25, 'bone')
        ball(x, -.53, z, size, 'glow acid')
    for index, angle in enumerate((-64, -38, -13, 13, 38, 64)):
        a = math.radians(angle)
        tube(.72 * math.sin(a), .12, .12 + .86 * math.cos(a), .10, .62, 'bone', turn=(0, angle, 0), end=.01)
    for side in (-1, 1):
        tube(side * .14, -.50, -.36, .06, .34, 'bone', turn=(0, 180 + side * 18, 0), end=.01)


def warden():
    shoulders('purple', 'steel', 1.18)
    tube(0, .05, .15, .56, 1.30, 'steel', 'z', .44, sides=8)
    tube(0, .05, .86, .44, .24, 'purple', 'z', .10, sides=8)
    box(0, -.51, .40, .08, .08, .26, 'glow purple', soft=.01)
    for z in (-.12, .02, .16):
        box(0, -.53, z, .30, .05, .035, 'dark', soft=.01)
    box(0, -.50, .50, .56, .08, .08, 'glow purple', soft=.01)
    for side in (-1, 1):
        box(side * .95, -.10, -.45, .22, .60, .95, 'purple', (0, side * 16, 0), .06)
        box(side * 1.02, -.42, -.42, .07, .06, .60, 'steel', (0, side * 16, 0), .02)


def monk():
    shoulders('cloth', None, 1.05)
    ring(0, .45, .28, .98, .045, 'glow yellow', 'y')
    ball(0, .16, .14, .70, 'cloth', (.88, .9, 1.18))
    ball(0, -.16, .06, .54, 'dark', (.80, .85, 1.12))
    ball(0, -.60, .08, .085, 'glow orange', (1, 1, 1.6))
    ball(0, -.62, .20, .04, 'glow yellow', (1, 1, 1.8))
    for side in (-1, 1):
        box(side * .22, -.50, -.92, .13, .06, .80, 'gold', (14, side * 16, 0), .02)


def machine():
    shoulders('dark', 'teal', .95)
    box(0, .05, .10, 1.02, .85, 1.06, 'teal', soft=.16)
    box(0, -.38, .10, .84, .08, .86, 'dark', soft=.06)
    for x, z, size, colour in ((0, .12, .17, 'cyan'), (-.26, .34, .08, 'green'), (.26, .34, .08, 'green'), (-.26, -.12, .08, 'green'),
                               (.26, -.12, .08, 'red'), (0, .42, .05, 'green'), (0, -.20, .05, 'green')):
        ring(x, -.44, z, size * 1.2, .025, 'steel', 'y')
        ball(x, -.43, z, size, f'glow {colour}', (1, .4, 1))
    for side in (-1, 1):
        tube(side * .42, .08, .80, .03, .42, 'steel', 'z')
        tube(side * .58, .05, .10, .20, .12, 'steel')


def pirate():
    shoulders('rust', 'steel', 1.08)
    ball(0, .05, .05, .57, 'steel', (.95, 1, 1.12))
    ball(0, .08, .30, .60, 'red', (1, 1, .72))
    box(-.14, -.50, -.16, .62, .14, .50, 'rust', (0, 8, 0), .04)
    for x, z in ((-.38, .02), (.08, -.02), (-.36, -.34), (.10, -.34)):
        ball(x, -.58, z, .035, 'steel')
    tube(.22, -.50, .14, .16, .12, 'dark', 'y')
    ball(.22, -.55, .14, .10, 'glow red')
    box(-.22, -.53, .14, .30, .08, .07, 'dark', (0, -12, 0), .02)
    for x in (-.28, -.14, 0):
        tube(x, -.60, -.20, .04, .16, 'bone', turn=(0, 180, 0), end=.005)
    for side, count in ((-1, 3), (1, 2)):
        for index in range(count):
            tube(side * (.72 + index * .16), .0, -.62 - index * .08, .07, .34, 'steel', turn=(0, side * 24, 0), end=.005)


def ghost():
    """Nobody behind the visor, only the song."""
    shoulders('white', None, .90)
    ball(0, .14, .12, .68, 'white', (.90, .9, 1.22))
    ball(0, -.16, .10, .54, 'shadow', (.80, .86, 1.16))
    for k, high in zip((-2, -1, 0, 1, 2), (.14, .36, .62, .36, .14)):
        box(k * .13, -.72, .12, .045, .03, high, 'glow cyan', soft=0)


def diver():
    shoulders('brass', 'brass', 1.1)
    ball(0, .05, .10, .68, 'brass')
    tube(0, -.56, .12, .36, .18, 'brass', 'y')
    tube(0, -.66, .12, .29, .03, 'gem blue', 'y', soft=0)
    ball(-.08, -.66, .10, .07, 'glow cyan')
    ball(.10, -.66, .10, .07, 'glow cyan')
    for x, z, angle in around(8, .36):
        ball(x, -.66, z + .12, .035, 'steel')
    for x in (-.14, 0, .14):
        box(x, -.69, .12, .025, .03, .56, 'brass', soft=.005)
    for side in (-1, 1):
        tube(side * .66, -.02, .14, .20, .14, 'brass')
        tube(side * .74, -.02, .14, .14, .03, 'gem blue', soft=0)
        ring(side * .46, -.50, -.62, .24, .055, 'dark', turn=(60, 0, side * 30))


def guardian():
    shoulders('dark', 'steel', 1.0)
    for x, z, angle in around(12, .98):
        if angle != 60:                                       # the missing gate
            box(x, .42, z + .20, .26, .12, .17, 'steel', (0, -angle, 0), .03)
            box(x * .88, .36, (z * .88) + .20, .05, .05, .10, 'glow pink', (0, -angle, 0), 0)
    ball(0, .05, .08, .50, 'dark', (.80, 1, 1.32))
    box(0, -.44, .08, .045, .10, .88, 'glow pink', soft=.01)
    for side in (-1, 1):
        box(side * .20, -.42, .20, .26, .08, .05, 'glow pink', (0, side * -24, 0), .01)


def gate(number, light):
    """A gate of the Meridian wears its number, and its own place in the ring is lit."""
    shoulders('dark', 'steel', 1.0)
    for x, z, angle in around(12, .98):
        is_own = round(90 - angle) % 360 == number * 30 % 360
        box(x, .42, z + .20, .26, .12, .17, light if is_own else 'steel', (0, -angle, 0), .03)
    ball(0, .05, .08, .50, 'dark', (.80, 1, 1.32))
    box(0, -.44, .08, .045, .10, .88, light, soft=.01)
    brow = -40 if number == 12 else number * 6 - 20          # Twelve is cross; the others are more or less tired
    for side in (-1, 1):
        box(side * .20, -.42, .20, .26, .08, .05, light, (0, side * brow, 0), .01)
    box(0, -.50, -1.02, .62, .10, .42, 'dark', soft=.04)
    letters(str(number), 0, -.56, -1.16, .44, light)


def m_07():
    shoulders('white', 'orange', .82)
    box(0, .05, .12, 1.26, .80, .98, 'white', soft=.22)
    box(0, -.34, .14, 1.0, .08, .66, 'dark', soft=.12)
    for side in (-1, 1):
        tube(side * .23, -.39, .18, .135, .04, 'glow cyan', 'y', soft=0)
        tube(side * .68, .05, .12, .20, .12, 'orange')
    box(0, -.39, -.06, .22, .03, .045, 'glow cyan', soft=.01)
    tube(.30, .05, .80, .025, .42, 'steel', 'z')
    ball(.30, .05, 1.03, .07, 'glow orange')
    box(0, -.50, -1.0, .74, .10, .30, 'dark', soft=.04)
    letters('M-07', 0, -.56, -1.08, .25, 'glow cyan')


def mechanic():
    shoulders('orange', 'dark')
    ball(0, .05, .02, .53, 'dark', (.92, 1, 1.14))
    box(0, -.28, .62, .86, .68, .10, 'steel', (-32, 0, 0), .06)
    box(0, -.42, .70, .46, .22, .05, 'gem green', (-32, 0, 0), .02)
    for side in (-1, 1):
        tube(side * .22, -.47, .10, .19, .14, 'brass', 'y')
        tube(side * .22, -.55, .10, .14, .03, 'glow orange' if side < 0 else 'gem yellow', 'y', soft=0)
        tube(side * .54, .05, .35, .12, .12, 'brass')
    ball(0, -.40, -.28, .25, 'steel', (1.1, .8, .8))
    for x in (-.10, 0, .10):
        box(x, -.61, -.28, .04, .03, .18, 'dark', soft=.005)


def unknown():
    shoulders('shadow', None, 1.05)
    ball(0, .05, .08, .56, 'shadow', (.86, 1, 1.16))


PORTRAITS = {                                                 # who, and the light behind them
    'M_07': (m_07, '4F9FD8'), 'trader': (trader, '4F9FD8'), 'raider': (raider, '57C4D8'), 'miner': (miner, 'E0A020'),
    'admiral': (admiral, 'C2452D'), 'grower': (grower, '7FB04A'), 'warden': (warden, '7D55D0'), 'monk': (monk, 'D88A30'),
    'machine': (machine, '36CFB0'), 'pirate': (pirate, '9A6B45'), 'ghost': (ghost, '8A90B8'), 'diver': (diver, '2E62D8'),
    'guardian': (guardian, 'E268C8'), 'mechanic': (mechanic, 'B0703A'), 'unknown': (unknown, '6FB8E8'),
}
GATES = {                                                     # the number, and the light of the faction that it lives with
    'one': (1, '8A90B8'), 'two': (2, '57C4D8'), 'three': (3, 'C2452D'), 'four': (4, '7D55D0'), 'five': (5, 'E0A020'),
    'six': (6, 'D88A30'), 'seven': (7, '7FB04A'), 'eight': (8, '36CFB0'), 'nine': (9, 'E268C8'), 'ten': (10, '2E62D8'),
    'eleven': (11, '9A6B45'), 'twelve': (12, 'FF3060'),
}
for word, (number, colour) in GATES.items():
    PORTRAITS[f'gate_{word}'] = (functools.partial(gate, number, 'glow orange' if number == 12 else 'glow pink'), colour)


def framed(person, colour, backlight):
    """Puts a portrait before a soft light in its faction's colour."""
    size = len(person)
    y, x = np.mgrid[0:size, 0:size] / size
    paint = np.array([int(colour[i:i + 2], 16) for i in (0, 2, 4)]) / 255
    glow = np.exp(-(((x - .50) / .42) ** 2 + ((y - .42) / .46) ** 2))
    lines = 1 + .05 * np.cos(y * size * np.pi / 4)
    ground = np.array([.020, .045, .075]) + paint * ((glow * backlight + .05) * lines)[..., None]
    alpha = person[..., 3:] / 255
    picture = ground * (1 - alpha) + person[..., :3] / 255 * alpha
    return (np.clip(picture, 0, 1) * 255 + .5).astype(np.uint8)


if __name__ == '__main__':
    folder, *names = sys.argv[sys.argv.index('--') + 1:]
    for name in names or PORTRAITS:
        build, colour = PORTRAITS[name]
        clear()
        build()
        person = photograph(256, around=-78, high=4, width=2.75)
        save(framed(person, colour, 1.0 if name == 'unknown' else .55), f'{folder}/{name}.png')
