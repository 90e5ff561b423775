"""Builds and photographs the components that a ship is made of, as small objects in one light.

    blender -b -P components.py -- assets/Sprites/Component [names...]

Colours tell what a thing does: green is energy, blue shields, orange kinetic, cyan light, red heat, yellow-green acid,
teal drones, purple what bends space. Needs Debian's blender, python3-numpy, python3-scipy and python3-pil.
"""
import math
import os
import sys
sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from studio import ball, box, clear, crystal, photograph, ring, save, tube


def around(count, radius, start=0):
    """Places on a circle, with their angles in degrees."""
    for index in range(count):
        angle = start + index * 360 / count
        yield radius * math.cos(math.radians(angle)), radius * math.sin(math.radians(angle)), angle


def barrel(x, y, z, radius, length, paint='dark', bore='dark', lip='steel'):
    """A barrel that begins at x and points to the right, open at its end."""
    tube(x + length / 2, y, z, radius, length, paint)
    ring(x + length, y, z, radius, radius * .30, lip)
    tube(x + length + .02, y, z, radius * .72, .03, bore, soft=0)


def mount(paint='steel', accent=None, width=.68, depth=.66, height=.56):
    """The body that most weapons grow out of; it ends where x is 0."""
    box(-width / 2, 0, -height / 2 - .02, width + .22, depth + .18, .13, 'dark')
    box(-width / 2, 0, 0, width, depth, height, paint, soft=.08)
    if accent:
        box(-width / 2 - .03, 0, height / 2 + .03, width * .6, depth * .5, .10, accent, soft=.03)
        box(-width / 2, -depth / 2 - .02, -.04, width * .6, .06, height * .4, accent, soft=.02)


def reactor(radius, height, rods):
    tube(0, 0, -height / 2, radius * 1.15, .18, 'dark', 'z')
    tube(0, 0, height / 2, radius * 1.15, .18, 'steel', 'z')
    tube(0, 0, 0, radius * .70, height, 'glow green', 'z')
    for x, y, angle in around(rods, radius * .98):
        tube(x, y, 0, .085, height, 'steel', 'z')
    tube(0, 0, height / 2 + .14, radius * .55, .14, 'green', 'z')
    ring(0, 0, 0, radius * 1.02, .07, 'steel', 'z')


def reactor_large():
    ball(0, 0, 0, .60, 'glow green')
    for turn in ((0, 90, 0), (90, 0, 0), (0, 0, 0)):
        ring(0, 0, 0, .82, .11, 'steel', turn=turn)
    tube(0, 0, -.95, .72, .28, 'dark', 'z', .50)
    tube(0, 0, .92, .34, .22, 'green', 'z', .24)
    for x, y, angle in around(4, .90, 45):
        box(x, y, -.65, .22, .22, .55, 'steel', (0, 0, angle))


def cell(x, y, height=1.2, colour='green'):
    tube(x, y, 0, .30, height, f'glow {colour}', 'z')
    for z in (-height / 2, 0, height / 2):
        tube(x, y, z, .35, .20, 'steel', 'z')
    tube(x, y, height / 2 + .15, .14, .14, 'brass', 'z')


def engine(size, nozzles, paint='steel'):
    """The flame points to the lower right, where the camera sees into the nozzle."""
    box(-.55, 0, 0, .8, .62 * nozzles + .3, .85 * size, paint, soft=.12)
    for index in range(nozzles):
        y = (index - (nozzles - 1) / 2) * .68
        tube(.05, y, 0, .26 * size, .6, 'dark', end=.40 * size)
        ring(.36, y, 0, .38 * size, .05, 'steel')
        tube(.37, y, 0, .34 * size, .04, 'glow cyan', soft=0)
        tube(.72, y, 0, .20 * size, .70, 'glow blue', end=.01, soft=0)
    box(-.6, 0, .44 * size, .45, .62 * nozzles, .10, 'blue')


def armor(rows, paint, accent, thick=.16):
    for index in range(rows):
        z = index * (thick + .05)
        box(0, 0, z, 1.7 - index * .10, 1.7 - index * .10, thick, paint if index % 2 == 0 else 'dark', soft=.07)
    top = (rows - 1) * (thick + .05) + thick / 2
    box(0, 0, top + .02, .9, .9, .07, accent, soft=.03)
    for dx in (-.60, .60):
        for dy in (-.60, .60):
            tube(dx, dy, top + .02, .09, .08, 'steel', 'z')


def armor_organic():
    for index, (x, y, z, r) in enumerate(((0, 0, 0, .85), (.55, -.5, -.10, .62), (-.6, .45, -.1, .62), (.5, .55, -.15, .6), (-.55, -.55, -.12, .6))):
        ball(x, y, z, r, 'flesh', (1, 1, .45))
        tube(x, y, z + r * .40, r * .30, .12, 'bone', 'z', r * .12)
    ball(.30, -.95, .02, .15, 'glow acid')
    ball(-.1, -.98, .02, .11, 'glow acid')


