"""Builds and photographs what hangs in space and lies on planets, from straight above and lit from the upper left.

    blender -b -P space_objects.py -- assets/Textures [names...]

Needs the same as components.py.
"""
import math
import os
import random
import sys
sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from studio import ball, box, clear, crystal, photograph, ring, rock, save, tube
from components import around, mine, missile


def asteroid(seed, paint, size):
    rock(0, 0, 0, 1, paint, seed, .42, size, 6)
    rng = random.Random(seed)
    for _ in range(rng.randint(2, 3)):                       # nothing out here is round: shoulders that grew together
        angle, radius = rng.uniform(0, 6.28), rng.uniform(.36, .55)
        rock(math.cos(angle) * .60 * size[0], math.sin(angle) * .60 * size[1], .1, radius, paint, seed + 3, .42, detail=5)


def windows(count, radius, z, colour='yellow', size=.035, start=0):
    for x, y, angle in around(count, radius, start):
        box(x, y, z, size * 1.8, size, .03, f'glow {colour}', (0, 0, angle + 90), 0)


def hub(radius, paint='steel', accent='blue', light='yellow'):
    tube(0, 0, 0, radius, .4, paint, 'z')
    tube(0, 0, .25, radius * .72, .16, 'dark', 'z')
    tube(0, 0, .36, radius * .48, .14, accent, 'z')
    ball(0, 0, .42, radius * .20, f'glow {light}')
    windows(12, radius * .86, .21, light)


def station():
    hub(.34)
    ring(0, 0, 0, .82, .09, 'steel', 'z')
    windows(28, .82, .09)
    for x, y, angle in around(4, .55, 45):
        box(x, y, 0, .50, .11, .12, 'steel', (0, 0, angle), .02)
    for x, y, angle in around(4, .82, 45):
        box(x, y, .05, .26, .30, .22, 'white', (0, 0, angle))
        box(x, y, .18, .14, .16, .05, 'blue', (0, 0, angle), .01)


def starbase():
    hub(.40, 'steel', 'white', 'cyan')
    for x, y, angle in around(6, .66, 0):
        box(x, y, 0, .50, .30, .26, 'steel', (0, 0, angle))
        box(x, y, .15, .36, .12, .06, 'dark', (0, 0, angle), .01)
        tube(x * 1.38, y * 1.38, .0, .14, .34, 'white', 'z')
        ball(x * 1.38, y * 1.38, .20, .06, 'glow cyan')
    for x, y, angle in around(6, .70, 30):
        box(x, y, -.05, .80, .09, .08, 'dark', (0, 0, angle + 90), .01)
    windows(6, .52, .17, 'yellow', .06, 30)


def ruins():
    for x, y, angle in list(around(9, .74, 12))[:7]:
        box(x, y, random.Random(angle).uniform(-.1, .1), .30, .42, .24, 'rust' if angle % 3 else 'dark',
            (random.Random(angle).uniform(-20, 20), random.Random(angle).uniform(-20, 20), angle), .03)
    tube(.08, -.05, 0, .30, .3, 'rust', 'z')
    tube(.08, -.05, .16, .20, .1, 'dark', 'z')
    ball(.08, -.05, .2, .05, 'glow red')
    box(-.32, .22, 0, .66, .09, .10, 'steel', (0, 0, 140), .01)
    for seed, (x, y) in enumerate(((.55, .62), (.82, .45), (.70, .80), (.30, .36))):
        rock(x, y, 0, .07 + .02 * seed % .05, 'rust', seed, detail=3)


def black_market():
    rock(0, 0, -.25, .72, 'stone', 21, .35, (1, .86, .6))
    for x, y, size, turn in ((-.25, .20, .40, 20), (.28, .05, .34, -12), (-.05, -.32, .30, 40)):
        box(x, y, .22, size, size * .7, .26, 'rust', (0, 0, turn))
        box(x, y, .37, size * .5, size * .12, .04, 'glow purple', (0, 0, turn), 0)
    box(.66, -.25, .05, .60, .12, .10, 'dark', (0, 0, -20), .02)
    box(-.68, .30, .05, .50, .12, .10, 'dark', (0, 0, 160), .02)
    ball(.94, -.35, .1, .05, 'glow red')
    ball(-.90, .38, .1, .05, 'glow red')


