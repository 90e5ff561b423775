#!/usr/bin/python3
"""Everything that clicks, fires, bursts and hums: `effects.py` makes all clips, `effects.py cannon click` only these.

A clip is a function; above it stand the loudness of its loudest fifth of a second, whether it loops, and whether it is
heard so often that there are several takes of it (NAME.ogg, NAME.2.ogg and so on), from which the game picks. In a loop
everything repeats with its length: tones make whole cycles, and filters and rooms run on into the beginning.
The interface speaks in A, D, E and B, the notes that open the theme, so it fits whatever music plays.
"""
import sys

from synth import *

CLIPS = {}
INTERFACE, SHOT, HIT, LOOP, EVENT = -25, -20, -22, -25, -20
TAKES = 1, 0.96, 1.04, 0.98  # the speed of each


def clip(level, loop=False, often=False):
    def add(make):
        CLIPS[make.__name__] = make, level, loop, TAKES if often else TAKES[:1]
        return make
    return add


def at_speed(sound, speed):
    return signal.resample_poly(sound, 100, round(100 * speed))


def finish(sound, level, loop):
    n = len(sound)
    f = np.maximum(np.fft.rfftfreq(n if loop else 2 * n, 1 / RATE), 1e-3)
    sound = np.fft.irfft(np.fft.rfft(sound, n if loop else 2 * n) / (1 + (28 / f) ** 4), n if loop else 2 * n)[:n]
    if not loop:
        audible = np.nonzero(np.abs(sound) > np.abs(sound).max() * 0.0015)[0][-1]
        sound = sound[:audible]
        fade = len(sound) // 5
        sound[-fade:] *= np.cos(np.linspace(0, np.pi / 2, fade)) ** 2
        sound[:30] *= np.linspace(0, 1, 30)
    for _ in range(2):  # the limiter may take a little away
        sound = limit(sound * 10 ** ((level - loudness(sound, 0.2, gate=False)) / 20), wrap=loop)
    return sound


# --- parts that several clips share -----------------------------------------------------------------------------------

def thump(seconds, start, end, halving=0.03, grit=1.5):
    """A body that is struck: a low tone that falls."""
    return drive(tone(glide(seconds, start, end, halving), seconds) * strike(seconds, seconds), grit)


def crack(strength, *echoes):
    """A shock wave, over in a few thousandths of a second, and what the hulls around throw back: (time, strength)."""
    wave = noise(0.03, 1300, 15000) * strike(0.03, 0.022, 0.0015) * 8
    answer = noise(0.09, 900, 7000, 1) * strike(0.09, 0.08, 0.002) * 2.5
    return mix((0.003, wave), *((at, answer * share) for at, share in echoes)) * strength


def burst(seconds, start, end, halving=0.05, slope=2):
    """Hot gas: noise that grows dull as it spreads."""
    return sweep(noise(seconds, 30, 14000, slope), glide(seconds, start, end, halving)) * strike(seconds, seconds) * 3


def whoosh(seconds, *points, peak=0.4, width=1.4):
    """Something passes: a band of noise through (time, frequency) points, loudest at `peak` of its time."""
    t = clock(seconds) / seconds
    arc = np.where(t < peak, t / peak, (1 - t) / (1 - peak))
    return sweep(noise(seconds, 60, 14000, 2), np.exp(curve(seconds, *((a, np.log(f)) for a, f in points))),
                 steep=width, kind="band") * np.sin(arc * np.pi / 2) ** 2 * 4


def placed(sound, wet=0.25, seconds=0.6, damping=3500):
    """The same small room around everything that is near."""
    return mix(sound, convolve(np.asarray(sound), room(seconds, damping, 0.005)) * wet)


def bells(step, decay, *names, partials=GLASS):
    return mix(*((i * step, ring(note(n), decay, partials)) for i, n in enumerate(names)))


def whole(frequency, seconds):
    """The nearest frequency that fits the loop."""
    return round(frequency * seconds) / seconds


def hum(seconds, frequency, partials, spread=0.5):
    """Three oscillators that drift against each other and meet again at the loop's end."""
    turn = random(0, seconds * RATE, 3).astype(int)  # not all at their peak where the loop begins
    return sum(np.roll(tone(whole(frequency + d, seconds), seconds, partials), by)
               for d, by in zip((-spread, 0, spread), turn)) / 3