def coating(glow, paint):
    """A drum of paint for hulls, with the tint that it leaves."""
    tube(0, 0, 0, .62, 1.1, 'steel', 'z')
    tube(0, 0, 0, .65, .50, paint, 'z')
    for z in (-.55, .55):
        ring(0, 0, z, .62, .07, 'dark', 'z')
    tube(0, 0, .58, .50, .06, f'glow {glow}', 'z', soft=0)
    tube(.22, -.62, .0, .15, .12, f'glow {glow}', 'y')


def shield_generator():
    tube(0, 0, -.62, .85, .25, 'dark', 'z', .70)
    tube(0, 0, -.38, .55, .35, 'steel', 'z', .35)
    ball(0, 0, .28, .46, 'glow blue')
    for x, y, angle in around(3, .74, 30):
        box(x, y, -.1, .16, .22, 1.1, 'steel', (0, 0, angle))
        ball(x, y, .50, .13, 'blue')
    ring(0, 0, .28, .72, .05, 'blue', 'z')


def shield_capacitor():
    for x, y in ((-.45, -.4), (.45, -.4), (0, .42)):
        cell(x, y, 1.0, 'blue')
    box(0, 0, -.62, 1.7, 1.5, .16, 'dark')


def frontal_shield():
    box(-.45, 0, 0, .7, .7, .6, 'steel', soft=.08)
    box(-.45, 0, .33, .4, .4, .10, 'blue')
    for angle in range(-50, 51, 20):
        a = math.radians(angle)
        box(-.35 + 1.05 * math.cos(a), 1.05 * math.sin(a), 0, .10, .33, 1.1, 'glass blue', (0, 0, angle), .02)
        box(-.35 + 1.05 * math.cos(a), 1.05 * math.sin(a), -.58, .16, .38, .08, 'glow cyan', (0, 0, angle), .02)


def energy_shield():
    tube(0, 0, -.75, .80, .2, 'dark', 'z', .66)
    tube(0, 0, -.52, .40, .3, 'steel', 'z', .22)
    ball(0, 0, .12, .26, 'glow cyan')
    ball(0, 0, .12, .78, 'glass blue')
    ring(0, 0, .12, .80, .04, 'steel', turn=(20, 30, 0))


def repair_bot():
    ball(0, 0, .05, .55, 'yellow', (1, 1, .8))
    ball(.30, -.36, .18, .17, 'glow cyan')
    tube(0, 0, -.40, .35, .22, 'dark', 'z', .42)
    for x, y, angle in around(4, .75, 0):
        box(x, y, .02, .60, .13, .13, 'steel', (0, 25, angle))
        tube(x * 1.35, y * 1.35, -.28, .09, .38, 'dark', 'z', .02)
    box(0, 0, .47, .14, .42, .07, 'white')
    box(0, 0, .47, .42, .14, .07, 'white')


def small_drone(x, y, z, size=1, eye='cyan', paint='teal'):
    ball(x, y, z, .26 * size, paint, (1.25, 1, .65))
    for side in (-1, 1):
        box(x - .08 * size, y + side * .34 * size, z, .46 * size, .20 * size, .07 * size, 'steel', (0, 0, side * -22), .02)
    ball(x + .26 * size, y, z + .03 * size, .09 * size, f'glow {eye}')


def drone_bay(gates):
    depth = .85 * gates
    box(-.15, 0, 0, 1.2, depth + .2, .95, 'steel', soft=.08)
    for index in range(gates):
        y = (index - (gates - 1) / 2) * .85
        box(.46, y, -.02, .06, .64, .62, 'glow cyan', soft=0)
        box(.50, y, .34, .12, .72, .10, 'teal')
        small_drone(.95, y, -.05, 1.05)
    box(-.15, 0, .50, .7, depth * .7, .10, 'teal')


def drone_factory():
    box(-.1, 0, -.35, 1.8, 1.3, .35, 'steel', soft=.08)
    box(-.1, 0, -.15, 1.5, .62, .08, 'dark')
    small_drone(.35, 0, .02, 1.2)
    small_drone(-.45, 0, .02, 1.2, 'orange', 'dark')
    for x in (-.75, .0, .75):
        box(x, .55, .25, .14, .14, .9, 'yellow')
        box(x, .28, .66, .14, .60, .13, 'yellow')
        tube(x, .02, .52, .06, .25, 'glow orange', 'z', .10)


def drone_control():
    tube(0, 0, -.55, .70, .22, 'dark', 'z', .55)
    tube(0, 0, -.15, .12, .7, 'steel', 'z')
    for turn, radius in ((35, .55), (35, .32)):
        ring(0, 0, .32, radius, .05, 'steel', turn=(turn, 20, 0))
    ball(0, 0, .32, .20, 'glow cyan')
    for x, y, angle in around(3, .85, 20):
        small_drone(x, y, .45, .62)


