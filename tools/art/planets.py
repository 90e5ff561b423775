#!/usr/bin/python3
"""Draws planets as full discs without a night, the shade and the air that the game lays over them, and the ground that
passes below a ship when it flies over a planet.

    planets.py assets/Textures/Planets [names...]

Needs python3-numpy, python3-scipy and python3-pil.
"""
import pathlib
import sys
import numpy as np
from PIL import Image
from noise import Solid, clouds, displaced, enlarged, step

SIZE = 384


def mix(low, high, amount):
    return np.asarray(low) * (1 - amount[..., None]) + np.asarray(high) * amount[..., None]


def ramp(value, *stops):
    """A colour for each value between 0 and 1: (place, colour), (place, colour), ..."""
    places = [place for place, _ in stops]
    return np.dstack([np.interp(value, places, [colour[c] for _, colour in stops]) for c in range(3)])


def relief(height, strength):
    """Slopes that face the upper left are lighter."""
    down, right = np.gradient(height)
    return np.clip(1 + (right + down) * -strength * len(height) / 384, .45, 1.7)


def gas(seed, colours, storms=2, bands=7):
    def surface(x, y, z):
        noise, random = Solid(seed), np.random.RandomState(seed)
        bend = noise.clouds(x * 2.2, y * 5, z * 2.2, 5) * .05 + noise.clouds(x * 6, y * 16, z * 6, 4) * .018
        row = y + bend
        for _ in range(storms):
            sx, sy, r = random.uniform(-.45, .45), random.uniform(-.55, .55), random.uniform(.10, .20)
            near = np.exp(-(((x - sx) / (r * 1.7)) ** 2 + ((y - sy) / r) ** 2))
            row = row + near * .16
        value = .5 + .36 * np.sin(row * bands + seed) + .20 * np.sin(row * bands * 2.7 + 1) + .12 * noise.clouds(x * 3, row * 26, z * 3, 4)
        colour = ramp(np.clip(value, 0, 1), *[(index / (len(colours) - 1), c) for index, c in enumerate(colours)])
        return colour * (1 + .08 * noise.clouds(x * 8, row * 50, z * 8, 3))[..., None]
    return surface


def rocky(seed, low, high, holes=70, cracks=None, ice=0.):
    def surface(x, y, z):
        noise, random = Solid(seed), np.random.RandomState(seed)
        height = noise.clouds(x * 2, y * 2, z * 2, 7, .46)
        tone = step(-.9, .9, height)
        for _ in range(holes):
            spot = random.normal(size=3)
            spot[2] = abs(spot[2])
            spot /= np.linalg.norm(spot)
            r = .035 + .16 * random.uniform() ** 4
            away = np.sqrt(np.clip((x - spot[0]) ** 2 + (y - spot[1]) ** 2 + (z - spot[2]) ** 2, 0, None)) / r
            height = height - .30 * r * 6 * step(1, .55, away) + .16 * r * 6 * np.exp(-((away - 1.06) / .16) ** 2)
        colour = mix(low, high, tone) * relief(height, 6.5)[..., None]
        if ice:
            cap = step(ice, ice + .12, np.abs(y) + height * .10)
            colour = mix(colour, [.80, .88, .94], cap)
        if cracks:
            glow = step(.50, .80, noise.ridges(x * 1.9, y * 1.9, z * 1.9, 5, .55)) * step(-.35, .45, noise.clouds(x * 1.4, y * 1.4, z * 1.4 + 9, 3))
            colour = colour * (1 - glow * .7)[..., None] + glow[..., None] ** 1.2 * np.array(cracks) * 1.5
        return colour
    return surface


def living(seed, deep, shore, plants, hills, sea=.05, weather=.9):
    def surface(x, y, z):
        noise, air = Solid(seed), Solid(seed + 50)
        land = noise.clouds(x * 1.6, y * 1.6, z * 1.6, 8, .55)
        colour = mix(deep, shore, step(sea - .45, sea, land))
        ground = mix(plants, hills, step(sea, sea + .50, land)) * relief(land, 2.6)[..., None]
        colour = mix(colour, ground, step(sea, sea + .025, land))
        colour = mix(colour, [.88, .93, .97], step(.80, .90, np.abs(y) + land * .08))
        curl = air.clouds(x * 2.4, y * 2.4, z * 2.4, 4) * .5
        cover = step(.05, .85, air.clouds(x * 2 + curl, y * 5 + curl, z * 2, 7, .58)) * weather
        return mix(colour, [.92, .95, .97], cover)
    return surface