def wobble(seconds, per_second, depth):
    return 1 - depth + depth * np.sin(2 * np.pi * whole(per_second, seconds) * clock(seconds) + random(0, 6))


# --- interface --------------------------------------------------------------------------------------------------------

@clip(INTERFACE)
def click():
    return placed(mix(ring(note("A5"), 0.09, WOOD), noise(0.012, 2500, 9000) * strike(0.012, 0.012, 0.0005)),
                  0.12, 0.25)


@clip(INTERFACE)
def toggle():
    return placed(mix(ring(note("E5"), 0.07, WOOD), (0.055, ring(note("B5"), 0.1, WOOD))), 0.12, 0.25)


@clip(INTERFACE)
def open():
    return placed(mix(whoosh(0.3, (0, 500), (0.3, 3500), peak=0.5) * 0.5, bells(0.06, 0.4, "D5", "A5") * 0.6), 0.3, 0.5)


@clip(INTERFACE)
def close():
    return placed(mix(whoosh(0.25, (0, 3000), (0.25, 450), peak=0.3) * 0.5, bells(0.06, 0.3, "A5", "D5") * 0.5),
                  0.25, 0.4)


@clip(INTERFACE + 2)
def confirm():
    return placed(bells(0.08, 0.6, "E5", "A5", "B5"), 0.3)


@clip(INTERFACE + 1)
def refuse():
    muted = ((1, 1), (1.02, 0.8), (2, 0.3), (3.01, 0.15))
    return placed(mix(ring(note("D4"), 0.16, muted), (0.11, ring(note("A3"), 0.25, muted))), 0.15, 0.3, 1500)


@clip(INTERFACE + 2)
def notice():
    return placed(bells(0.13, 0.9, "B5", "E6"), 0.35, 0.9)


@clip(INTERFACE + 4)
def reward():
    shimmer = noise(1.2, 5000, 12000) * curve(1.2, (0, 0), (0.3, 0.12), (1.2, 0))
    return placed(mix(bells(0.085, 1.3, "D5", "A5", "B5", "E6"), (0.1, shimmer)), 0.4, 1.2)


@clip(INTERFACE + 2)
def buy():
    return placed(mix(ring(note("B6"), 0.12, COIN) * 0.7, (0.07, ring(note("E7"), 0.4, COIN) * 0.6),
                      ring(note("E5"), 0.15, WOOD)), 0.2, 0.5)


@clip(INTERFACE)
def key_captured():
    return placed(mix(thump(0.05, 300, 140) * 0.6, ring(2100, 0.03, METAL) * 0.3,
                      (0.06, ring(note("A5"), 0.25, GLASS))),
                  0.15, 0.3)


@clip(INTERFACE + 3)
def install():
    return placed(mix(thump(0.12, 240, 90) * 0.8, ring(620, 0.12, METAL) * 0.25, (0.07, ring(930, 0.16, METAL) * 0.3)),
                  0.2, 0.35)


@clip(INTERFACE + 1)
def remove():
    return placed(mix(ring(930, 0.08, METAL) * 0.3, (0.03, whoosh(0.2, (0, 400), (0.2, 1800), peak=0.3) * 0.6)),
                  0.2, 0.35)


# --- shots ------------------------------------------------------------------------------------------------------------

@clip(SHOT, often=True)
def cannon():
    return placed(mix(crack(1, (0.045, 0.5)), thump(0.22, 300, 75, 0.02) * 0.7, burst(0.3, 9000, 500, 0.03) * 0.9),
                  0.2, 0.5, 3500)


@clip(SHOT + 2, often=True)
def heavy_cannon():
    return placed(mix(crack(1.6, (0.05, 0.8), (0.13, 0.5), (0.24, 0.25)), thump(0.7, 210, 36, 0.04, 2.5) * 0.8,
                      burst(0.6, 8000, 200, 0.045) * 0.9), 0.3, 0.9, 3000)


@clip(SHOT - 2, often=True)
def gatling():
    return placed(mix(thump(0.1, 320, 90, 0.015), burst(0.08, 9000, 900, 0.012) * 0.8, ring(1300, 0.04, METAL) * 0.07),
                  0.1, 0.2, 2500)