def targeting_unit():
    box(-.35, 0, -.05, .8, .75, .65, 'steel', soft=.08)
    tube(.25, 0, .0, .36, .5, 'dark')
    ring(.50, 0, 0, .34, .06, 'orange')
    ball(.42, 0, 0, .27, 'glass cyan', (.6, 1, 1))
    tube(.40, 0, 0, .13, .16, 'glow red')
    box(-.35, 0, .32, .5, .16, .14, 'orange')
    tube(-.62, .26, .62, .025, .7, 'steel', 'z')


def combat_computer():
    box(0, 0, 0, 1.3, 1.3, .20, 'dark')
    box(0, 0, .14, .78, .78, .14, 'steel', soft=.03)
    box(0, 0, .23, .46, .46, .05, 'glow cyan', soft=.02)
    for side in range(-2, 3):
        for turn in (0, 90, 180, 270):
            a = math.radians(turn)
            x, y = .80, side * .23
            box(x * math.cos(a) - y * math.sin(a), x * math.sin(a) + y * math.cos(a), -.02, .28, .09, .08, 'gold', (0, 0, turn), .01)


def cannon():
    mount('steel', 'orange')
    barrel(0, 0, .05, .21, .95)
    tube(.12, 0, .05, .29, .32, 'steel')


def gatling():
    mount('steel', 'orange')
    for y, z, angle in around(6, .19):
        barrel(0, y, z + .04, .075, 1.0)
    for x in (.25, .85):
        tube(x, 0, .04, .30, .09, 'steel')


def shotgun():
    mount('steel', 'orange', depth=1.0)
    for side in (-1, 0, 1):
        barrel(0, side * .30, .05, .15, .55)
    box(.10, 0, .05, .22, 1.05, .42, 'dark')


def rail_gun():
    mount('steel', 'orange')
    for side in (-1, 1):
        box(.55, side * .17, .05, 1.25, .12, .32, 'steel', soft=.03)
    box(.50, 0, .05, 1.1, .12, .10, 'glow cyan', soft=0)
    for x in (.15, .50, .85):
        box(x, 0, .05, .10, .58, .46, 'dark', soft=.02)


def pulse_laser():
    mount('white', 'blue')
    for side in (-1, 1):
        barrel(0, side * .19, .04, .11, .85, 'steel', 'glow cyan')
        for x in (.25, .45):
            ring(x, side * .19, .04, .13, .04, 'glow cyan')


def beam_laser():
    mount('white', 'blue')
    tube(.40, 0, .04, .17, .9, 'glass cyan')
    tube(.40, 0, .04, .07, .9, 'glow cyan')
    for x in (.05, .42, .80):
        tube(x, 0, .04, .27, .10, 'steel')
    tube(.88, 0, .04, .15, .06, 'glow white', soft=0)


def plasma_gun():
    mount('steel', 'purple')
    tube(.15, 0, .05, .30, .35, 'dark', end=.38)
    ball(.52, 0, .05, .30, 'glow pink')
    for y, z, angle in around(3, .38, 30):
        box(.50, y, z + .05, .55, .11, .11, 'steel', (angle, 0, 0))


def flame_thrower():
    mount('steel', 'red')
    tube(-.34, .05, .46, .18, .75, 'red')
    tube(.25, 0, .04, .16, .5, 'dark', end=.24)
    ring(.50, 0, .04, .23, .05, 'steel')
    ball(.66, 0, .04, .24, 'glow orange', (1.5, 1, 1))
    ball(.95, 0, .06, .13, 'glow yellow', (1.7, 1, 1))


def missile(x, y, z, size=1, paint='white', nose='red'):
    tube(x, y, z, .13 * size, .75 * size, paint)
    tube(x + .50 * size, y, z, .13 * size, .28 * size, nose, end=.02)
    for turn in (0, 90):
        box(x - .30 * size, y, z, .22 * size, .46 * size, .04, nose, (turn, 0, 0), .01)


def rocket_launcher():
    box(-.25, 0, 0, 1.1, 1.0, .85, 'steel', soft=.08)
    for y in (-.24, .24):
        for z in (-.20, .20):
            ring(.31, y, z, .17, .04, 'dark')
            tube(.36, y, z, .14, .30, 'red', end=.03)
    box(-.25, 0, .45, .6, .5, .09, 'orange')


def homing_missile():
    missile(.1, 0, .05, 1.6)
    ball(1.05, 0, .05, .08, 'glow cyan')
    ring(-.05, 0, .05, .22, .035, 'orange')
    tube(-.62, 0, .05, .15, .14, 'dark')
    ball(-.75, 0, .05, .12, 'glow orange', (1.8, 1, 1))