def infected(x, y, z):
    """Grown over, with veins that pulse."""
    noise = Solid(31)
    flesh = noise.clouds(x * 2.4, y * 2.4, z * 2.4, 6, .55)
    colour = mix([.10, .15, .06], [.42, .46, .20], step(-.8, .8, flesh)) * relief(flesh, 6)[..., None]
    veins = step(.60, .85, noise.ridges(x * 2.2, y * 2.2, z * 2.2, 4, .5))
    colour = mix(colour, [.46, .10, .16], veins * .8)
    sores = step(.62, .95, noise(x * 6, y * 6, z * 6))
    return mix(colour, [.85, 1.0, .30], sores * .9)


def places(size=SIZE):
    """Right and up from the middle of a picture, each from -1 to 1."""
    y, x = np.mgrid[0:size, 0:size]
    return (x + .5) / size * 2 - 1, 1 - (y + .5) / size * 2


def disc(surface, size=SIZE, sun=None):
    """Darker towards the edge only, as the game draws the night itself; or lit by a sun, with its air."""
    x, y = places(size)
    away = np.hypot(x, y) * 1.012
    z = np.sqrt(np.clip(1 - away ** 2, 0, 1))
    tilt = .35
    colour = surface(*(part.astype(np.float32) for part in (x * np.cos(tilt) - y * np.sin(tilt), x * np.sin(tilt) + y * np.cos(tilt), z)))
    if sun is None:
        colour = colour * (.42 + .66 * z ** .7)[..., None]
    else:
        facing = (x * sun[0] + y * sun[1] + z * sun[2]) / np.linalg.norm(sun)
        day = step(-.12, .65, facing) * np.clip(facing + .3, 0, 1.15)
        rim = (1 - z) ** 2.8 * np.clip(day * 1.4, 0, 1)
        colour = colour * (day + .015)[..., None] * (1 - rim * .5)[..., None] + rim[..., None] * np.array([.30, .62, .92])
    cover = np.clip((1 - away) * size / 2 + .5, 0, 1)
    return np.dstack([np.clip(colour, 0, 1) ** .85, cover])


def shade():
    """Black over the side that turns away from the sun at the left."""
    x, y = places()
    away = np.hypot(x, y) * 1.012
    z = np.sqrt(np.clip(1 - away ** 2, 0, 1))
    dark = step(.42, -.30, -x * .93 + z * .34) * .94
    return np.dstack([np.zeros((SIZE, SIZE, 3)), dark * np.clip((1 - away) * SIZE / 2 + .5, 0, 1)])


def air():
    """White to be tinted: the thin bright edge of the day side at the left, and its glow outside. The planet's own edge
    lies at 80 percent of the picture."""
    x, y = places()
    away = np.hypot(x, y) / .80
    day = np.clip(-x / np.maximum(away * .8, 1e-3) * .75 + .35, 0, 1)
    inside, outside = np.clip(away, 0, 1) ** 16 * .75, np.exp(-np.clip(away - 1, 0, 9) * 22) * .65
    return np.dstack([np.ones((SIZE, SIZE, 3)), np.where(away < 1, inside, outside) * day * step(1.25, 1.12, away)])


def sun():
    """White-hot with dark grains, to be tinted by its class."""
    x, y = places()
    away = np.hypot(x, y) / .62
    z = np.sqrt(np.clip(1 - away ** 2, 0, 1))
    noise = Solid(6)
    grain = noise.clouds(x * 6, y * 6, z * 4, 4, .6) * .10 + noise.ridges(x * 3, y * 3, z * 2, 4) * .22
    body = np.clip((.70 + .34 * z + grain - .1), 0, 1)
    angle = np.arctan2(y, x)
    fire = noise.clouds(np.cos(angle) * 3, np.sin(angle) * 3, away * 1.6, 5, .6)
    crown = np.exp(-np.clip(away - 1, 0, 9) / (.16 + .07 * fire)) * step(1.6, 1.2, away)
    cover = np.clip((1 - away) * SIZE * .31 + .5, 0, 1)
    value = body * cover + (1 - cover)
    return np.dstack([value, value * (.97 - .05 * (1 - z) * cover), value * (.92 - .12 * (1 - z) * cover), np.maximum(cover, crown * .85)])


