#!/usr/bin/python3
"""Draws the main menu's backdrop: calm space, a nebula, and a living world at the lower right.

    menu_backdrop.py out.jpg

Every screen from 4:3 to 20:9 is cut from the middle of the picture. Needs python3-numpy, python3-scipy, python3-pil.
"""
import sys
import numpy as np
from PIL import Image
from noise import Solid, step
from space import nebula, stars

WIDTH, HEIGHT = 2560, 1920
RADIUS, CENTRE = 1010, (2290, 2010)
SUN = np.array([-.70, -.62, .20]) / np.linalg.norm([-.70, -.62, .20])


def world(x, y, z):
    """Colours of the ground and how much of it lies below clouds, for points of a ball."""
    noise = Solid(11)
    bend = noise.clouds(x * 1.6, y * 1.6, z * 1.6, 4) * .20
    land = noise.clouds(x * 1.5 + bend, y * 1.5 - bend, z * 1.5, 8, .56)
    height = step(.06, .60, land)[..., None]
    ground = np.array([.075, .150, .120]) * (1 - height) + np.array([.30, .29, .235]) * height
    shallow = step(-.30, .05, land)[..., None]
    sea = np.array([.012, .060, .120]) * (1 - shallow) + np.array([.030, .170, .215]) * shallow
    coast = step(.035, .060, land)[..., None]

    air = Solid(4)
    curl = air.clouds(x * 2.2, y * 2.2, z * 2.2, 5) * .55
    streaks = air.clouds(x * 2.0 + curl, y * 5.2 + curl * 1.6, z * 2.0 - curl, 8, .60)
    cover = step(.02, .95, streaks) * .95
    return sea * (1 - coast) + ground * coast, coast[..., 0], cover, land


def planet(picture):
    down, right = np.mgrid[0:HEIGHT, 0:WIDTH].astype(np.float32)
    x, y = (right - CENTRE[0]) / RADIUS, (down - CENTRE[1]) / RADIUS
    distance = np.hypot(x, y)
    inside = distance < 1.002
    px, py = x[inside], y[inside]
    towards = np.sqrt(np.clip(1 - px * px - py * py, 0, 1))

    # The axis leans, so that the weather runs along the edge of the world.
    lean = np.radians(-34)
    gx, gy = px * np.cos(lean) - py * np.sin(lean), px * np.sin(lean) + py * np.cos(lean)
    ground, dry, cover, land = world(gx, gy, towards)

    facing = px * SUN[0] + py * SUN[1] + towards * SUN[2]
    day = step(-.12, .60, facing) * np.clip(facing + .30, 0, 1.2)
    colour = ground * (1.7 * day)[..., None]
    mirror = np.clip(2 * facing * towards - SUN[2], 0, 1) ** 26 * (1 - dry)
    colour += mirror[..., None] * np.array([.50, .62, .66]) * .5
    white = np.array([.74, .82, .86]) * (.9 * day + .012)[..., None]
    colour = colour * (1 - cover)[..., None] + white * cover[..., None]

    # People live here: lights along the coasts where it is night.
    night = 1 - step(-.10, .12, facing)
    town = Solid(8).clouds(gx * 34, gy * 34, towards * 34, 3, .7)
    lights = step(.38, .95, town) * dry * (1 - step(.06, .34, land)) * night * (1 - cover * .8)
    colour += lights[..., None] * np.array([1.0, .62, .28]) * .8

    # Air: thin over the middle, thick and blue towards the edge.
    air = (1 - towards) ** 2.6 * np.clip(day * 1.5 + .03, 0, 1)
    colour = colour * (1 - .55 * air)[..., None] + air[..., None] * np.array([.20, .52, .86]) * 1.05

    cover = np.clip((1 - distance) * RADIUS / 1.4 + .5, 0, 1)
    edge = np.clip(x * SUN[0] + y * SUN[1] + .18, 0, 1) ** 1.4
    beyond = np.clip(distance - 1, 0, 9)
    halo = (np.exp(-beyond * 60) * .75 + np.exp(-beyond * 13) * .22) * edge
    picture += halo[..., None] * np.array([.16, .45, .80]) * (1 - cover)[..., None]
    full = np.zeros_like(picture)
    full[inside] = colour
    return picture * (1 - cover)[..., None] + full * cover[..., None]


random = np.random.RandomState(21)
sky = np.full((HEIGHT, WIDTH, 3), [.0060, .0105, .0240], np.float32)
cloud, dust = nebula(random, HEIGHT, WIDTH, [(.060, .300, .520), (.330, .130, .400)], centre=(.55, .30), reach=.62)
sky += cloud
sky += stars(random, HEIGHT, WIDTH, dust)
sky = planet(sky)
sky /= 1 + sky * .22
picture = Image.fromarray((np.clip(sky, 0, 1) ** .88 * 255).astype(np.uint8))
# No larger than it need be: it is the first thing that the game loads.
picture.resize((1920, 1440), Image.LANCZOS).save(sys.argv[1], quality=93, subsampling=0, optimize=True)