def torpedo_tube():
    tube(-.25, 0, 0, .50, 1.2, 'steel')
    for x in (-.75, -.2, .34):
        ring(x, 0, 0, .50, .07, 'dark')
    tube(.38, 0, 0, .36, .3, 'yellow')
    ball(.53, 0, 0, .36, 'yellow', (.9, 1, 1))
    tube(.86, 0, 0, .10, .04, 'glow red')
    box(-.25, 0, -.55, .9, .5, .22, 'dark')


def swarm_launcher():
    box(-.3, 0, 0, .9, 1.05, 1.05, 'steel', soft=.08)
    for y in (-.32, 0, .32):
        for z in (-.32, 0, .32):
            tube(.22, y, z, .12, .22, 'orange', end=.03)
            ring(.16, y, z, .12, .025, 'dark')


def mine(x, y, z, size=1, paint='dark'):
    ball(x, y, z, .42 * size, paint)
    ring(x, y, z, .43 * size, .05 * size, 'yellow', 'z')
    for direction in ((1, 0, 0), (-1, 0, 0), (0, 1, 0), (0, -1, 0), (0, 0, 1), (0, 0, -1)):
        axis = 'xyz'[[abs(value) for value in direction].index(1)]
        tube(*(place + .50 * size * value for place, value in zip((x, y, z), direction)), .07 * size, .25 * size, 'steel', axis)
    ball(x + .25 * size, y - .30 * size, z + .22 * size, .10 * size, 'glow red')


def mine_layer():
    box(-.45, 0, -.1, .9, 1.1, .75, 'yellow', soft=.08)
    box(.02, 0, -.1, .06, .8, .52, 'dark')
    mine(.62, 0, -.05, .95)
    box(-.45, 0, .30, .6, .7, .08, 'dark')


def harpoon():
    mount('yellow', 'dark')
    tube(.35, 0, .05, .08, 1.0, 'steel')
    tube(1.0, 0, .05, .22, .42, 'steel', end=.01, sides=4)
    for side in (-1, 1):
        box(.74, side * .18, .05, .34, .07, .09, 'steel', (0, 0, side * 38), .01)
    ring(-.34, -.40, .0, .20, .07, 'rust', 'y')


def acid_gun():
    mount('flesh', None)
    ball(-.34, 0, .36, .38, 'glass acid')
    ball(-.34, 0, .34, .26, 'glow acid')
    tube(.25, 0, .02, .20, .6, 'flesh', end=.13)
    ring(.55, 0, .02, .14, .06, 'bone')
    ball(.80, 0, -.02, .12, 'glow acid', (1.4, 1, 1))


def energy_siphon():
    mount('steel', 'green')
    tube(.25, 0, .04, .12, .5, 'dark', end=.20)
    for y, z, angle in around(3, .30, 90):
        box(.55, y, z + .04, .60, .10, .12, 'blue', (angle, 0, 0))
    ball(.62, 0, .04, .17, 'glow green')
    for x in (-.55, -.34, -.13):
        ring(x, 0, 0, .44, .045, 'glow green')


def gravity_gun():
    mount('steel', 'purple')
    for x, radius in ((.15, .42), (.45, .33), (.72, .24)):
        ring(x, 0, .04, radius, .06, 'purple')
    tube(.40, 0, .04, .09, .8, 'dark')
    ball(.90, 0, .04, .15, 'glow purple')


def singularity():
    ball(0, 0, 0, .46, 'dark')
    ring(0, 0, 0, .74, .075, 'glow purple', turn=(18, 14, 0))
    ring(0, 0, 0, .54, .03, 'glow white', turn=(18, 14, 0))
    for x, y, angle in around(3, .95, 15):
        box(x, y, 0, .22, .34, .95, 'steel', (0, 0, angle), .06)
        box(x * .86, y * .86, 0, .06, .14, .5, 'glow purple', (0, 0, angle), .01)


def tesla():
    tube(0, 0, -.70, .62, .20, 'dark', 'z')
    tube(0, 0, -.15, .16, 1.0, 'steel', 'z')
    for index in range(6):
        ring(0, 0, -.5 + index * .14, .30 - index * .018, .055, 'brass', 'z')
    ring(0, 0, .50, .42, .15, 'steel', 'z')
    ball(0, 0, .62, .18, 'glow cyan')
    for x, y, angle in around(3, .66, -60):
        ball(x, y, .55, .06, 'glow white')
        tube(x * .86, y * .86, .55, .022, .30, 'glow cyan', turn=(0, 90, angle))


def wave_emitter():
    mount('white', 'blue')
    for x, radius in ((.10, .22), (.34, .38), (.60, .54)):
        ring(x, 0, .04, radius, .05, 'steel')
    tube(.30, 0, .04, .16, .62, 'dark', end=.46)
    ball(.42, 0, .04, .16, 'glow cyan')