@clip(SHOT + 1)
def rail_gun():
    crack = noise(0.02, 1500, 14000) * strike(0.02, 0.015, 0.0003) * 3
    slide = tone(glide(0.6, 5200, 110, 0.035), 0.6, saw(3, 5)) * strike(0.6, 0.5)
    wire = ring(233, 0.8, ((1, 0.5), (2.01, 0.5), (3.03, 0.4), (5.08, 0.3), (7.1, 0.2))) * wobble(0.8, 31, 0.3)
    return placed(mix(crack, slide * 0.5, thump(0.35, 170, 38), wire * 0.14), 0.3, 0.9)


@clip(SHOT - 1, often=True)
def pulse_laser():
    pitch = glide(0.2, 2300, 420, 0.032)
    return placed(mix(tone(pitch, 0.2, (1, 0.25, 0.2, 0.05)) * strike(0.2, 0.2),
                      tone(pitch * 1.498, 0.2) * strike(0.2, 0.12) * 0.35,
                      noise(0.03, 3000, 10000) * strike(0.03, 0.02) * 0.5), 0.18, 0.35)


@clip(LOOP, loop=True)
def beam_loop():
    light = hum(2, 146.8, saw(7), 1) + 0.6 * hum(2, 220, saw(9), 1.5) + 0.5 * hum(2, 587.3, (1, 0.3), 2)
    light = sweep(light, 1500 * wobble(2, 3, 0.4), 0.8, wrap=True)
    return light * wobble(2, 11, 0.12) + noise(2, 3500, 9000) * wobble(2, 17, 0.4) * 0.25


@clip(SHOT)
def plasma():
    pitch = glide(0.5, 620, 85, 0.06) * (1 + 0.12 * np.sin(2 * np.pi * 28 * clock(0.5)))
    return placed(mix(tone(pitch, 0.5, (1, 0.5, 0.2, 0.1)) * strike(0.5, 0.45, 0.01), burst(0.4, 2600, 220, 0.07) * 0.6,
                      crackle(0.3, 90) * strike(0.3, 0.3) * 0.6), 0.25)


@clip(LOOP + 1, loop=True)
def flame_loop():
    roar = sweep(noise(2, 50, 12000, 4), 900 * wobble(2, 4, 0.3) * wobble(2, 9, 0.25), steep=1.2, wrap=True)
    return roar * wobble(2, 7, 0.2) * 2 + crackle(2, 60) * 0.5 + noise(2, 2500, 8000) * 0.12


@clip(SHOT, often=True)
def rocket():
    return placed(mix(thump(0.2, 200, 60) * 0.7, burst(0.15, 6000, 800) * 0.5,
                      (0.03, whoosh(0.9, (0, 500), (0.25, 2200), (0.9, 500), peak=0.2) * 1.2),
                      (0.03, whoosh(0.9, (0, 120), (0.3, 350), (0.9, 90), peak=0.25) * 1.2)), 0.2, 0.7, 2500)


@clip(SHOT + 1)
def torpedo():
    tube = tone(glide(0.9, 130, 62, 0.12), 0.9, (1, 0.6, 0.3, 0.15)) * strike(0.9, 0.9, 0.02)
    return placed(mix(thump(0.3, 150, 42) * 0.8, tube * 0.7, (0.08, whoosh(0.9, (0, 900), (0.9, 180), peak=0.15))),
                  0.35, 1.1, 1500)


@clip(SHOT - 3)
def mine():
    return placed(mix(thump(0.15, 180, 70), ring(510, 0.2, METAL) * 0.35, (0.2, ring(note("B5"), 0.09, WOOD) * 0.35),
                      (0.33, ring(note("B5"), 0.14, WOOD) * 0.35)), 0.2)


@clip(SHOT, often=True)
def harpoon():
    chain = mix(*((0.07 + 0.035 * i + random(0, 0.01), ring(random(1500, 2600), 0.06, METAL) * 0.45 * 0.93 ** i)
                  for i in range(14)))
    return placed(mix(thump(0.12, 230, 90) * 0.6, ring(294, 0.5, METAL) * 0.35,
                      burst(0.1, 7000, 900) * 0.5, chain), 0.2)


