"""Builds and photographs the goods that are traded, found and fought over.

    blender -b -P goods.py -- assets/Textures/Artifacts [names...]
"""
import math
import os
import sys
sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from studio import ball, box, clear, crystal, photograph, ring, rock, save, tube
from components import around, toxic_waste


def scraps():
    box(-.2, .1, -.2, 1.1, .9, .10, 'rust', (12, -18, 30), .02)
    box(.35, -.2, 0, .8, .22, .22, 'steel', (20, 30, -35), .03)
    tube(-.35, -.35, .10, .15, .9, 'dark', turn=(0, 70, 40))
    ring(.25, .30, .28, .28, .08, 'steel', turn=(40, 30, 0))
    for x, y, angle in around(8, .36):
        box(.25 + x * .9, .30 + y * .75, .28 - y * .5, .12, .12, .12, 'steel', (40, 30, angle), .01)


def polymers():
    for y, z, paint in ((-.44, -.3, 'teal'), (.44, -.3, 'white'), (0, .42, 'orange')):
        tube(0, y, z, .42, 1.1, paint)
        tube(.56, y, z, .16, .03, 'dark', soft=0)
        ring(.56, y, z, .34, .025, paint)


def minerals():
    rock(-.1, .1, -.1, .72, 'stone', 3)
    rock(.6, -.45, -.35, .36, 'stone', 5)
    for x, y, z, turn in ((.15, -.35, .38, (20, 20, 0)), (-.25, -.10, .55, (-5, -12, 0)), (.40, .15, .35, (-10, 40, 0))):
        crystal(x, y, z, .17, .85, 'gem cyan', turn)


def gems():
    for x, y, z, size, colour in ((-.38, .1, .05, .56, 'pink'), (.46, -.10, -.05, .44, 'cyan'), (.02, -.72, -.14, .32, 'yellow')):
        tube(x, y, z - size * .45, .02, size * .9, f'gem {colour}', 'z', size, soft=.0, sides=8)
        tube(x, y, z + size * .18, size, size * .36, f'gem {colour}', 'z', size * .52, soft=.0, sides=8)


def bars(paint, second):
    for x, y, z in ((0, -.50, -.3), (0, 0, -.3), (0, .50, -.3), (0, -.25, 0), (0, .25, 0), (0, 0, .3)):
        box(x, y, z, 1.3, .40, .25, second if (y, z) == (0, -.3) else paint, soft=.06)


def artifact():
    ball(0, 0, 0, .38, 'glow purple')
    for turn in ((0, 0, 0), (90, 0, 0), (0, 90, 0)):
        ring(0, 0, 0, .68, .13, 'gold', turn=turn)
    for x, y, angle in around(4, .80, 45):
        tube(x, y, 0, .12, .3, 'dark', turn=(0, 90, angle), end=.02, sides=4)


def medicine():
    box(0, 0, 0, 1.3, .75, 1.0, 'white', soft=.09)
    box(0, -.40, 0, .58, .05, .20, 'green', soft=.01)
    box(0, -.41, 0, .20, .05, .58, 'green', soft=.01)
    tube(0, 0, .58, .07, .6, 'dark')
    for x in (-.3, .3):
        box(x, 0, .52, .08, .1, .14, 'dark', soft=.01)


def data_core():
    box(0, 0, 0, .95, .95, .95, 'dark', soft=.10)
    for x in (-.46, .46):
        for y in (-.46, .46):
            box(x, y, 0, .16, .16, 1.1, 'steel', soft=.03)
    for z in (-.26, -.09, .08, .25):
        box(0, -.48, z, .55 - abs(z) * .6, .04, .06, 'glow cyan', soft=0)
        box(.48, 0, z, .04, .55 - abs(z) * .6, .06, 'glow cyan', soft=0)
    tube(0, 0, .49, .22, .05, 'glow cyan', 'z', soft=0)


def seeds():
    for x, y, z, turn in ((-.38, .15, 0, (30, 20, 0)), (.40, .10, -.05, (-20, 40, 0)), (.02, -.45, -.12, (60, 0, 30))):
        ball(x, y, z, .33, 'flesh', (1, 1, 1.55), turn)
        ball(x, y - .24, z + .1, .12, 'glow acid', (.8, 1, 1.9), turn)


def gate_shard():
    for index in range(5):
        angle = 35 + index * 22
        a = math.radians(angle)
        x, z = 1.1 * math.cos(a), 1.1 * math.sin(a) - .8
        box(x, 0, z, .34, .46, .40, 'steel' if index != 2 else 'dark', (0, 90 - angle, 0), .05)
        box(x, -.24, z, .22, .04, .10, 'glow pink', (0, 90 - angle, 0), .01)
    rock(-.95, 0, -.28, .20, 'stone', 2, detail=3)


def black_box():
    box(0, 0, 0, 1.3, .8, .7, 'orange', soft=.08)
    for x in (-.42, .42):
        box(x, 0, 0, .14, .86, .76, 'dark', soft=.02)
    tube(.1, -.42, .05, .15, .06, 'glow red', 'y')
    tube(-.1, .1, .55, .03, .5, 'steel', 'z')


def star_map():
    tube(0, 0, -.45, .62, .2, 'dark', 'z', .50)
    ring(0, 0, -.34, .42, .03, 'glow cyan', 'z')
    ball(0, 0, .20, .55, 'glass cyan')
    for x, y, z in ((.1, -.2, .3), (-.25, .1, .05), (.2, .2, .42), (-.1, -.25, .5), (.3, -.1, .02)):
        ball(x, y, z, .05, 'glow white')


def parcel():
    box(0, 0, -.10, 1.16, 1.16, .86, 'red', soft=.03)
    box(0, 0, .42, 1.30, 1.30, .24, 'red', soft=.03)
    for turn in (0, 90):
        box(0, 0, -.10, .24, 1.19, .88, 'gold', (0, 0, turn), .01)
        box(0, 0, .42, .26, 1.33, .26, 'gold', (0, 0, turn), .01)
    for side in (-1, 1):
        ring(side * .24, side * .17, .76, .24, .085, 'gold', turn=(90, 0, 35))
    ball(0, 0, .62, .15, 'gold')


def video():
    box(0, 0, 0, 1.5, .16, 1.0, 'dark', soft=.06)
    box(0, -.08, 0, 1.34, .03, .84, 'blue', soft=0)
    tube(.03, -.12, 0, .26, .05, 'white', turn=(90, 90, 0), sides=3, soft=.01)
    box(0, 0, -.58, .16, .12, .2, 'steel', soft=.02)
    box(0, 0, -.70, .70, .42, .07, 'steel', soft=.03)


GOODS = {'toxic_waste': toxic_waste, 'scraps': scraps, 'polymers': polymers, 'minerals': minerals, 'gems': gems,
         'alloys': lambda: bars('steel', 'blue'), 'precious_metals': lambda: bars('gold', 'gold'), 'artifact': artifact,
         'medicine': medicine, 'data_core': data_core, 'seeds': seeds, 'gate_shard': gate_shard, 'black_box': black_box,
         'star_map': star_map}
OFFERS = {'xmasbox': parcel, 'video': video}   # for Textures/GUI/InAppPurchases

if __name__ == '__main__':
    folder, *names = sys.argv[sys.argv.index('--') + 1:]
    for name in names or GOODS:
        clear()
        {**GOODS, **OFFERS}[name]()
        save(photograph(256 if name in OFFERS else 128, around=-55), f'{folder}/{name}.png')