def web_thrower():
    mount('steel', 'teal')
    tube(.20, 0, .04, .26, .4, 'dark', end=.34)
    for y, z, angle in around(6, .30):
        tube(.70, y * .9, z * .9 + .04, .022, .62, 'glow white')
    for x, radius in ((.62, .16), (.8, .32)):
        ring(x, 0, .04, radius, .022, 'glow white')


def circular_saw():
    tube(.30, 0, 0, .78, .08, 'steel', 'z')
    for x, y, angle in around(14, .82):
        box(.30 + x, y, 0, .24, .20, .07, 'steel', (0, 0, angle + 24), .01)
    tube(.30, 0, .06, .26, .14, 'orange', 'z')
    box(-.50, 0, .10, 1.3, .32, .22, 'dark')
    ball(.30, 0, .14, .10, 'glow red')


def emp_gun():
    mount('steel', 'blue')
    tube(.2, 0, .04, .15, .5, 'dark')
    for turn in (0, 60, 120):
        ring(.70, 0, .04, .32, .035, 'steel', turn=(0, turn, 30))
    ball(.70, 0, .04, .20, 'glow blue')


def limpet_thrower():
    mount('yellow', 'dark')
    for side in (-1, 1):
        box(.40, side * .34, -.05, .95, .10, .14, 'steel')
    tube(.55, 0, -.02, .42, .10, 'dark', 'z')
    tube(.55, 0, .17, .38, .30, 'orange', 'z', .14)
    ball(.55, 0, .36, .12, 'glow red')


def firework():
    mount('white', 'purple')
    for y, z, glow in ((-.42, -.05, 'pink'), (0, .30, 'yellow'), (.42, -.05, 'pink')):
        barrel(0, y * .55, z * .55, .15, .45, 'red', f'glow {glow}')
        ball(.95, y, z, .09, 'glow white')
        for dy, dz, angle in around(6, .20):
            ball(.95, y + dy, z + dz, .05, f'glow {glow}')


def creeper():
    ball(-.45, 0, 0, .52, 'flesh', (1.1, 1, .9))
    ball(-.45, -.2, .32, .22, 'glow acid')
    for index in range(22):
        y, z = .26 * math.cos(index * .62), .26 * math.sin(index * .62)
        ball(-.05 + index * .05, y, z, .14 - index * .003, 'bone' if index % 4 == 0 else 'flesh')
    ball(1.1, 0, 0, .20, 'glow acid')


def halo():
    tube(0, 0, -.55, .55, .22, 'dark', 'z', .42)
    tube(0, 0, -.2, .20, .55, 'brass', 'z', .12)
    ball(0, 0, .22, .28, 'glow yellow')
    ring(0, 0, .22, .85, .08, 'glow orange', 'z')
    for x, y, angle in around(6, .55):
        box(x, y, .20, .55, .09, .07, 'brass', (0, 0, angle), .02)


def heckler():
    mount('steel', 'teal')
    tube(.42, 0, .05, .14, .85, 'red', end=.52)
    ring(.85, 0, .05, .52, .05, 'white')
    tube(.86, 0, .05, .46, .03, 'dark', soft=0)
    ball(.90, 0, .05, .16, 'glow cyan')


def thunderhead():
    mount('white', 'purple')
    for y, z, angle in around(4, .44, 45):
        box(.42, y, z + .05, .85, .09, .09, 'steel', (angle, 0, 0))
        ball(.88, y, z + .05, .08, 'glow white')
    ball(.62, 0, .05, .22, 'glow purple')
    ball(.62, 0, .05, .38, 'glass blue')


def dragnet():
    box(-.5, 0, -.45, .9, 1.1, .14, 'dark')
    tube(-.5, 0, 0, .30, .8, 'brass', 'y')
    for side in (-1, 1):
        tube(-.5, side * .44, 0, .46, .09, 'blue', 'y')
    for x, radius in ((.05, .14), (.35, .32), (.65, .48), (.95, .58)):
        ring(x, 0, .05, radius, .025, 'glow cyan')
    for y, z, angle in around(6, .58):
        ball(.95, y, z + .05, .09, 'brass')


def jump_lead():
    cell(-.55, 0, .9)
    for side, paint in ((-1, 'red'), (1, 'blue')):
        tube(.05, side * .26, .05, .06, .7, paint)
        for jaw in (-1, 1):
            box(.62, side * .26, .05 + jaw * .10, .55, .18, .08, paint, (0, -jaw * 16, 0), .02)
        ball(.95, side * .26, .05, .10, 'glow green')


def tender_bay():
    box(-.45, 0, 0, .9, 1.3, .8, 'white', soft=.08)
    box(.02, 0, 0, .06, 1.0, .52, 'glow green', soft=0)
    cell(-.45, 0, .9)
    small_drone(.70, 0, -.05, 1.5, 'green', 'blue')