def belt():
    """A handful of rocks where a planet never was."""
    folder = pathlib.Path(sys.argv[1]).parent / 'Asteroids'
    random, page = np.random.RandomState(5), Image.new('RGBA', (SIZE, SIZE), (0, 0, 0, 0))
    for index in range(34):
        across = index / 33 * 2 - 1
        size = int(SIZE * random.uniform(.05, .10) * (1.9 if index % 8 == 3 else 1))
        stone = Image.open(folder / f'asteroid_{random.randint(1, 7)}.png').resize((size, size), Image.LANCZOS)
        page.alpha_composite(stone.rotate(random.randint(0, 50)), (
            int(SIZE * (.5 + .40 * across) - size / 2), int(SIZE * (.5 - .24 * across + random.normal() * .065) - size / 2)))
    return np.asarray(page) / 255


# ---- The ground below a ship. It repeats at the edges, is bright and nearly grey, and takes its colour from the planet.

def ground(seed, kind):
    random, size = np.random.RandomState(seed), 512
    bend = [enlarged(clouds(random, size, size, 2.3)) * 32 for _ in range(2)]
    grain = clouds(np.random.RandomState(seed), 2 * size, 2 * size, 1.75, size / 2)
    height = displaced(enlarged(clouds(random, size, size, 1.75)) + .012 * grain, *bend)
    if kind == 'barren':
        y, x = np.mgrid[0:2 * size, 0:2 * size] / 2
        for _ in range(60):
            r, cx, cy = 6 + 40 * random.uniform() ** 4, random.uniform(0, size), random.uniform(0, size)
            away = np.hypot((x - cx + size / 2) % size - size / 2, (y - cy + size / 2) % size - size / 2) / r
            height = height - r / 26 * step(1, .5, away) + r / 55 * np.exp(-((away - 1.05) / .15) ** 2)
    down, right = (np.roll(height, -1, axis) - np.roll(height, 1, axis) for axis in (0, 1))
    lit = np.clip(.60 - (down + right) * (3 if kind == 'barren' else 2.2), .1, 1.2)
    tone = .72 + .28 * step(-1.6, 1.6, height)
    colour = np.dstack([lit * tone] * 3) * [1.0, .97, .93]
    if kind == 'infected':
        veins = np.exp(-(displaced(enlarged(clouds(random, size, size, 1.9, 3)), *bend) / .12) ** 2)
        colour = mix(colour * [.86, 1, .72], [.72, .20, .30], veins * .65)
        pools = step(1.3, 2.6, displaced(enlarged(clouds(random, size, size, 2.4, 4)), *bend))
        colour = mix(colour, [.70, .95, .30], pools * .9)
    return np.clip(colour, 0, 1)


def countryside(seed):
    """Lakes, beaches, meadows and woods, seen from low above."""
    random, size = np.random.RandomState(seed), 1024
    bend = [clouds(random, size, size, 2.0, 3) * 14 for _ in range(2)]
    height = displaced(clouds(random, size, size, 2.0, 2), *bend)
    land = step(-.74, -.68, height)
    colour = ramp(np.clip(height / 6 + .5, 0, 1), (0, [.04, .18, .36]), (.28, [.08, .34, .52]), (.37, [.26, .62, .64]),
                  (.385, [.74, .70, .50]), (.41, [.42, .58, .26]), (.62, [.32, .50, .22]), (.76, [.50, .50, .32]), (.9, [.62, .60, .54]))
    woods = step(0, .3, clouds(random, size, size, 1.7, 4)) * step(-.5, -.3, height) * step(1.6, 1.1, height)
    crowns = clouds(random, size, size, 1.6, 90)
    colour = mix(colour, [.14, .36, .16], woods * (.7 + .25 * step(-1, 1, crowns)))
    surface = height * land * .9 + crowns * (.004 + .008 * land + .07 * woods) + woods * .08
    down, right = (np.roll(surface, -1, axis) - np.roll(surface, 1, axis) for axis in (0, 1))
    return colour * np.clip(1 + (down + right) * 1.3, .55, 1.4)[..., None]