def arena():
    ring(0, 0, 0, .78, .13, 'steel', 'z')
    ring(0, 0, .10, .62, .03, 'glow orange', 'z')
    for x, y, angle in around(8, .86, 22.5):
        box(x, y, .04, .20, .34, .24, 'red', (0, 0, angle))
        ball(x, y, .20, .035, 'glow yellow')
    for x, y, angle in around(2, .20):
        box(x, y, .0, .5, .07, .05, 'dark', (0, 0, 45), .01)
    tube(0, 0, -.05, .60, .02, 'glass orange', 'z', soft=0)


def military():
    box(0, 0, 0, 1.3, .42, .30, 'steel')
    box(0, 0, 0, .42, 1.3, .26, 'steel')
    tube(0, 0, .16, .34, .2, 'dark', 'z', sides=8)
    tube(0, 0, .30, .20, .14, 'red', 'z', sides=8)
    for x, y, angle in around(4, .72):
        tube(x, y, .14, .17, .14, 'white', 'z')
        for side in (-.05, .05):
            a = math.radians(angle)
            tube(x * 1.22 - side * math.sin(a), y * 1.22 + side * math.cos(a), .20, .028, .34, 'dark', turn=(0, 90, angle))
    windows(8, .46, .16, 'red', .05, 22.5)


def survival():
    for x, y, angle in around(3, .50, 90):
        ball(x, y, 0, .32, 'dark')
        ring(x, y, .10, .28, .04, 'yellow', 'z')
        ball(x, y, .24, .13, 'glow red')
    tube(0, 0, 0, .24, .3, 'steel', 'z')
    for x, y, angle in around(3, .80, 30):
        tube(x, y, 0, .08, .5, 'steel', turn=(0, 90, angle), end=.01)


def challenge():
    tube(0, 0, 0, .55, .25, 'steel', 'z', sides=6)
    tube(0, 0, .16, .40, .1, 'blue', 'z', sides=6)
    crystal(0, 0, .34, .17, .5, 'gem yellow')
    for x, y, angle in around(6, .76, 30):
        box(x, y, 0, .42, .08, .08, 'dark', (0, 0, angle), .01)
        ball(x * 1.26, y * 1.26, 0, .08, 'glow yellow')


def christmas():
    for radius, z, paint in ((.92, 0, 'green'), (.66, .25, 'green'), (.40, .5, 'green')):
        for x, y, angle in around(8, radius * .5, 22.5 if radius == .66 else 0):
            tube(x, y, z, .20 * radius + .06, radius, paint, turn=(0, 90, angle), end=.02, sides=6)
        for index, (x, y, angle) in enumerate(around(8, radius * .88, 22.5 if radius == .66 else 0)):
            ball(x, y, z + .06, .06, 'glow ' + ('red', 'yellow', 'cyan', 'pink')[index % 4])
    tube(0, 0, .75, .16, .16, 'glow yellow', 'z', .02, sides=5)


def gate(working=True):
    ring(0, 0, 0, .80, .10, 'steel', 'z')
    for x, y, angle in around(12, .82):
        box(x, y, .02, .26, .20, .26, 'dark' if angle % 60 else 'white', (0, 0, angle), .03)
        box(x * .87, y * .87, .12, .05, .10, .05, 'glow pink' if working else 'dark', (0, 0, angle), 0)


def beacon():
    tube(0, 0, 0, .30, .3, 'white', 'z', sides=8)
    ball(0, 0, .24, .17, 'glow cyan')
    for x, y, angle in around(4, .60, 45):
        box(x, y, 0, .56, .30, .04, 'blue', (0, 0, angle), .01)
        box(x, y, 0, .70, .04, .08, 'steel', (0, 0, angle), .01)


def hive():
    for index, (x, y, z, r) in enumerate(((0, 0, 0, .48), (.46, .22, -.1, .34), (-.42, .30, -.1, .36), (-.30, -.42, -.1, .34), (.34, -.40, -.1, .32), (.02, .62, -.15, .24))):
        rock(x, y, z, r, 'flesh', index, .18, detail=5)
        ball(x + .04, y - .04, z + r * .80, r * .34, 'glow acid' if index % 2 == 0 else 'wine')
    for x, y, angle in around(9, .80, 10):
        tube(x, y, -.1, .07, .42, 'bone', turn=(0, 90, angle + 15), end=.01)


def container():
    box(0, 0, 0, 1.5, .9, .7, 'yellow')
    for x in (-.55, -.18, .18, .55):
        box(x, 0, .02, .09, .94, .72, 'dark', soft=.02)
    box(0, 0, .37, .22, .30, .04, 'glow cyan', soft=0)