def afterburner():
    tube(-.35, 0, 0, .45, .8, 'steel', end=.36)
    box(-.35, 0, .42, .5, .22, .15, 'orange')
    tube(.15, 0, 0, .30, .3, 'dark', end=.42)
    ring(.30, 0, 0, .41, .05, 'steel')
    tube(.32, 0, 0, .37, .04, 'glow yellow', soft=0)
    tube(.72, 0, 0, .30, .80, 'glow orange', end=.02, soft=0)


def accelerator():
    for index, x in enumerate((-.7, -.2, .3)):
        ring(x, 0, 0, .55, .12, 'steel')
        ring(x + .10, 0, 0, .45, .05, 'glow cyan')
    box(-.2, 0, -.62, 1.3, .4, .16, 'dark')
    tube(.5, 0, 0, .20, .7, 'blue', end=.01)


def decoy_launcher():
    mount('steel', 'teal')
    barrel(0, 0, .02, .30, .35)
    ball(.72, 0, .04, .26, 'glass cyan')
    small_drone(.70, 0, .04, .62)


def ghost_projector():
    tube(0, 0, -.6, .72, .2, 'dark', 'z', .60)
    for z, radius in ((-.36, .48), (-.05, .38), (.22, .26)):
        ring(0, 0, z, radius, .04, 'glow white', 'z')
    tube(0, 0, .05, .50, 1.1, 'glass cyan', 'z', .14)
    ball(0, 0, .72, .15, 'glow white')


def gravity_generator():
    tube(0, 0, -.68, .78, .22, 'dark', 'z', .68)
    ball(0, 0, .12, .40, 'purple')
    for turn in ((0, 0, 0), (62, 20, 0), (-62, 20, 0)):
        ring(0, 0, .12, .66, .045, 'glow purple', turn=turn)
    tube(0, 0, -.42, .22, .35, 'steel', 'z')


def point_defense():
    tube(0, 0, -.50, .70, .25, 'dark', 'z', .60)
    ball(0, 0, -.05, .50, 'white')
    ring(0, 0, -.05, .51, .035, 'blue', 'z')
    for side in (-1, 1):
        tube(.55, side * .16 - .18, .12, .07, .75, 'dark', turn=(0, 78, -16))
        ball(.90, side * .16 - .28, .20, .075, 'glow cyan')


def detonator():
    box(0, 0, -.15, 1.2, 1.0, .7, 'yellow', soft=.07)
    for x in (-.38, .0, .38):
        box(x, -.51, -.15, .16, .04, .7, 'dark', (0, 30, 0), 0)
    tube(0, 0, .26, .36, .14, 'dark', 'z')
    tube(0, 0, .42, .26, .24, 'glow red', 'z')


def stealth_field(strong=False):
    colour = 'purple' if strong else 'blue'
    tube(0, 0, -.55, .75, .22, 'dark', 'z', .62)
    crystal(0, 0, .10, .34, 1.2, f'glass {colour}')
    tube(0, 0, .0, .10, .9, f'glow {colour}', 'z')
    for x, y, angle in around(6 if strong else 3, .62, 30):
        box(x, y, -.1, .10, .20, .95, 'dark', (0, -16, angle))
        box(x * 1.05, y * 1.05, .40, .07, .12, .10, f'glow {colour}', (0, 0, angle), .01)


def teleporter():
    for z in (-.62, .62):
        tube(0, 0, z, .72, .20, 'steel', 'z')
        ring(0, 0, z * .80, .52, .05, 'glow purple', 'z')
    for x, y, angle in around(3, .66, 30):
        box(x, y, 0, .12, .18, 1.2, 'dark', (0, 0, angle))
    crystal(0, 0, -.02, .22, .72, 'glow purple')


def warp_drive():
    ring(0, 0, 0, .78, .15, 'steel')
    ring(.06, 0, 0, .62, .05, 'glow cyan')
    tube(0, 0, 0, .58, .03, 'glass blue', soft=0)
    for y, z, angle in around(4, .82, 45):
        box(0, y, z, .50, .26, .26, 'blue', (angle, 0, 0))
    ball(0, 0, 0, .20, 'glow white')


def brake():
    box(0, 0, 0, .6, .9, .55, 'steel', soft=.08)
    for side in (-1, 1):
        tube(.42, side * .28, .0, .14, .30, 'dark', end=.24)
        tube(.59, side * .28, .0, .20, .03, 'glow orange', soft=0)
        box(-.1, side * .72, 0, .80, .38, .09, 'red', (0, 0, side * 28))
    box(0, 0, .30, .4, .5, .08, 'red')


def fortification():
    for x, y, angle in around(5, .62, 18):
        box(x, y, 0, .20, .76, 1.0, 'steel', (0, 0, angle), .05)
        box(x * 1.20, y * 1.20, .12, .06, .40, .30, 'yellow', (0, 0, angle), .02)
    tube(0, 0, .2, .45, .5, 'dark', 'z')
    ball(0, 0, .48, .26, 'glow yellow')