def sky(seed, strength, stretch=3.2):
    """Layers of a gas planet: the surface is solid, what drifts above it is seen through."""
    random, size = np.random.RandomState(seed), 512
    bend = [clouds(random, size, size, 2.5) * 26 for _ in range(2)]
    rows = clouds(random, size, size, 2.2)
    flow = displaced(rows, bend[0] * stretch * .4, bend[1] * stretch)
    fine = displaced(clouds(random, size, size, 1.7, 3), bend[1] * .6, bend[0] * 2.4)
    value = step(-2, 2, flow + fine * .35)
    if strength == 1:
        return np.dstack([.45 + .55 * value] * 3) * np.array([1, .98, .95])
    return np.dstack([np.ones((size, size, 3)), step(.45, 1, value) * strength])


LIVING = ([.01, .05, .11], [.03, .17, .24], [.08, .15, .12], [.30, .29, .24])
UPPER_LEFT = (-.62, .58, .42)

PICTURES = {
    'near_terran': lambda: disc(living(11, *LIVING), 1024, UPPER_LEFT),
    'near_gas': lambda: disc(gas(8, ([.24, .30, .36], [.42, .48, .52], [.66, .68, .66], [.84, .84, .80]), 2, 7), 1024, UPPER_LEFT),
    'near_barren': lambda: disc(rocky(5, [.22, .21, .21], [.58, .56, .53], 130), 1024, UPPER_LEFT),
    'sun': sun,
    'gas_1': lambda: disc(gas(3, ([.30, .20, .16], [.62, .42, .27], [.86, .74, .56], [.95, .90, .80]))),
    'gas_2': lambda: disc(gas(8, ([.08, .16, .34], [.16, .36, .60], [.42, .66, .80], [.84, .93, .96]), 1, 5)),
    'gas_3': lambda: disc(gas(12, ([.22, .10, .28], [.48, .26, .50], [.78, .56, .68], [.96, .86, .84]), 3, 9)),
    'gas_4': lambda: disc(gas(17, ([.07, .22, .20], [.17, .46, .40], [.55, .74, .56], [.92, .94, .76]), 2, 6)),
    'barren_1': lambda: disc(rocky(5, [.26, .25, .25], [.62, .60, .57])),
    'barren_2': lambda: disc(rocky(9, [.32, .17, .11], [.76, .47, .30], 30, ice=.86)),
    'barren_3': lambda: disc(rocky(14, [.05, .045, .05], [.22, .19, .19], 20, cracks=[1, .34, .05])),
    'barren_4': lambda: disc(rocky(22, [.38, .52, .62], [.84, .92, .97], 12, ice=.70)),
    'terran_1': lambda: disc(living(11, [.02, .08, .20], [.06, .30, .40], [.12, .26, .11], [.50, .44, .30])),
    'terran_2': lambda: disc(living(27, [.02, .10, .17], [.10, .38, .36], [.30, .20, .30], [.62, .44, .48], -.10)),
    'terran_3': lambda: disc(living(41, [.01, .10, .24], [.04, .32, .46], [.14, .30, .16], [.48, .50, .36], .42, .95)),
    'infected': lambda: disc(infected), 'asteroid_belt': belt, 'shade': shade, 'air': air,
    'ground_barren': lambda: ground(3, 'barren'), 'ground_infected': lambda: ground(7, 'infected'),
    'ground_living': lambda: countryside(4),
    'ground_gas': lambda: sky(5, 1), 'ground_gas_detail': lambda: sky(9, .55), 'ground_clouds': lambda: sky(13, .85, 1.2),
}

if __name__ == '__main__':
    folder = pathlib.Path(sys.argv[1])
    folder.mkdir(parents=True, exist_ok=True)
    for name in sys.argv[2:] or PICTURES:
        Image.fromarray((np.clip(PICTURES[name](), 0, 1) * 255 + .5).astype(np.uint8)).save(folder / f'{name}.png', optimize=True)