def crate():
    box(0, 0, 0, 1.1, 1.1, 1, 'steel', soft=.08)
    for x in (-.44, .44):
        box(x, 0, .04, .16, 1.14, 1, 'teal', soft=.03)
    box(0, 0, .50, .34, .34, .06, 'dark', soft=.02)
    box(0, 0, .54, .20, .20, .04, 'glow cyan', soft=0)


def heap(seed, count, radius, paint='sand', low=.10, high=.24):
    rng = random.Random(seed)
    for index in range(count):
        angle, away = index * 6.283 / count + rng.uniform(-.15, .15), radius * rng.uniform(.88, 1.08)
        rock(away * math.cos(angle), away * math.sin(angle), 0, rng.uniform(low, high), paint, seed * 31 + index, .35, (1, 1, .6), 3)


def torpedo():
    tube(-.1, 0, 0, .22, 1.3, 'yellow')
    ball(.55, 0, 0, .22, 'dark', (1.5, 1, 1))
    for x in (-.45, .2):
        ring(x, 0, 0, .22, .035, 'dark')
    for turn in (45, 135):
        box(-.68, 0, 0, .30, .72, .04, 'dark', (turn, 0, 0), .01)
    tube(-.78, 0, 0, .15, .06, 'glow cyan', soft=0)


def rocket():
    missile(0, 0, 0, 1.5)
    tube(-.60, 0, 0, .15, .05, 'glow orange', soft=0)


def homing_missile():
    tube(0, 0, 0, .10, 1.0, 'dark')
    tube(.62, 0, 0, .10, .26, 'orange', end=.02)
    for x, width in ((-.38, .55), (.25, .34)):
        for turn in (0, 90):
            box(x, 0, 0, .20, width, .04, 'orange', (turn, 0, 0), .01)
    tube(-.52, 0, 0, .09, .04, 'glow yellow', soft=0)


def harpoon():
    tube(-.15, 0, 0, .05, 1.3, 'steel')
    tube(.70, 0, 0, .20, .50, 'steel', end=.01, sides=4)
    for side in (-1, 1):
        box(.42, side * .17, 0, .40, .07, .09, 'steel', (0, 0, side * 36), .01)
    ring(-.80, 0, 0, .08, .035, 'yellow', 'z')


def saw():
    tube(0, 0, 0, .78, .08, 'steel', 'z')
    for x, y, angle in around(14, .82):
        box(x, y, 0, .26, .20, .07, 'steel', (0, 0, angle + 24), .01)
    for x, y, angle in around(5, .46):
        tube(x, y, .05, .12, .02, 'dark', 'z', soft=0)
    tube(0, 0, .06, .22, .14, 'orange', 'z')


OBJECTS = {
    'Bullets/rocket': (rocket, 96), 'Bullets/missile': (homing_missile, 96), 'Bullets/torpedo': (torpedo, 96),
    'Bullets/mine': (lambda: mine(0, 0, 0), 96), 'Bullets/harpoon': (harpoon, 96), 'Bullets/saw': (saw, 96),
    **{f'Asteroids/asteroid_{number + 1}': (lambda number=number, paint=paint, size=size: asteroid(number * 5 + 2, paint, size), 256)
       for number, (paint, size) in enumerate((('stone', (1, .82, .9)), ('stone', (.92, 1, .9)), ('rust', (1, .74, .8)),
                                               ('stone', (1, .66, .8)), ('sand', (.88, .95, .9)), ('rust', (.9, 1, .9))))},
    'Stations/station': (station, 256), 'Stations/starbase': (starbase, 256), 'Stations/ruins': (ruins, 256),
    'Stations/black_market': (black_market, 256), 'Stations/arena': (arena, 256), 'Stations/military': (military, 256),
    'Stations/survival': (survival, 256), 'Stations/challenge': (challenge, 256), 'Stations/christmas': (christmas, 256),
    'Stations/gate': (gate, 256), 'Stations/beacon': (beacon, 256), 'Stations/hive': (hive, 256),
    'Stations/container': (container, 192), 'Stations/box': (crate, 192),
    'Stations/rock': (lambda: (heap(3, 7, .55, 'stone', .25, .5), rock(0, 0, .1, .6, 'stone', 8, .4)), 256),
}

if __name__ == '__main__':
    folder, *names = sys.argv[sys.argv.index('--') + 1:]
    for name, (build, size) in OBJECTS.items():
        if not names or name.split('/')[1] in names:
            clear()
            build()
            save(photograph(size, above=True), f'{folder}/{name}.png')