@clip(SHOT - 2, often=True)
def acid():
    drops = ((random(0, 0.3),
              tone(glide(0.06, f, f * 2.2, -0.06), 0.06) * strike(0.06, 0.06, 0.008) * random(0.1, 0.4))
             for f in random(280, 900, 14))
    return placed(mix(whoosh(0.35, (0, 2800), (0.35, 700), peak=0.15), thump(0.15, 260, 90) * 0.5, *drops), 0.15, 0.35)


@clip(LOOP, loop=True)
def siphon_loop():
    t = clock(2)
    gulp = (t * 3) % 1  # three a second, each falling
    pitch = 260 * 0.5 ** gulp
    drain = np.sin(2 * np.pi * np.cumsum(pitch) / RATE * round(np.sum(pitch) / RATE) / (np.sum(pitch) / RATE))
    envelope = np.sin(np.pi * gulp) ** 1.5
    air = sweep(noise(2, 100, 9000, 2), 2400 * 0.25 ** gulp, steep=1.5, kind="band", wrap=True)
    return drain * envelope * 0.5 + air * (0.3 + 0.7 * envelope) * 1.4 + hum(2, 73.4, (1, 0.5, 0.3, 0.1)) * 0.4


@clip(SHOT + 1)
def gravity():
    bend = tone(curve(1.1, (0, 170), (0.35, 42), (1.1, 58)), 1.1, (1, 0.6, 0.35, 0.2, 0.1))
    pull = whoosh(0.5, (0, 2500), (0.5, 150), peak=0.85)
    return placed(mix(drive(bend, 2.5) * curve(1.1, (0, 0), (0.03, 0.5), (0.35, 1), (1.1, 0)) * wobble(1.1, 13, 0.25),
                      pull * 0.7),
                  0.4, 1.2, 1500)