def toxic_waste():
    tube(0, 0, 0, .58, 1.25, 'yellow', 'z')
    for z in (-.6, -.2, .2, .6):
        ring(0, 0, z, .58, .055, 'dark', 'z')
    ball(.18, -.2, .64, .30, 'glow acid', (1, 1, .35))
    ball(.42, -.50, .15, .13, 'glow acid', (1, 1, 2.2))
    ball(.45, -.52, -.32, .09, 'glow acid')


def worm_tail():
    for index in range(6):
        t = index / 5
        x, y, radius = -.9 + 1.7 * t, .45 * math.sin(t * 5), .42 - .30 * t
        ball(x, y, 0, radius, 'flesh' if index % 2 == 0 else 'bone')
        tube(x, y, radius * .95, radius * .22, radius * .7, 'bone', 'z', .01)
    tube(1.05, -.42, 0, .09, .4, 'bone', turn=(0, 90, 10), end=.01)


def cloning_center():
    for side in (-1, 1):
        x = side * .48
        tube(x, 0, 0, .36, 1.0, 'glass green', 'z')
        ball(x, 0, -.02, .16, 'glow green', (1, 1, 1.7))
        for z in (-.58, .58):
            tube(x, 0, z, .42, .20, 'steel', 'z')
    box(0, 0, -.62, .5, .3, .16, 'dark')
    box(0, 0, .62, .5, .2, .12, 'teal')


def time_machine():
    tube(0, 0, 0, .74, .18, 'brass', 'y')
    ring(0, -.05, 0, .74, .08, 'steel', 'y')
    tube(0, -.11, 0, .62, .03, 'dark', 'y', soft=0)
    for x, z, angle in around(12, .50):
        box(x, -.14, z, .10, .04, .04, 'glow yellow', (0, -angle, 0), 0)
    box(0, -.17, .17, .06, .04, .40, 'glow cyan', soft=0)
    box(.12, -.17, .05, .30, .04, .06, 'glow cyan', (0, -20, 0), 0)


def jammer():
    tube(0, 0, -.65, .60, .22, 'dark', 'z', .48)
    tube(0, 0, -.05, .07, 1.1, 'steel', 'z')
    for z, radius in ((-.25, .52), (.05, .40), (.33, .27)):
        ring(0, 0, z, radius, .06, 'orange' if radius == .40 else 'steel', 'z')
        for x, y, angle in around(3, radius / 2):
            box(x, y, z, radius, .05, .05, 'dark', (0, 0, angle), .01)
    ball(0, 0, .58, .13, 'glow red')


def camouflage(inside):
    inside()
    for side in (-1, 1):                                      # across the view, whatever points where inside
        for z in (-1, 1):
            box(side * .86 * .766, side * .86 * .643, z * .80, .32, .10, .10, 'glow purple', (0, 0, 40), .02)
            box(side * .98 * .766, side * .98 * .643, z * .66, .10, .10, .36, 'glow purple', (0, 0, 40), .02)


def retribution():
    ball(0, 0, 0, .42, 'glow red')
    for x, y, angle in around(8, .58):
        tube(x, y, 0, .17, .60, 'steel', turn=(0, 90, angle), end=.01, sides=4)
    for side in (-1, 1):
        tube(0, 0, side * .52, .20, .50, 'steel', 'z', .01 if side > 0 else None, sides=4)
    ring(0, 0, 0, .46, .07, 'dark', 'z')


def satellite_gun():
    tube(0, 0, -.35, .50, .22, 'dark', 'z')
    box(0, 0, 0, .7, .62, .50, 'white', soft=.07)
    for side in (-1, 1):
        box(-.05, side * .78, 0, .60, .65, .05, 'blue', soft=.01)
        box(-.05, side * .78, 0, .05, .68, .08, 'steel', soft=.01)
    barrel(.35, 0, .05, .11, .6)


def satellite_core():
    tube(0, 0, 0, .40, .85, 'gold', 'z', sides=8)
    ring(0, 0, .42, .36, .05, 'steel', 'z')
    tube(0, 0, .62, .10, .3, 'steel', 'z', .42)
    ball(0, 0, .80, .10, 'glow cyan')
    for side in (-1, 1):
        box(side * .85, 0, 0, .75, .50, .05, 'blue', (0, 0, 0), .01)
        for x in (.62, .85, 1.08):
            box(side * x, 0, .01, .03, .50, .07, 'steel', soft=0)


def ram():
    box(-.5, 0, 0, .5, 1.2, .7, 'rust', soft=.06)
    for y, size in ((0, 1.25), (-.42, .8), (.42, .8)):
        tube(-.25 + size / 2, y, 0, .26, size, 'steel', end=.01, sides=6)
    box(-.72, 0, .37, .2, .9, .08, 'yellow')


