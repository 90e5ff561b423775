#!/usr/bin/python3
"""Draws the pictures of ships out of their records: assets/Sprites/Ship/NAME.png and ShipIcon/NAME.png.

    hull.py                     every ship of assets/Database/Ships
    hull.py tyne_lancer ...     these

The hull grows out of the record's cells, so that the cells of the ship editor lie on the picture; engines glow where the
record places them, weapon mounts stand on the weapon cells. Each faction builds in its own way: see `FACTIONS`.
"""
import json
import sys
import zlib
from dataclasses import dataclass
from multiprocessing import Pool
from pathlib import Path

import numpy as np
from PIL import Image, ImageFilter
from scipy.ndimage import binary_erosion, distance_transform_edt, label as groups

from relief import Relief, rgb, smooth

ASSETS = Path(__file__).resolve().parents[2] / 'assets'


@dataclass
class Faction:
    build: callable
    metal: str          # most of the hull
    second: str         # decks, frames, what lies deeper
    paint: str          # the faction's colour
    light: str          # windows, panes and pores
    weapon: str         # what its mounts hold where they take everything: a slot letter
    barrel: str = '565c66'
    bed: str = None     # where guns lie; otherwise dark
    smooth: bool = False    # grown or cast rather than built


class Ship:
    """What the record says, in cells; y counts from the long axis outwards."""

    def __init__(self, record, name):
        self.record, self.name = record, name
        layout = record['Layout']
        self.side = n = int(np.ceil(len(layout) ** .5))
        self.cells = np.array(list(layout.ljust(n * n, '0'))).reshape(n, n)
        self.fine = fine = 2 if n < 8 else 1                               # a drone's parts are smaller than a cell
        self.cells = np.kron(self.cells.astype(int), np.ones((fine, fine), int)).astype(str)
        self.side = n = n * fine
        self.all = self.cells != '0'
        self.inner = np.isin(self.cells, ['2', '3', '4']) & binary_erosion(np.pad(self.all, 1), np.ones((3, 3)))[1:-1, 1:-1]
        self.size = record.get('SizeClass', 0)
        self.drone = record.get('ShipType') == 1
        self.base = record.get('ShipType') == 2
        self.seed = zlib.crc32(name.encode())
        self.engine_color = rgb(record.get('EngineColor', '#9fe0ff')[1:])
        place = lambda p: ((p['x'] + 1) / 2 * n, p['y'] / 2 * n)
        self.engines = [(*place(e['Position']), e['Size'] * n) for e in record.get('Engines', []) if e['Position']['y'] > -1e-3]
        marks, count = groups(self.cells == '4')
        self.mounts = []
        for barrel in record.get('Barrels', []):
            x, y = place(barrel['Position'])
            if y < -1e-3:
                continue
            mark = marks[min(n - 1, int(n / 2 - y)), min(n - 1, int(x))]
            rows, columns = np.where(marks == mark) if mark else (np.array([n / 2 - y - .5]), np.array([x - .5]))
            # A long group ends in a point: its bed takes the columns that are whole, its middle gun goes on to the end.
            whole = [c for c in np.unique(columns) if (columns == c).sum() == np.ptp(rows) + 1] or [columns.min()]
            self.mounts.append((barrel, x, y, min(whole), max(whole) + 1, n / 2 - rows.max() - 1, n / 2 - rows.min(), columns.max() + 1))
        # How far the front edge is swept back, and where the nose and the tail lie on the axis.
        fronts = [np.flatnonzero(row).max() for row in self.all[:n // 2 + 1] if row.any()]
        self.sweep = float(np.clip((fronts[-1] - fronts[0]) / max(1, len(fronts) - 1), 0, 1.3))
        middle = np.flatnonzero(self.all[n // 2])
        self.tail, self.nose = (middle.min(), middle.max() + 1) if len(middle) else (0, n)
        self.span = np.flatnonzero(self.all.any(1)).size / 2

    def free(self, x0, x1, y=0.):
        """Whether these cells carry neither engines nor weapons."""
        row = self.cells[min(self.side - 1, int(self.side / 2 - y))]
        return all(row[int(c)] in '123' for c in np.arange(x0 + .01, x1, .5) if 0 <= c < self.side) and x0 >= 0 and x1 <= self.side


# Parts that all ships share

def engines(r, ship, f):
    metal = rgb(f.second) * .55
    for x, y, wide in ship.engines:
        back, radius = x - .5, wide / 2
        length = 1.0 + .22 * radius
        r.add(r.box(back + .42, back + length + .45, y - radius * 1.12, y + radius * 1.12, .16), .34, .16, rgb(f.second) * .8, .5)
        # The bell: wider towards its mouth, with rings.
        flare = radius * (.80 + .20 * smooth(back + .9 - r.x, 0, .8))
        across = np.abs(r.y - y) / flare
        bell = np.maximum((across - 1) * flare, np.maximum(back + .04 - r.x, r.x - back - length))
        round_ = np.sqrt(np.clip(1 - across ** 2, 0, 1))
        inside = r.cover(bell)
        r.height = np.where(inside > .5, np.maximum(r.height, .30) * .35 + round_ * (.30 + .35 * radius), r.height)
        r.tint(inside, metal, .75)
        r.groove(r.x - back - .34, .05, .05, .5, inside)
        r.groove(r.x - back - length * .78, .05, .05, .5, inside)
        r.opacity = np.maximum(r.opacity, inside)
        # Fire: white in the middle of the mouth, the engine's colour around it.
        heat = np.clip(1 - (r.x - back - .02) / (length * .85), 0, 1) ** 1.25 * inside * np.clip(1.2 - across, 0, 1) ** .5
        core = np.clip(1 - (r.x - back) / (length * .42), 0, 1) * inside * np.clip(1 - across * 1.35, 0, 1) ** .7
        r.glow += heat[..., None] * ship.engine_color ** 1.5 * 1.35 + core[..., None] * np.array([.5, .55, .6])
        near = np.clip(1 - np.hypot((r.x - back - .3) * .8, (r.y - y) * .9) / (radius + .9), 0, 1) ** 2
        r.glow += near[..., None] * ship.engine_color * .22


def mounts(r, ship, f):
    steel, soft = rgb(f.barrel), f.smooth
    for barrel, x, y, x0, x1, y0, y1, end in ship.mounts:
        wide, high = x1 - x0, y1 - y0
        if barrel.get('Image'):
            radius = max(.62, min(wide, high) * .46) if min(wide, high) > 1 else .55
            r.add(r.disc(x, y, radius * 1.12), .16, .10, rgb(f.second) * .9, .5)
            r.groove(r.disc(x, y, radius * .86), .05, .07, .6)
            r.add(r.disc(x, y, radius * .72), .07, .05, steel * .75, .6)
            for turn in range(8):
                a = np.pi / 4 * turn + .39
                r.tint(r.cover(r.disc(x + np.cos(a) * radius, y + np.sin(a) * radius, .055)) * .7, np.array([.06, .07, .09]))
            continue
        letter = (barrel.get('WeaponClass') or f.weapon)[0]
        cx0, cx1, cy0, cy1 = x0 + .08, x1 - .06, y0 + .08, y1 - .08
        pit = r.box(cx0, cx1, cy0, cy1, .42 if soft else .14)
        r.opacity = np.maximum(r.opacity, r.cover(pit))
        r.glow *= 1 - r.cover(pit)[..., None]
        if letter in 'MT':
            # Launchers: tubes that lie side by side, their caps to the nose.
            r.deck(pit, .10, .08, rgb(f.second) * .8, .4)
            r.groove(pit, .05, .08, .5)
            tubes = max(1, int(round((cy1 - cy0) / (.48 if letter == 'M' else .9))))
            thick = (cy1 - cy0) / tubes / 2
            for t in range(tubes):
                at = cy0 + thick * (2 * t + 1)
                tube = r.box(cx0 + .12, cx1 - .02, at - thick * .84, at + thick * .84, .05)
                round_ = np.sqrt(np.clip(1 - ((r.y - at) / thick / .86) ** 2, 0, 1))
                r.height += r.cover(tube) * round_ * thick * 1.1
                r.tint(r.cover(tube), rgb(f.metal) * .85, .7)
                for ring in (cx0 + .3, (cx0 + cx1) / 2):
                    r.groove(np.abs(r.x - ring), .035, .05, .5, r.cover(tube))
                r.tint(r.cover(np.maximum(tube, cx1 - .30 - r.x)), rgb(f.paint), .8)
                r.groove(r.x - cx1 + .30, .03, .04, .4, r.cover(tube))
        else:
            # Guns: one for each row of cells, muzzles at the front edge.
            r.deck(pit, .10 if soft else -.04, .25 if soft else .05, rgb(f.bed) if f.bed else rgb(f.second) * .62, .6, soft)
            r.groove(pit, .06, .10, .55)
            guns = max(1, int(high))
            thick = min(.20, high / guns * .22)
            for g in range(guns):
                at = y0 + (g + .5) * high / guns
                if y0 < 0 and at < -1e-6:
                    continue
                reach = min(ship.side - .12, (end if abs(at) < .1 else cx1) + .28)
                if soft:                                       # a thorn
                    thin = thick * np.clip(1.75 - (r.x - cx0 - .2) / (reach - cx0) * 1.1, .5, 1.7)
                    gun = r.bar(cx0 + .45, at, reach, at, 0) - thin
                else:
                    r.add(r.box(cx0 + .1, cx0 + max(.55, wide * .45), at - thick * 1.9, at + thick * 1.9, .08), .26, .10, rgb(f.metal) * .72, .5)
                    gun = r.bar(cx0 + .3, at, reach, at, thick)
                over = 1 - r.cover(gun)
                r.dark *= over
                r.glow *= over[..., None]
                r.add(gun, .36, thick, steel, .9, round_=True)
                r.opacity = np.maximum(r.opacity, r.cover(gun))
                if letter in 'LS':
                    lens = r.bar(reach - thick * 2.4, at, reach - thick * .4, at, thick * .62)
                    r.shineout(r.cover(lens), rgb(f.light), 1.1, .12)
                else:
                    r.groove(r.x - reach + thick * 1.6, .03, .05, .5, r.cover(gun))
                    r.dark = np.maximum(r.dark, r.cover(r.disc(reach - thick * .3, at, thick * .5)) * .8)


def bridge(r, ship, f):
    """A canopy tells a small ship, a tower with rows of windows a large one."""
    want = 1.9 if ship.size <= 0 else 2.4
    for x in np.arange(ship.nose - .2, ship.tail + want + 1, -.5):
        if ship.free(x - want, x):
            break
    else:
        return
    back = x - want
    glass, frame = np.array([.05, .10, .16], np.float32), rgb(f.second)
    if ship.size <= 1:
        thin = .36 if ship.size == 0 else .40
        r.add(r.bar(back + .35, 0, x - .35, 0, thin + .14), .20, .16, frame, .5, round_=True)
        canopy = r.bar(back + .55, 0, x - .45, 0, thin - .02)
        r.add(canopy, .22, thin, glass, 1.6, round_=True)
        r.groove(r.x - back - .95, .03, .03, .3, r.cover(canopy))
        r.glow += (r.cover(canopy) * np.clip((r.x - back - .8) * .5, 0, .5))[..., None] * rgb(f.light) * .35
        return
    for grow, height in ((.55, .22), (.36, .22), (.18, .16)):
        r.add(r.box(back + .5 - grow * .6, x - .3 - (.55 - grow) * .6, -.34 - grow, .34 + grow, .16), height, .10, rgb(f.metal) * (1.02 if grow < .5 else .85), .4)
    front = r.box(x - .78, x - .60, -.50, .50, .04)
    r.tint(r.cover(front), glass, 1.2)
    r.shineout(r.cover(front) * (np.sin(r.y * 40) > -.4), rgb(f.light), .75, .10)


def windows(r, shape, color, density=.45):
    """Lit windows in a row along the edge of a deck."""
    step = .20
    band = np.abs(shape + .10) < .035
    column, row = np.floor(r.x / step).astype(int), np.floor(r.y / step).astype(int)
    lottery = ((column * 7919 + row * 104729) % 101) / 101.
    middle = np.maximum(np.abs(r.x / step % 1 - .5), np.abs(r.y / step % 1 - .5)) < .34
    r.shineout((band & (lottery < density) & middle).astype(np.float32), color, 1., .05)


def fittings(r, ship, f, shape, count):
    """Hatches, vents and boxes, where the surface is free."""
    for _ in range(count):
        for _ in range(12):
            x, y = r.random.uniform(1, ship.side - 1), r.random.uniform(.3, ship.span)
            row, column = min(int((ship.side / 2 - y) * r.scale), r.half - 1), int(x * r.scale)
            if -2.16 < shape[row, column] < -.405 and ship.free(x - .4, x + .4, y):
                break
        else:
            continue
        wide, high = r.random.uniform(.18, .42), r.random.uniform(.12, .26)
        kind = r.random.randint(4)
        spot = r.box(x - wide, x + wide, y - high, y + high, .05)
        if kind == 0:
            r.add(spot, .10, .05, rgb(f.metal) * .9)
        elif kind == 1:
            r.groove(spot, .035, .05, .5)
            slats = (np.sin(r.x * 2 * np.pi / .11) > 0) * r.cover(spot + .05)
            r.dark = np.maximum(r.dark, slats * .55)
        elif kind == 2:
            r.add(r.disc(x, y, high), .09, .05, rgb(f.second))
            r.groove(r.disc(x, y, high * .55), .03, .04, .5)
        else:
            r.add(r.bar(x - wide * 1.6, y, x + wide * 1.6, y, .055), .09, .05, rgb(f.second), .7, round_=True)


def skin(r, shape, smallest, slant, tone=.07, lift=.05, groove=.045):
    """Plates of slightly different height and tone, with seams between them."""
    label, seam, count = r.panels(smallest, slant)
    inside = r.cover(shape)
    r.height += (r.random.uniform(-1, 1, count) * lift)[label] * inside
    r.color *= 1 + ((r.random.uniform(-1, 1, count) * tone)[label] * inside)[..., None]
    r.groove(seam, groove, .045, .24, inside)


def dome(r, hull, height, reach):
    """A gentle rise towards the middle, so that the light falls off across the ship."""
    r.height += r.blur(r.cover(hull), reach) ** 2 * height


def towards(r, shape):
    """How much the edge at a place looks to the nose (1) or the tail (-1)."""
    return r.blur(np.gradient(shape, axis=1) * r.scale, .12)


# The ways of building

def plates(r, ship, f, fine=1.0, bands=True):
    """Rolled plates on a frame, with decks that rise in steps."""
    hull = r.region(ship.all, .42, .13)
    r.opacity = r.cover(hull)
    r.color[:] = rgb(f.metal)
    r.add(hull, .55, .34)
    dome(r, hull, .9, 1.1)
    skin(r, hull, fine * (1 + .2 * max(ship.size, 0)), ship.sweep, .09)
    r.groove(hull + .42, .05, .07, .5)
    if bands:
        slant = r.x + ship.sweep * r.y
        wing = (np.abs(r.y - ship.span * .66) < ship.span * .085) & (hull < -.42)
        r.tint(wing * .95, rgb(f.paint), .45)
        r.groove(np.abs(r.y - ship.span * .66) - ship.span * .115, .035, 0, .6, r.cover(hull + .42))
        edge = (np.abs(slant - ship.nose + .9 + ship.sweep * .3) < .34) & (hull < -.1)
        r.tint(edge * .95, rgb(f.paint), .45)
    deck = r.open(r.region(ship.inner, .42, .05), .42)
    r.deck(deck, .32, .15, rgb(f.metal) * .80)
    skin(r, deck, .70 * fine, 0, .11, .04, .035)
    r.groove(deck + .26, .04, .05, .5)
    if ship.size > 0:
        windows(r, deck, rgb(f.light))
    upper = deck + (1.1 if ship.size < 2 else 1.35)
    if ship.size > 0 and upper.min() < -.5:
        r.deck(r.open(upper, .4), .28, .12, rgb(f.metal) * .96)
        skin(r, upper, .5, 0, .08, .03, .03)
        windows(r, upper, rgb(f.light), .3)
    fittings(r, ship, f, hull, 6 + 7 * max(ship.size, 0))
    return hull, deck


def traders(r, ship, f):
    """Plates in white, with the pods, the nose and the tail in the blue of the free ports."""
    hull, deck = plates(r, ship, f, bands=False)
    surface = r.cover(hull) * (1 - r.cover(deck))
    pods = ship.span * (.58 if ship.size < 3 else .62)
    slant = r.x + max(ship.sweep, .35) * r.y
    blue = surface * (((r.y > pods) & (np.abs(slant - ship.tail - 2.1 - pods * .5) > .16)) | (slant > ship.nose - 1.15 - .06 * ship.side))
    r.tint(blue * .93, rgb(f.paint) * .92, .5)
    line = surface * (np.abs(r.y - pods + .17) < .055)
    r.tint(line * .9, rgb('f2b25a'), .5)
    if ship.size >= 0 and not ship.drone:
        for k in range(3):                                     # the three bars of the League on each pod
            at = ship.tail + ship.side * .22 + k * .42
            bar = np.maximum(np.abs(slant - at - pods * .6) - .11, np.abs(r.y - pods - .62) - .30)
            r.tint(r.cover(bar) * surface, rgb('eef3f7'), .5)


def home(r, ship, f):
    """Plates like anybody's; the mother ship has gardens under glass."""
    plates(r, ship, f)
    gold = rgb('c99a4a')
    if ship.size < 4:
        return
    for x in [x for x in np.arange(ship.tail + 3.5, ship.nose - 5, 3.1) if ship.free(x - 1.1, x + 1.1)][:4]:
        r.deck(r.disc(x, 0, 1.42), .22, .12, rgb(f.second), .5)
        r.deck(r.disc(x, 0, 1.26), .16, .10, gold, 1.2)
        glass = r.disc(x, 0, 1.08)
        wood = smooth(r.noise(.10) + r.noise(.3), -.8, 1.2)[..., None]
        r.deck(glass, .50, 1.08, rgb('1d5a3a') * (1 - wood) + rgb('86c25a') * wood, 1.6, round_=True)
        away, angle = np.hypot(r.x - x, r.y), np.arctan2(r.y, r.x - x)
        rib = np.minimum(np.abs((angle / np.pi * 4) % 1 - .5) * away * np.pi / 4, np.abs(away - .56))
        r.tint(r.cover(np.maximum(rib - .025, glass)), gold * 1.1, 1.)
        r.glow += (r.cover(glass) * .20)[..., None] * rgb('ffe6a0')


def navy(r, ship, f):
    """Plates with a chevron on the bow and a white line: every ship knows its place in the line."""
    _, deck = plates(r, ship, f, 1.1)
    chevron = r.x + 1.5 * r.y
    for at, wide, color in ((.52, .30, f.paint), (.52 + .9 / ship.side, .07, 'e8e4dc')):
        stripe = (np.abs(chevron - ship.tail - (ship.nose - ship.tail) * at) < wide) & (deck < -.3)
        r.tint(stripe * .9, rgb(color), .4)


def wardens(r, ship, f):
    """Plates behind a thick shield of a bow, whose seams shine."""
    hull, deck = plates(r, ship, f, 1.2, bands=False)
    ahead = smooth(towards(r, hull), .25, .6)
    bow = np.maximum(hull + .02, np.maximum(-hull - 1.25, (.5 - ahead) * .8))
    r.deck(bow, .55, .22, rgb(f.paint) * .55 + rgb(f.metal) * .45, .7)
    blocks = np.abs((r.y + .25) / .95 % 1 - .5) * .95
    r.groove(.475 - blocks, .05, .08, .5, r.cover(bow + .05))
    r.shineout(r.cover(np.abs(bow + .34) - .035) * (np.abs(blocks) < .36), rgb(f.light), .9, .10)
    r.shineout(r.cover(np.abs(deck + .12) - .03), rgb(f.light), .55, .14)


def wings(r, ship, f):
    """Panes between veins, as thin as they look, and a slim body of rings."""
    hull = r.region(ship.all, .62, .10)
    pane, vein, middles = r.webs(.85 if ship.size < 1 else 1.0)
    inside = r.cover(hull)
    count = len(middles)
    tilt = r.random.uniform(-.20, .20, (2, count))
    slope = tilt[0][pane] * (r.x - middles[:, 0][pane]) + tilt[1][pane] * (r.y - middles[:, 1][pane])
    r.height += slope * inside
    # Deep blue at the root, violet at the tips; each pane catches the light in its own way, a few of them fully.
    tip = smooth(np.hypot(r.x - ship.nose, r.y) / ship.side, .35, 1.05)[..., None]
    r.color[:] = np.array([.10, .44, .62]) * (1 - tip) + np.array([.30, .26, .78]) * tip
    r.color *= r.random.uniform(.55, 1.35, count)[pane][..., None]
    r.shine[:] = 1.7
    cyan = rgb(f.light)
    caught = np.where(r.random.random(count) < .16, r.random.uniform(.25, .6, count), .04)[pane] * np.clip(.6 + slope * 5, 0, 1.3)
    rim = np.exp(-np.clip(np.minimum(vein, -hull), 0, None) / .09) * .34
    r.glow += (inside * (caught + rim))[..., None] * cyan
    r.opacity = inside * np.clip(.66 + caught * .5 + rim, 0, .95)
    for shape, height, color in ((vein - .022, .06, cyan * .55), (np.abs(hull + .08) - .09, .22, cyan * .72)):
        shape = np.maximum(shape, hull)
        r.add(shape, height, .06, color, .9)
        r.opacity = np.maximum(r.opacity, r.cover(shape))
    body = r.blur(r.open(r.region(ship.inner | ((ship.cells == '4') | (ship.cells == '5')), .5, .02), .45), .14)
    if ship.drone:
        body = r.bar(ship.tail + .9, 0, ship.nose - 2.2, 0, 0) - .75 * smooth(ship.nose + .5 - r.x, 0, 5)
    r.glow *= 1 - r.cover(body)[..., None]
    r.deck(body, .55, .62, rgb(f.metal), .9, round_=True)
    r.opacity = np.maximum(r.opacity, r.cover(body))
    ring = (r.x + .25 * r.y ** 2 / max(ship.span, 1)) / .62 % 1
    r.height += ring * .07 * r.cover(body + .1)
    r.groove(np.minimum(ring, 1 - ring) * .62, .03, .05, .45, r.cover(body + .06))
    r.tint(r.cover(np.abs(r.y) - .10) * r.cover(body + .2), rgb(f.paint), .8)


def lanterns(r, ship, f):
    """Stained glass in gold leads around a piece of a sun."""
    hull = r.region(ship.all, .55, .12)
    label, seam, count = r.panels(.8, ship.sweep * .5)
    inside = r.cover(hull)
    blocked = [(x0, x1) for _, _, _, x0, x1, y0, _, _ in ship.mounts if y0 < 1.2]
    heart_x = max(np.arange(ship.tail + 2, ship.nose - 2, .25), key=lambda x: min(1.4, *(max(a - x, x - b) for a, b in blocked + [(99, 99)])) - .12 * abs(x - (ship.tail + ship.nose) / 2))
    near = np.clip(1 - np.hypot(r.x - heart_x, r.y * 1.15) / (ship.side * .52), 0, 1)
    shade = r.random.uniform(.55, 1.1, count)[label][..., None]
    warm = near[..., None]
    r.color[:] = (rgb('a8431c') * (1 - warm) + rgb('f2a840') * warm) * shade * .8
    r.height += r.random.uniform(-.05, .05, count)[label] * inside
    r.shine[:] = 1.3
    r.opacity = inside
    blaze = (1.5 * near ** 3)[..., None] * [1, .82, .50] + (.30 * near ** 1.2)[..., None] * [1, .45, .12]
    r.glow += (inside * np.clip(seam / .16, .2, 1))[..., None] * blaze * shade
    gold = rgb(f.metal)
    r.add(np.maximum(seam - .06, hull), .12, .06, gold * .75, 1.1)
    r.add(np.maximum(np.abs(hull + .20) - .20, hull), .30, .16, gold, 1.1)
    r.glow *= 1 - r.cover(np.maximum(np.minimum(seam - .07, np.abs(hull + .20) - .20), hull))[..., None] * .9
    dome(r, hull, .8, 1.0)
    for radius in np.arange(1.25 if ship.size < 1 else 1.8, ship.span * .82, 2.2):
        hoop = np.maximum(np.abs(r.disc(heart_x, 0, radius)) - .13, hull)
        r.deck(hoop, .22, .12, gold, 1.2, round_=True)
        r.glow *= 1 - r.cover(hoop)[..., None]
    spine = np.maximum(np.abs(r.y) - .16, hull)
    r.deck(spine, .2, .14, gold, 1.2, round_=True)
    r.glow *= 1 - r.cover(spine)[..., None] * .85
    radius = .75 + .1 * max(ship.size, 0)
    r.deck(r.disc(heart_x, 0, radius * 1.28), .25, .15, gold, 1.2)
    r.shineout(r.cover(r.disc(heart_x, 0, radius)), np.array([1.3, 1.1, .72]), 1.2, .55)


def haulers(r, ship, f):
    """A frame with containers on it; what is yellow is meant as a warning."""
    hull = r.region(ship.all, .36, .12)
    r.opacity = r.cover(hull)
    r.color[:] = rgb(f.second)
    r.add(hull, .30, .18)
    dome(r, hull, .5, .9)
    truss = np.minimum(np.abs((r.x + r.y) % .8 - .4), np.abs((r.x - r.y) % .8 - .4))
    r.groove(truss, .05, .05, .45, r.cover(hull + .12))
    label, seam, count = r.panels(1.25, 0, .75)
    paints = [rgb(c) for c in (f.metal, f.metal, 'a39c8c', '7a766e', '94714a', f.paint, '5f6f78')]
    colors = np.array([paints[r.random.randint(len(paints))] * r.random.uniform(.85, 1.1) for _ in range(count)])
    load = np.maximum(.09 - seam, hull + .30)
    r.deck(load, .48, .12)
    cover = r.cover(load)
    r.tint(cover, colors[label], .4)
    along = r.random.randint(2, size=count)[label]
    wave = np.where(along, np.broadcast_to(r.x, load.shape), np.broadcast_to(r.y, load.shape))
    r.height += np.sin(wave * 2 * np.pi / .26) * .035 * r.cover(load + .16)
    hazard = (np.abs(hull + .17) < .12) & (towards(r, hull) > .35)
    stripes = ((r.x + r.y) / .5 % 1 < .5)[..., None]
    r.tint(hazard * .95, np.where(stripes, rgb(f.paint), rgb('22211f')), .3)
    girder = np.maximum(np.abs(r.y) - .42, hull + .1)
    r.deck(girder, .52, .10, rgb(f.metal) * .8, .5)
    r.groove(np.abs(r.x % 1.0 - .5), .04, .05, .5, r.cover(girder + .08))
    for k in range(1, int(ship.span / 2.6) + 1):
        rail = np.maximum(np.abs(r.y - k * 2.6) - .13, hull + .14)
        r.deck(rail, .56, .08, rgb(f.paint) * .9, .5)
    fittings(r, ship, f, hull, 5 + 5 * max(ship.size, 0))


def scrappers(r, ship, f):
    """Other people's ships, welded together, with teeth."""
    hull = r.region(ship.all, .34, .12)
    for row in range(ship.side // 2 + 1):                      # teeth in front of what is flat
        filled = np.flatnonzero(ship.all[row])
        for column in filled:
            if column + 1 < ship.side and not ship.all[row, column + 1] and ship.cells[row, column] in '123':
                y = ship.side / 2 - row - .5
                for off in ((-.22, .22) if row < ship.side // 2 else (0,)):
                    sharp = np.maximum(np.abs(r.y - y - off) - (column + 1.6 - r.x) * .25, column + .6 - r.x)
                    hull = np.minimum(hull, sharp)
    r.opacity = r.cover(hull)
    r.color[:] = rgb(f.metal)
    r.add(hull, .45, .24)
    dome(r, hull, .7, 1.0)
    label, seam, count = r.panels(.8, .22, .65)
    r.height += r.random.uniform(-.10, .10, count)[label] * r.cover(hull)
    r.groove(seam, .05, .07, .55, r.cover(hull))
    bolts = (np.abs(seam - .13) < .035) & ((r.x / .22 % 1 < .42) ^ (r.y / .22 % 1 < .42))
    r.height += r.blur(bolts.astype(np.float32), .02) * .05
    paints = np.array([rgb(c) for c in (f.metal, f.metal, '7b5a44', '6b6460', '9c8a6a', '54636a', 'a0522d', '8e8577')])
    # Each half has its own patches: nobody here owns two plates of one colour.
    upper, lower = (paints[r.random.randint(len(paints), size=count)] * r.random.uniform(.75, 1.1, (count, 1)) for _ in range(2))
    rust = smooth(r.noise(.35) + r.noise(.09) * .5, .5, 1.6)[..., None] * .6

    def coat(color):
        bare = np.abs(color - rgb(f.metal)).max(axis=2, keepdims=True) < .04
        color = np.where(bare, np.concatenate([upper[label], lower[label][::-1]]), color)
        worn = np.concatenate([rust, rust[::-1]])
        return color * (1 - worn) + np.array([.36, .17, .08]) * worn

    r.coat = coat
    deck = r.open(r.region(ship.inner, .4, 0), .45)
    r.deck(deck, .30, .10)
    _, seam2, _ = r.panels(.9, -.15, .7)
    r.groove(seam2, .04, .06, .5, r.cover(deck))
    r.groove(deck + .2, .05, .06, .5)
    fittings(r, ship, f, hull, 8 + 7 * max(ship.size, 0))


def growths(r, ship, f):
    """Fibres below, chitin above: shields that overlap from the nose to the tail and glow where they breathe."""
    hull = r.region(ship.all, .5, .16, .30)
    inside = np.clip(-hull, 0, None)
    r.opacity = r.cover(hull)
    r.color[:] = rgb(f.metal)
    r.color *= (1 + .10 * np.clip(r.noise(.25), -2, 2) - .25 * smooth(inside, .2, 1.4))[..., None]
    r.add(hull, .62, .7, round_=True)
    dome(r, hull, 1.2, 1.2)
    away = np.arctan2(r.y, np.maximum(ship.nose + 1.5 - r.x, .2))
    r.height += np.abs(np.sin(away * ship.side * 2.3)) * .05 * smooth(inside, 0, .5)
    shell = r.blur(r.open(hull + .62, .35), .12)
    step = 1.9 if ship.size < 2 else 2.5
    bend = (r.x + .42 * r.y ** 1.7 / max(ship.span, 1) ** .7 + r.noise(1.3) * .06 - ship.tail) / step
    number, place = np.floor(bend).astype(int), bend % 1
    plate = np.maximum(shell, (place - .93) * step)
    r.deck(plate, .30, .22, None, 1.0, round_=True)
    cover = r.cover(plate)
    r.height += (1 - place) ** 1.3 * .34 * cover * smooth(-shell, 0, .5)
    dark = rgb(f.second)
    mottle = smooth(r.noise(.30) + .3 * r.noise(.08), -.6, 2.6)[..., None]
    coat = (dark * (1 - mottle * .5) + rgb('b7c45a') * mottle * .5) * (.85 + .3 * ((number * 37 % 11) / 11.))[..., None]
    coat = coat + (rgb('c8d874') - coat) * smooth(1 - place, .80, 1.0)[..., None] * .55
    r.tint(cover, coat, 1.0)
    gap = np.maximum(np.abs((place - .965) * step) - .05, shell + .35)
    r.shineout(r.cover(gap) * .8, rgb(f.light), .55, .16)
    r.add(np.maximum(np.abs(r.y) - .16 * smooth(ship.nose - r.x, 0, 3), shell + .3), .16, .16, rgb('d4dd92') * .9, 1.0, round_=True)
    for k in np.arange(0, (ship.nose - ship.tail) / step):
        for side in (.42, .74):
            y = ship.span * side
            x = ship.tail + (k + .45) * step - .42 * y ** 1.7 / max(ship.span, 1) ** .7
            row, column = min(r.half - 1, int((ship.side / 2 - y) * r.scale)), min(r.big - 1, max(0, int(x * r.scale)))
            if shell[row, column] < -.30 and ship.free(x - .3, x + .3, y):
                r.add(r.disc(x, y, .24), .12, .12, dark * 1.3, .8, round_=True)
                r.shineout(r.cover(r.disc(x, y, .12)), rgb(f.light), 1.0, .22)


def ghosts(r, ship, f):
    """Smooth, pale, and not quite there towards the ends."""
    hull = r.region(ship.all, .75, .14, .22)
    r.opacity = r.cover(hull)
    r.color[:] = rgb(f.metal)
    r.add(hull, .8, .9, round_=True)
    dome(r, hull, 1.2, 1.2)
    flow = r.blur(hull, .5)
    for depth in np.arange(.50, 4, .62 if ship.size < 3 else 1.1):
        r.groove(flow + depth, .035, .07, .32, r.cover(hull + .3))
    label, seam, count = r.panels(1.6, ship.sweep)
    r.groove(seam, .03, .05, .30, r.cover(hull + .5))
    r.color *= (1 + r.random.uniform(-.07, .05, count)[label])[..., None]
    slit = np.abs(flow + 1.12) - .045
    breaks = (r.x + .8 * r.y) / 1.7 % 1 < .62
    r.shineout(r.cover(slit) * breaks, rgb(f.light) * [.72, .80, 1.15], 1.0, .22)
    far = smooth((ship.side * .46 - r.x + .30 * r.y) / ship.side, .06, .50)
    fade = far * smooth(r.y / ship.span, .35, .95)
    r.opacity *= 1 - .8 * fade
    r.glow += (fade * r.cover(hull) * .16)[..., None] * np.array([.7, .8, 1.2])
    r.shine[:] = .9


def guardians(r, ship, f):
    """Pieces of the old gates: black stone, laid in rings, with light in the joints."""
    hull = r.region(ship.all, .62, .14, .10)
    r.opacity = r.cover(hull)
    r.color[:] = rgb(f.metal)
    r.add(hull, .75, .42)
    dome(r, hull, .9, 1.0)
    middle = ship.side * .5
    distance = np.hypot(r.x - middle, r.y)
    angle = np.arctan2(r.y, r.x - middle)
    course = distance / 1.35
    number = np.floor(course).astype(int)
    stones = np.maximum(2, np.round((number + .5) * 1.35 * np.pi / 1.9)).astype(int)
    place = angle / np.pi * stones + (number % 2) * .5
    stone = number * 97 + np.floor(place).astype(int)
    tone = ((stone * 7919) % 101) / 101.
    r.color *= (.78 + .5 * tone)[..., None]
    r.height += (tone - .5) * .10 * r.cover(hull)
    across = np.minimum(place % 1, 1 - place % 1) * distance * np.pi / stones
    ring = np.minimum(course % 1, 1 - course % 1) * 1.35
    joint = np.minimum(across, ring)
    r.groove(joint, .05, .09, .5, r.cover(hull + .1))
    lit = ((stone * 31 + number * 17) % 7 < 3)
    r.shineout(r.cover(np.maximum(ring - .035, hull + .3)) * lit, rgb(f.paint), 1.2, .22)
    r.shineout(r.cover(np.abs(hull + .36) - .03) * (tone > .25), rgb(f.light), .9, .18)
    core = r.open(r.region(ship.inner, .6, 0, .12), .5)
    r.groove(core, .05, .08, .5)
    r.shine[:] = 1.1


def bubbles(ship, smallest, most=24):
    """Fills the cells with round tanks, the largest first: x, y, radius."""
    fine = 8
    room = np.kron(np.pad(ship.all & (ship.cells != '5'), 1), np.ones((fine, fine)))
    y, x = np.mgrid[0:room.shape[0], 0:room.shape[1]]
    found = []
    while len(found) < most:
        depth = distance_transform_edt(room)
        depth[depth.shape[0] // 2 + fine // 2:] = 0            # the lower half is the mirror
        row, column = np.unravel_index(depth.argmax(), depth.shape)
        radius = depth[row, column] / fine
        if radius < smallest * .5:
            break
        cx, cy = (column + .5) / fine - 1, ship.side / 2 - ((row + .5) / fine - 1)
        if cy < radius * .55:
            cy = 0
        found.append((cx, cy, radius))
        for at in {cy, -cy}:
            room[np.hypot((x + .5) / fine - 1 - cx, (y + .5) / fine - 1 - ship.side / 2 + at) < radius * 1.04] = 0
    return found


def minds(r, ship, f):
    """Tanks full of thinking, joined by what they agree on."""
    hull = r.region(ship.all, .42, .10, .08)
    r.opacity = r.cover(hull)
    r.color[:] = rgb(f.second)
    r.add(hull, .38, .26)
    dome(r, hull, .5, .9)
    skin(r, hull, .8, 0, .14, .05)
    r.shineout(r.cover(np.abs(hull + .30) - .028), rgb(f.light), .7, .14)
    for x, y, radius in bubbles(ship, 1.7):
        radius = max(radius - .16, .5)
        tank = r.disc(x, y, radius)
        cover = r.cover(tank)
        r.deck(r.disc(x, y, radius + .10), .22, .12, rgb(f.second) * .8, .6)
        r.deck(tank, .35 + radius * .34, radius * .95, rgb(f.metal), 1.0, round_=True)
        away, angle = np.hypot(r.x - x, r.y - y), np.arctan2(r.y - y, r.x - x)
        sides = 6
        hexagon = away * np.cos((angle + np.pi / sides) % (2 * np.pi / sides) - np.pi / sides)
        for at in (.42, .74):
            r.groove(hexagon - radius * at, .04, .05, .45, cover)
        spoke = np.abs((angle / (2 * np.pi) * sides + .5) % 1 - .5) * away
        r.groove(spoke, .04, .05, .45, cover * (hexagon > radius * .42))
        r.shineout(r.cover(np.abs(away - radius * .90) - .035), rgb(f.paint), 1.0, .12)
        if radius > .9:
            eye = r.disc(x, y, radius * .20)
            r.groove(eye - .05, .05, .06, .6)
            r.shineout(r.cover(eye), rgb(f.light), 1.0, .25)


def divers(r, ship, f):
    """Pressure hulls with hoops, rivets and somebody looking out."""
    hull = r.region(ship.all, .5, .15, .20)
    r.opacity = r.cover(hull)
    r.color[:] = rgb(f.metal) * .75
    r.add(hull, .7, .75, round_=True)
    dome(r, hull, 1.0, 1.0)
    skin(r, hull, 1.3, 0, .06, .02)
    brass = rgb('b08a4a')
    for x, y, radius in bubbles(ship, 1.9, 16):
        radius = max(radius - .12, .6)
        tank = r.disc(x, y, radius)
        r.deck(tank, .42 + radius * .42, radius, rgb(f.metal) * (1 + .12 * np.sin(x * 3)), 1.3, round_=True)
        r.deck(np.abs(tank + .05) - .09, .10, .08, brass, 1.0, round_=True)
        for hoop in np.arange(-.5, .6, .5) * radius if radius > 1 else (0,):
            r.add(np.maximum(np.abs(r.x - x - hoop) - .06, tank + .14), .07, .05, rgb(f.second), .9)
        angle = np.arctan2(r.y - y, r.x - x)
        number = max(6, int(radius * 9))
        if radius > 2.2:                                       # a second dome, for the officers
            r.deck(r.disc(x, y, radius * .46), .10, .08, brass, 1.0)
            r.deck(r.disc(x, y, radius * .46 - .12), .30, radius * .46, rgb(f.metal) * .72, 1.5, round_=True)
        rivet = np.hypot(np.hypot(r.x - x, r.y - y) - radius + .22, (angle / (2 * np.pi) * number % 1 - .5) * 2 * np.pi * radius / number)
        r.add(rivet - .045, .05, .045, brass * .8, 1.0)
        if radius > 1.2:
            lights = max(2, int(radius * 2.6)) * 2
            for turn in (np.arange(lights) + .5) / lights:
                px, py = x + np.cos(np.pi * 2 * turn) * radius * .70, y + np.sin(np.pi * 2 * turn) * radius * .70
                if py < 0 or not ship.free(px - .4, px + .4, py):
                    continue
                r.add(r.disc(px, py, .20), .10, .06, brass, 1.0)
                r.shineout(r.cover(r.disc(px, py, .12)), rgb(f.light), 1.0, .2)


FACTIONS = {
    0: Faction(home, 'cfc9bd', '66707c', 'd8783a', 'ffe2a0', 'C'),
    1: Faction(traders, 'd3dae0', '66737f', '3f8fd0', 'a8e4ff', 'C'),
    2: Faction(wings, '34465c', '2b4653', '8fe3f0', '8ff4ff', 'L', '6f8796'),
    3: Faction(haulers, '8d8678', '4c4843', 'e0a020', 'ffd27a', 'T'),
    4: Faction(navy, '7d7f88', '3d4048', 'c2452d', 'ffb08a', 'C'),
    5: Faction(growths, '9db356', '3f5a2b', '7fb04a', 'e2ff7a', 'S', 'd9d3a0', '5d7a38', True),
    6: Faction(wardens, '6b678a', '3a3752', '7d55d0', 'c9a8ff', 'L'),
    7: Faction(lanterns, 'd8b25c', '7b6236', 'ffe08a', 'ffd87a', 'L', 'c09a50', '5a3a1c'),
    8: Faction(minds, '64787a', '2d3a3d', '36cfb0', '6affdc', 'M'),
    9: Faction(scrappers, '8a6a50', '4c3b30', '9a6b45', 'ffb060', 'M', '6a5a50'),
    10: Faction(ghosts, 'd5d3e2', '85839c', 'e6e4f2', 'c8d4ff', 'T', 'b9b7cc', '8f8da8', True),
    11: Faction(divers, '3c66c0', '1f3261', '2e62d8', '8fd0ff', 'S', 'b08a4a'),
    12: Faction(guardians, '332a3b', '1d1724', 'e268c8', 'ff9cec', 'S', '4a3f52', '2a2032', True),
    # The outer companies build as the factions that they left, in colours of their own.
    1301: Faction(haulers, '5e5a58', '2f2d2e', 'e8702a', 'ffb070', 'T'),
    1302: Faction(wings, '4c2f4c', '53284a', 'ff70b8', 'ffb0e0', 'S', '967088'),
    1303: Faction(growths, 'c49a48', '6a3f20', 'd0702c', 'ffe07a', 'S', 'e0d0a8', '7a5228', True),
    1304: Faction(lanterns, '6e4a40', '33211e', 'e04a20', 'ff7a3a', 'S', '7a5040', '2a1410'),
    1305: Faction(minds, 'a8a09c', '463a3c', 'e05050', 'ff7a6a', 'C'),
    1306: Faction(ghosts, '5a6290', '30344f', '8090d8', 'b0c8ff', 'T', '7a82a8', '3c4262', True),
}


def draw(path, size=None, maker=None):
    record = json.loads(path.read_text())
    ship, faction = Ship(record, path.stem), FACTIONS[record.get('Faction', 0) if maker is None else maker]
    pixels = size or (128 if ship.drone else 768 if ship.size >= 3 else 512)
    r = Relief(ship.side, pixels, ship.seed, ship.fine)
    faction.build(r, ship, faction)
    engines(r, ship, faction)
    mounts(r, ship, faction)
    if not ship.base and not ship.drone and 'Engines' in record:      # nobody lives in a drone or a satellite
        bridge(r, ship, faction)
    return r.picture()


def write(picture, path):
    """Three levels of a colour are one to the eye, and a fifth of the file."""
    levels = np.array(picture)
    levels[..., :3] = np.round(levels[..., :3] / 3.) * 3
    path.parent.mkdir(parents=True, exist_ok=True)
    Image.fromarray(levels).save(path, optimize=True)


def save(path):
    picture = draw(path)
    for folder, side in (('Ship', None), ('ShipIcon', 96)):
        small = picture if side is None else picture.resize((side, side), Image.LANCZOS).filter(ImageFilter.UnsharpMask(1, 60, 2))
        write(small, ASSETS / 'Sprites' / folder / f'{path.stem}.png')
    return path.stem


if __name__ == '__main__':
    names = sys.argv[1:]
    paths = [path for path in sorted((ASSETS / 'Database/Ships').rglob('*.json')) if not names or path.stem in names]
    with Pool(2) as workers:
        for name in workers.imap(save, paths):
            print(name, flush=True)