@clip(SHOT)
def tesla():
    arcs = crackle(0.45, 500, 1200, 11000) * 3
    buzz = drive(tone(100 + 15 * np.sin(2 * np.pi * 23 * clock(0.45)), 0.45, saw(20, 40)), 3)
    buzz = sweep(buzz, 1200, steep=2, kind="high") * 2.5
    gate = np.repeat(random(0.1, 1, 30) ** 2, int(0.45 * RATE) // 30 + 1)[:int(0.45 * RATE)]
    gate = ndimage.uniform_filter1d(gate, 200)
    return placed(mix((arcs + buzz) * gate * strike(0.45, 0.7),
                      thump(0.12, 200, 70) * 0.4), 0.2)


@clip(SHOT - 4)
def charge():
    rise = curve(1, (0, 110), (1, 440))
    body = sweep(tone(rise, 1, saw(6)) + tone(rise * 1.504, 1, saw(4)) * 0.5, rise * 5, 1)
    return placed(mix(body * curve(1, (0, 0), (0.9, 1), (1, 0)), whoosh(1, (0, 800), (1, 5000), peak=0.92) * 0.4), 0.25)


# --- hits and explosions ----------------------------------------------------------------------------------------------

@clip(HIT, often=True)
def hit_hull():
    """Plates that beat against each other, without a ground note: a clang, no bell. The blow itself is the gun's."""
    plate = random(330, 430)
    plates = (ring(plate * by, decay, METAL[1:]) for by, decay in ((1, 0.75), (random(1.15, 1.25), 0.65), (1.7, 0.5)))
    return placed(mix(*plates,
                      noise(0.015, 2500, 12000) * strike(0.015, 0.012, 0.0003) * 3, thump(0.09, 380, 170, 0.015) * 0.6,
                      (0.03, crackle(0.25, 60, 2500, 11000) * strike(0.25, 0.25))), 0.2, 0.45, 4000)


@clip(HIT, often=True)
def hit_shield():
    t = clock(0.5)
    film = sum(a * np.sin(2 * np.pi * f * t + 3 * np.sin(2 * np.pi * 9 * t) * 0.5 ** (t / 0.1)) * strike(0.5, d, 0.004)
               for f, a, d in ((293, 1, 0.5), (440, 0.6, 0.4), (659, 0.4, 0.3), (1480, 0.2, 0.2)))
    return placed(mix(film * 0.5, whoosh(0.3, (0, 4500), (0.3, 900), peak=0.08) * 0.6), 0.3, 0.7)


@clip(HIT - 2, often=True)
def hit_energy():
    return placed(mix(burst(0.2, 9000, 1800, 0.05, 0) * 0.5, crackle(0.2, 220) * strike(0.2, 0.25) * 2,
                      tone(glide(0.15, 900, 160, 0.03), 0.15) * strike(0.15, 0.15) * 0.6), 0.15, 0.35)


@clip(HIT - 2, often=True)
def hit_acid():
    return placed(mix(noise(0.6, 2500, 11000) * strike(0.6, 0.7, 0.02) * wobble(0.6, 19, 0.3),
                      crackle(0.6, 150, 1500, 8000) * strike(0.6, 0.8) * 1.5, thump(0.1, 300, 110) * 0.5), 0.12, 0.3)


def explosion(seconds, weight, debris):
    """A crack, a blow that falls below hearing, a cloud that grows dull, and what rains down after it."""
    cloud = sweep(noise(seconds, 60, 9000, 3), glide(seconds, 2600, 160, 0.14 * weight), steep=1.5)
    return placed(mix(
        noise(0.03, 800, 14000) * strike(0.03, 0.02, 0.0005) * 2,
        thump(seconds * 0.6, 120 / weight ** 0.3, 30, 0.09 * weight ** 0.5, 3) * 1.2,
        drive(burst(seconds, 7000, 90, 0.07 * weight, 3) * wobble(seconds, 9, 0.15), 1.8) * 0.8,
        (0.05 * weight, cloud * strike(seconds, seconds * 1.7, 0.08 * weight) * 2.2),
        (0.12, crackle(seconds, debris, 500, 6000) * strike(seconds, seconds * 1.5) * 2.5)),
        0.4, 0.8 + seconds * 0.5, 1800)


@clip(-19, often=True)
def explosion_small():
    return explosion(0.8, 0.7, 60)


@clip(-17)
def explosion_medium():
    return explosion(1.6, 1.2, 70)


@clip(-15)
def explosion_large():
    return mix(explosion(2.6, 2, 60), (0.16, explosion(1.8, 1.4, 40) * 0.6))


@clip(-20)
def drone_explosion():
    return mix(explosion(0.45, 0.45, 90), ring(520, 0.25, METAL) * 0.15,
               (0.03, tone(glide(0.3, 1400, 180, 0.07), 0.3, (1, 0, 0.3)) * strike(0.3, 0.3) * 0.2))


# These three are for ships, asteroids and drones that have no record for their explosion.

@clip(-16)
def explosion_01():
    return mix(explosion(2, 1.6, 70), ring(140, 0.9, METAL) * 0.12)


@clip(-18)
def explosion_08():
    return mix(explosion(1.4, 1.5, 30) * 0.8, (0.04, crackle(1.1, 140) * strike(1.1, 0.9) * 0.9))


@clip(-20)
def explosion_10():
    return mix(explosion(0.55, 0.5, 110), ring(760, 0.2, METAL) * 0.12)


@clip(-16)
def singularity():
    fall = whoosh(0.4, (0, 300), (0.4, 5000), peak=0.95) + tone(curve(0.4, (0, 60), (0.4, 330)), 0.4, saw(4)) \
        * curve(0.4, (0, 0), (0.37, 0.5), (0.4, 0))
    return mix(fall * 0.7, (0.43, explosion(2.2, 2.2, 20)))


# --- devices ----------------------------------------------------------------------------------------------------------

@clip(EVENT)
def teleport():
    grains = (((0.02 * i), ring(note(random_note) * 2, 0.18, GLASS) * 0.25 * (1 - i / 24))
              for i, random_note in enumerate("A4 E5 D5 B4 G4 D5 C#5 A4 F#4 C#5 B4 E5 A4 E5 D5 B4 A5 E6".split()))
    return placed(mix(whoosh(0.14, (0, 400), (0.14, 6000), peak=0.8), (0.12, thump(0.3, 260, 55)),
                      (0.12, mix(*grains))),
                  0.4, 1.0)


@clip(EVENT - 4)
def stealth_on():
    glass = sum(tone(note(n) * curve(0.9, (0, 1), (0.9, 0.94)), 0.9, saw(5, 12)) for n in ("D4", "A4", "E5", "B5"))
    return placed(sweep(glass, glide(0.9, 5000, 120, 0.17), 1.5) * strike(0.9, 1.6, 0.03), 0.45, 1.1)


@clip(-17)
def warp():
    stretch = sum(tone(np.exp(curve(0.3, (0, np.log(f)), (0.3, np.log(f * 4)))), 0.3, saw(4, 8))
                  for f in (73.4, 110, 165))
    rise = (stretch * 0.25 + whoosh(0.3, (0, 250), (0.3, 4500), peak=0.95)) * curve(0.3, (0, 0), (0.27, 1), (0.3, 0))
    gone = mix(thump(1.2, 180, 32, 0.1, 3), whoosh(1.4, (0, 5000), (1.4, 200), peak=0.03),
               bells(0, 1.5, "D5", "A5") * 0.2)
    return placed(mix(rise, (0.28, gone)), 0.45, 2.0, 2500)


@clip(EVENT + 1)
def emp():
    buzz = tone(glide(0.9, 900, 45, 0.14), 0.9, saw(12, 24)) * strike(0.9, 0.9)
    return placed(mix(drive(buzz, 2) * 0.6 * wobble(0.9, 40, 0.3), thump(0.6, 140, 32, 0.06, 3),
                      crackle(0.8, 120) * strike(0.8, 0.8) * 1.5), 0.35, 1.0)


@clip(EVENT - 3)
def decoy():
    pop = mix(thump(0.1, 420, 130, 0.015), burst(0.12, 5000, 900, 0.02) * 0.5)
    return placed(mix(pop, (0.09, pop * 0.8), (0.17, pop * 0.6), (0.2, bells(0.05, 0.3, "B6", "E6") * 0.15)), 0.25)


@clip(EVENT - 4)
def shield_on():
    film = sum(tone(note(n) * curve(0.8, (0, 0.75), (0.12, 1), (0.8, 1)), 0.8, saw(4, 10)) for n in ("D4", "A4", "E5"))
    return placed(mix(sweep(film, np.exp(curve(0.8, (0, 5), (0.15, 8.2), (0.8, 5.5))), 1.2)
                      * strike(0.8, 1.2, 0.05) * 0.4,
                      whoosh(0.4, (0, 500), (0.4, 4000), peak=0.35) * 0.5, thump(0.15, 160, 60) * 0.4), 0.4, 0.9)


@clip(EVENT - 2)
def afterburner():
    return placed(mix(thump(0.3, 160, 45, 0.04, 2), burst(0.15, 7000, 900) * 0.5,
                      whoosh(1.3, (0, 700), (0.15, 2600), (1.3, 400), peak=0.12, width=0.9),
                      whoosh(1.3, (0, 110), (0.2, 260), (1.3, 80), peak=0.15) * 1.3), 0.2, 0.8, 2200)


@clip(EVENT - 3)
def fortify():
    plates = ((0.09 * i, mix(ring(f, 0.35, METAL) * 0.35, thump(0.14, 200, 70) * 0.5))
              for i, f in enumerate((588, 495, 393)))
    return placed(mix(*plates, (0.27, tone(note("D3"), 0.7, saw(4, 10)) * strike(0.7, 0.9, 0.03) * 0.3)), 0.3, 0.8)


@clip(EVENT - 3)
def arming():
    """Each beep sooner than the last."""
    beeps = ((at, tone(note("B5"), 0.05, (1, 0.3, 0.2)) * strike(0.05, 0.12, 0.003) * 0.5)
             for at in np.cumsum([0, 0.3, 0.25, 0.21, 0.18, 0.15, 0.12, 0.1, 0.08, 0.07]))
    return placed(mix(thump(0.1, 220, 90) * 0.5, *beeps), 0.2, 0.4)


@clip(LOOP - 2, loop=True)
def repair_loop():
    t = clock(3)
    welding = np.clip(np.sin(2 * np.pi * t) + 0.4 * np.sin(2 * np.pi * t * 7 / 3 + 1), 0, 1)
    welding = ndimage.uniform_filter1d(welding, 900, mode="wrap")
    sparks = crackle(3, 300, 2500, 11000) * 2.5 + sweep(hum(3, 120, saw(20, 40)), 3000, steep=1, kind="band") * 0.5
    servo = tone(whole(392, 3) + 60 * np.sin(2 * np.pi * t * 2 / 3), 3, (1, 0.3, 0.2)) * (1 - welding) * 0.1
    return sparks * welding + servo + hum(3, 98, (1, 0.4)) * 0.12


@clip(LOOP, loop=True)
def engine_loop():
    rumble = sweep(noise(4, 30, 6000, 5), 260 * wobble(4, 0.75, 0.2), steep=1.5, wrap=True)
    return rumble * 2.2 + hum(4, 73.4, saw(3, 10), 0.5) * 0.45 * wobble(4, 6, 0.08) \
        + hum(4, 220, saw(4, 8), 0.75) * 0.25 + noise(4, 500, 2500, 4) * wobble(4, 1.25, 0.2) * 0.35


@clip(EVENT - 2)
def drone_launch():
    return placed(mix(thump(0.12, 240, 80) * 0.7, ring(700, 0.12, METAL) * 0.15,
                      (0.05, tone(curve(0.45, (0, 260), (0.45, 1100)), 0.45, (1, 0.3, 0.15))
                       * curve(0.45, (0, 0), (0.1, 0.4), (0.45, 0))),
                      (0.05, whoosh(0.5, (0, 700), (0.5, 3800), peak=0.3))), 0.25)


# --- what happens to the player's own ship ----------------------------------------------------------------------------

@clip(EVENT)
def shield_lost():
    """The film of `shield_on` tears: its chord falls apart, and splinters follow."""
    film = sum(tone(note(n) * curve(0.9, (0, 1), (0.1, 1), (0.9, end)), 0.9, saw(5, 12))
               for n, end in (("D4", 0.5), ("A4", 0.42), ("E5", 0.35)))
    splinters = ((random(0.04, 0.4), ring(random(1800, 4200), 0.25, GLASS) * random(0.05, 0.2)) for _ in range(16))
    return placed(mix(sweep(film, glide(0.9, 6000, 200, 0.15), 1.2) * strike(0.9, 1.1, 0.004) * 0.5, *splinters,
                      noise(0.05, 2000, 12000) * strike(0.05, 0.04, 0.0005) * 1.5, thump(0.4, 200, 40, 0.08) * 0.7),
                  0.35, 1.0)


@clip(EVENT - 1)
def low_armor():
    """Two calls of a horn that nobody takes for a bell of the interface, over a hull that groans."""
    horn = sweep(tone(note("D5"), 0.2, saw(7, 14)) + tone(note("G#4"), 0.2, saw(7, 14)), 2600, 0.8) \
        * curve(0.2, (0, 0), (0.01, 1), (0.15, 0.9), (0.2, 0)) * 0.35
    groan = sweep(tone(curve(1, (0, 92), (0.4, 70), (1, 78)), 1, saw(9, 20)), 420, 1.5) * np.sin(np.pi * clock(1)) * 0.2
    return placed(mix(horn, (0.27, horn), groan), 0.25, 0.7, 2500)


# --- the rest of the game ---------------------------------------------------------------------------------------------

@clip(EVENT - 3, loop=True)
def alarm():
    t = clock(1)
    blow = np.clip(np.minimum(t / 0.04, (0.75 - t) / 0.3), 0, 1)
    horns = np.concatenate([sum(tone(whole(note(n), 1), 1, saw(4, 12)) * blow for n in pair)
                            for pair in (("D4", "A4"), ("C#4", "G4"))])
    return horns + convolve(horns, room(1.5, 2000), wrap=True) * 0.4 + hum(2, 49, (1, 0.5, 0.3), 0.5) * 0.2


@clip(LOOP + 1, loop=True)
def retreat_loop():
    """Rises for ever: each octave fades in below as another fades out above."""
    t = clock(4)
    sound = np.zeros(t.size)
    for octave in range(7):
        place = (octave + t / 4) / 7
        frequency = 32 * 2 ** (octave + t / 4)
        # where one octave ends the loop, the next one begins it: at the same phase
        cycles = 32 * 4 / np.log(2) * 2.0 ** (octave + t / 4)
        sound += np.sin(2 * np.pi * cycles) * np.sin(np.pi * place) ** 2 / (1 + frequency / 900)
    return sound + hum(4, 65.4, saw(4), 0.5) * 0.3 + noise(4, 400, 3000, 3) * wobble(4, 2, 0.4) * 0.3


@clip(EVENT - 3)
def trade():
    coins = (((0.04 * i + random(0, 0.015)), ring(note(n), 0.25, COIN) * random(0.25, 0.5))
             for i, n in enumerate(("E6", "B6", "A6", "E7", "B6")))
    return placed(mix(*coins, thump(0.08, 260, 120) * 0.25, (0.1, bells(0.1, 0.7, "A5", "E6") * 0.5)), 0.25)


@clip(EVENT - 2)
def research_done():
    return placed(mix(bells(0.17, 1.8, "A5", "E6", "D6", "B5"), (0.5, bells(0, 1.6, "G4", "D5") * 0.5),
                      whoosh(1.4, (0, 900), (0.6, 6000), (1.4, 2500), peak=0.45) * 0.12), 0.5, 1.8)


@clip(EVENT - 3)
def quest_new():
    """The theme sets out."""
    return placed(mix(bells(0.2, 1.4, "A4", "E5"), (0.6, ring(note("D5"), 1.6, GLASS)),
                      bells(0.2, 1.0, "A5", "E6") * 0.25), 0.5, 1.8)


@clip(EVENT - 2)
def quest_done():
    """The theme comes home."""
    chord = mix(*(ring(note(n), 2.2, GLASS) for n in ("D4", "A4", "F#5", "D6")))
    return placed(mix(bells(0.17, 1.2, "E5", "B5", "A5"), (0.55, chord * 0.7)), 0.5, 2.0)


@clip(EVENT - 1)
def level_up():
    chord = sum(tone(note(n), 1.9, saw(4, 10)) for n in ("D4", "A4", "E5", "F#5")) \
        * np.sin(np.pi * np.minimum(clock(1.9) / 1.9, 1)) ** 2
    return placed(mix(bells(0.1, 1.5, "D5", "A5", "E6", "F#6"), (0.1, sweep(chord, 1800) * 0.2)), 0.5, 2.0)


@clip(EVENT)
def reinforcements():
    def horn(name, seconds):
        return sweep(tone(note(name), seconds, saw(6, 20)) + tone(note(name) * 1.004, seconds, saw(6, 20)),
                     curve(seconds, (0, 300), (0.12, 3200), (seconds, 700))) \
            * curve(seconds, (0, 0), (0.06, 1), (seconds, 0))
    return placed(mix(horn("D4", 0.5), horn("A3", 0.5) * 0.7, (0.38, horn("A4", 1.0)), (0.38, horn("D4", 1.0) * 0.7)),
                  0.5, 1.8, 2000)


def ending(*chords):
    """Soft brass: (time, length, notes)."""
    parts = []
    for at, seconds, names in chords:
        for n in names.split():
            breath = np.sin(np.pi * np.minimum(clock(seconds) / seconds, 1) ** 0.6) ** 1.2
            body = tone(note(n), seconds, saw(5, 16)) + tone(note(n) * 1.003, seconds, saw(5, 16))
            parts.append((at, sweep(body, 300 + 1700 * breath) * breath * 0.3))
    return placed(mix(*parts), 0.5, 2.5, 2500)


@clip(EVENT)
def victory():
    return mix(ending((0, 1.0, "G2 D4 B4 E5"), (0.75, 1.0, "A2 E4 C#5"), (1.5, 2.6, "D3 A3 F#4 D5 A5")),
               (1.55, bells(0.09, 1.8, "D6", "A6", "E7") * 0.12))


@clip(EVENT - 1)
def defeat():
    return ending((0, 1.2, "Bb2 F4 D5"), (0.9, 1.2, "G2 D4 Bb4"), (1.8, 2.8, "D2 A3 D4 F4"))


if __name__ == "__main__":
    for name in sys.argv[1:] or CLIPS:
        make, level, loop, takes = CLIPS[name]
        for number, speed in enumerate(takes, 1):
            take = name if number == 1 else f"{name}.{number}"
            seed(take)
            save(finish(at_speed(make(), speed), level, loop), f"Sounds/{take}.ogg", 6 if loop else 3)