def cargo_module():
    box(0, 0, 0, 1.5, .95, .9, 'orange', soft=.05)
    for x in (-.55, -.28, 0, .28, .55):
        box(x, 0, 0, .08, 1.0, .94, 'steel', soft=.02)
    for x in (-.74, .74):
        box(x, 0, 0, .08, 1.02, .98, 'dark', soft=.02)


def scanner():
    tube(0, 0, -.60, .50, .25, 'dark', 'z', .40)
    tube(0, 0, -.25, .09, .5, 'steel', 'z')
    tube(.0, 0, .18, .10, .30, 'white', turn=(40, 25, 0), end=.72)
    tube(.22, -.34, .52, .035, .55, 'steel', turn=(40, 25, 0))
    ball(.32, -.50, .72, .10, 'glow cyan')


COMPONENTS = {
    'reactor_small': lambda: reactor(.50, .80, 4), 'reactor_medium': lambda: reactor(.68, 1.25, 8), 'reactor_large': reactor_large,
    'fuel_cell': lambda: cell(0, 0), 'fuel_cell_large': lambda: [cell(x, y, 1.3) for x, y in ((-.4, -.4), (.4, -.4), (-.4, .4), (.4, .4))],
    'engine_small': lambda: engine(1, 1), 'engine_medium': lambda: engine(1, 2), 'engine_large': lambda: engine(1.15, 3),
    'armor_plate': lambda: armor(1, 'steel', 'yellow', .24), 'armor_heavy': lambda: armor(5, 'steel', 'red', .20), 'armor_organic': armor_organic,
    'shield_generator': shield_generator, 'shield_capacitor': shield_capacitor, 'energy_shield': energy_shield,
    'frontal_shield': frontal_shield,
    'coating_heat': lambda: coating('red', 'red'), 'coating_kinetic': lambda: coating('yellow', 'yellow'),
    'coating_energy': lambda: coating('cyan', 'blue'),
    'repair_bot': repair_bot, 'drone_bay': lambda: drone_bay(1), 'drone_bay_large': lambda: drone_bay(2), 'drone_factory': drone_factory,
    'drone_control': drone_control, 'targeting_unit': targeting_unit, 'combat_computer': combat_computer,
    'cannon': cannon, 'gatling': gatling, 'shotgun': shotgun, 'rail_gun': rail_gun, 'pulse_laser': pulse_laser, 'beam_laser': beam_laser,
    'plasma_gun': plasma_gun, 'flame_thrower': flame_thrower, 'rocket_launcher': rocket_launcher, 'homing_missile': homing_missile,
    'torpedo_tube': torpedo_tube, 'swarm_launcher': swarm_launcher, 'mine_layer': mine_layer, 'harpoon': harpoon, 'acid_gun': acid_gun,
    'energy_siphon': energy_siphon, 'gravity_gun': gravity_gun, 'singularity': singularity, 'tesla': tesla, 'wave_emitter': wave_emitter,
    'web_thrower': web_thrower, 'circular_saw': circular_saw, 'emp_gun': emp_gun,
    'limpet_thrower': limpet_thrower, 'firework': firework, 'creeper': creeper, 'halo': halo, 'heckler': heckler,
    'thunderhead': thunderhead, 'dragnet': dragnet, 'jump_lead': jump_lead, 'tender_bay': tender_bay,
    'afterburner': afterburner, 'accelerator': accelerator, 'decoy_launcher': decoy_launcher, 'ghost_projector': ghost_projector,
    'gravity_generator': gravity_generator, 'point_defense': point_defense, 'detonator': detonator, 'stealth_field': stealth_field,
    'super_stealth': lambda: stealth_field(True), 'teleporter': teleporter, 'warp_drive': warp_drive, 'brake': brake,
    'fortification': fortification, 'toxic_waste': toxic_waste, 'worm_tail': worm_tail, 'cloning_center': cloning_center,
    'time_machine': time_machine, 'jammer': jammer, 'drone_camouflage': lambda: camouflage(lambda: small_drone(0, 0, 0, 1.7)),
    'missile_camouflage': lambda: camouflage(lambda: missile(-.05, 0, 0, 1.25)), 'retribution': retribution,
    'satellite_gun': satellite_gun, 'satellite_core': satellite_core, 'ram': ram, 'cargo_module': cargo_module, 'scanner': scanner,
}

# The smaller one of a kind fills less of its picture.
FILL = {'reactor_small': .70, 'reactor_medium': .84, 'engine_small': .72, 'engine_medium': .84, 'fuel_cell': .86, 'drone_bay': .84}

if __name__ == '__main__':
    folder, *names = sys.argv[sys.argv.index('--') + 1:]
    for name in names or COMPONENTS:
        clear()
        COMPONENTS[name]()
        save(photograph(128, around=-50, fill=FILL.get(name, .95)), f'{folder}/{name}.png')
