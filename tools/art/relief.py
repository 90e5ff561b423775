"""A ship as a relief: a height map with colours, shaped with a few tools and lit like everything else in the game.

Lengths are cells of the ship's layout. x runs from the tail to the nose, y from the long axis outwards: only the upper
half is shaped, `picture` mirrors it. A shape is a signed distance field, negative inside.
Needs Debian's python3-numpy, python3-scipy and python3-pil.
"""
import numpy as np
from PIL import Image, ImageDraw
from scipy.ndimage import distance_transform_edt, gaussian_filter
from scipy.spatial import cKDTree

SUN = np.array([-.46, -.60, .66])
COLD = np.array([.62, .62, .30])


def rgb(text):
    return np.array([int(text[i:i + 2], 16) for i in (0, 2, 4)], np.float32) / 255


def smooth(value, low=0., high=1.):
    value = np.clip((value - low) / (high - low), 0, 1)
    return value * value * (3 - 2 * value)


def outlines(cells):
    """The borders of the filled cells as closed loops of the edges' middles."""
    filled = np.pad(cells, 1)
    follow = {}
    for row, column in np.argwhere(filled):
        corners = [(column, row), (column + 1, row), (column + 1, row + 1), (column, row + 1)]
        beside = [(row - 1, column), (row, column + 1), (row + 1, column), (row, column - 1)]
        for i, neighbour in enumerate(beside):
            if not filled[neighbour]:
                follow.setdefault(corners[i], []).append(corners[(i + 1) % 4])
    while follow:
        start = point = next(corner for corner, ways in follow.items() if len(ways) == 1)
        loop, came = [], (0, 0)
        while True:
            ways = follow[point]
            # Where two cells meet at a corner, turn right and stay with the cell that we follow.
            way = max(ways, key=lambda w: came[0] * (w[1] - point[1]) - came[1] * (w[0] - point[0]))
            ways.remove(way)
            if not ways:
                del follow[point]
            loop.append(((point[0] + way[0]) / 2 - 1, (point[1] + way[1]) / 2 - 1))
            came, point = (way[0] - point[0], way[1] - point[1]), way
            if point == start:
                break
        yield loop


def straighten(points, tolerance):
    """Drops the points that stand less than `tolerance` off the line (Douglas and Peucker), so that stairs become edges."""
    def between(first, last):
        if last <= first + 1:
            return []
        a, b = points[first], points[last]
        along = b - a
        length = np.hypot(*along)
        offset = points[first + 1:last] - a
        away = np.abs(along[0] * offset[:, 1] - along[1] * offset[:, 0]) / length if length else np.hypot(*offset.T)
        far = int(away.argmax())
        if away[far] < tolerance:
            return []
        middle = first + 1 + far
        return between(first, middle) + [middle] + between(middle, last)

    points = np.array(points + points[:1], float)
    far = int(np.hypot(*(points - points[0]).T).argmax())
    keep = [0] + between(0, far) + [far] + between(far, len(points) - 1)
    return points[keep]


class Relief:
    def __init__(self, side, pixels, seed=1, coarse=1):
        self.side, self.big = side, pixels * 2                  # shaped at twice the size, then averaged
        self.scale = self.big / side                            # pixels a cell
        self.coarse = coarse                                    # how many of these cells make one of the ship's
        self.half = self.big // 2
        self.x = ((np.arange(self.big, dtype=np.float32) + .5) / self.scale)[None, :]
        self.y = ((self.half - .5 - np.arange(self.half, dtype=np.float32)) / self.scale)[:, None]
        self.random = np.random.RandomState(seed)
        shape = (self.half, self.big)
        self.height = np.zeros(shape, np.float32)
        self.color = np.full(shape + (3,), .5, np.float32)
        self.shine = np.full(shape, .35, np.float32)            # how polished the surface is
        self.glow = np.zeros(shape + (3,), np.float32)          # light of its own
        self.dark = np.zeros(shape, np.float32)                 # soot, gaps and holes
        self.opacity = np.zeros(shape, np.float32)
        self.coat = None                                        # changes the colours of the whole ship, both halves

    # Shapes

    def blur(self, field, cells):
        """A blur that sees the other half."""
        reach = min(self.half, int(cells * self.scale * 3) + 2)
        both = np.concatenate([field, field[::-1][:reach]])
        return gaussian_filter(both, cells * self.scale, mode='nearest', truncate=3)[:self.half]

    def distance(self, inside):
        """The distance field of a mask."""
        both = np.pad(np.concatenate([inside, inside[::-1]]), 1)
        field = distance_transform_edt(~both) - distance_transform_edt(both)
        field = gaussian_filter(field[1:-1, 1:-1].astype(np.float32), 1.1, mode='nearest')
        return field[:self.half] / self.scale

    def region(self, cells, tolerance=.45, grow=.12, soft=0.):
        """The cells' common shape: stairs become straight edges; `soft` rounds it."""
        image = Image.new('1', (self.big, self.big))
        pen = ImageDraw.Draw(image)
        loops = [straighten(loop, tolerance * self.coarse if len(loop) > 12 * self.coarse else .2) for loop in outlines(cells)]
        area = lambda p: np.sum(p[:, 0] * np.roll(p[:, 1], -1) - np.roll(p[:, 0], -1) * p[:, 1])
        for loop in sorted(loops, key=lambda p: -abs(area(p))):
            pen.polygon([tuple(point) for point in loop * self.scale], fill=int(area(loop) > 0))
        field = self.distance(np.array(image)[:self.half])
        if soft:
            field = self.blur(field, soft)
        edge = .04 + (.9 * soft if soft else 0)                 # the picture ends where the cells do
        return np.maximum(field - grow, self.box(edge, self.side - edge, -self.side, self.side / 2 - edge, 4 * soft + .1))

    def open(self, shape, radius):
        """Takes off what is thinner than `radius` to each side."""
        return self.distance(shape < -radius) - radius

    def box(self, x0, x1, y0, y1, corner=.08):
        dx = np.abs(self.x - (x0 + x1) / 2) - (x1 - x0) / 2 + corner
        dy = np.abs(self.y - (y0 + y1) / 2) - (y1 - y0) / 2 + corner
        return np.hypot(np.maximum(dx, 0), np.maximum(dy, 0)) + np.minimum(np.maximum(dx, dy), 0) - corner

    def disc(self, x, y, radius):
        return np.hypot(self.x - x, self.y - y) - radius

    def bar(self, x0, y0, x1, y1, radius):
        """A line with round ends."""
        dx, dy = x1 - x0, y1 - y0
        t = np.clip(((self.x - x0) * dx + (self.y - y0) * dy) / max(dx * dx + dy * dy, 1e-6), 0, 1)
        return np.hypot(self.x - x0 - t * dx, self.y - y0 - t * dy) - radius

    def cover(self, shape):
        return np.clip(.5 - shape * self.scale, 0, 1)

    # Tools

    def add(self, shape, height, bevel, color=None, shine=None, round_=False):
        """Lays a body on the surface: flat with a bevelled edge, or round like a dome."""
        rise = np.clip(-shape / bevel, 0, 1)
        rise = np.sqrt(1 - (1 - rise) ** 2) if round_ else rise * (1.5 - .5 * rise)
        cover = self.cover(shape)
        self.height += height * rise
        self.tint(cover, color, shine)

    def deck(self, shape, height, bevel, color=None, shine=None, round_=False):
        """Like `add`, but hides the plates and seams below."""
        cover = self.cover(shape)
        self.height += (self.blur(self.height, .35) - self.height) * cover
        self.dark *= 1 - cover
        self.add(shape, height, bevel, color, shine, round_)

    def tint(self, cover, color=None, shine=None):
        if color is not None:
            self.color += (color - self.color) * cover[..., None]
        if shine is not None:
            self.shine += (shine - self.shine) * cover

    def groove(self, shape, width, depth=.06, dark=.45, only=None):
        """Cuts a line along the edge of a shape."""
        width = max(width, 2.2 / self.scale)
        line = np.clip(1.35 - np.abs(shape) / width * 1.35, 0, 1)
        if only is not None:
            line = line * only
        self.height -= line * depth
        self.dark = np.maximum(self.dark, line * dark)

    def shineout(self, cover, color, strength=1., halo=.25):
        """Makes a place glow, with a halo on what is around it."""
        light = cover * strength
        if halo:
            light = light + self.blur(cover.astype(np.float32), halo) * strength * .5
        self.glow += light[..., None] * color

    def panels(self, smallest, slant=0., split=.8):
        """Cuts the surface into plates: for each pixel a number, and a distance to the nearest seam."""
        reach = self.side * (1 + abs(slant))
        fine = 24                                              # steps a cell
        wide, high = int(reach * fine), int(self.side / 2 * fine) + 1
        label, edge = np.zeros((high, wide), np.int32), np.zeros((high, wide), np.float32)
        boxes, count = [(0, 0, wide, high)], 0
        while boxes:
            left, top, right, bottom = boxes.pop()
            width, height = (right - left) / fine, (bottom - top) / fine
            if max(width, height) < smallest * 2 or (max(width, height) < smallest * 4 and self.random.random() > split):
                count += 1
                label[top:bottom, left:right] = count
                a = np.arange(right - left)[None, :] + .5
                b = np.arange(bottom - top)[:, None] + .5
                edge[top:bottom, left:right] = np.minimum(np.minimum(a, right - left - a), np.minimum(b, bottom - top - b)) / fine
                continue
            cut = self.random.uniform(.35, .65)
            if width * self.random.uniform(.75, 1.35) > height:
                middle = left + int((right - left) * cut)
                boxes += [(left, top, middle, bottom), (middle, top, right, bottom)]
            else:
                middle = top + int((bottom - top) * cut)
                boxes += [(left, top, right, middle), (left, middle, right, bottom)]
        column = np.clip((self.x + slant * self.y + max(0, -slant) * self.side / 2) * fine, 0, wide - 1).astype(int)
        row = np.clip(self.y * fine, 0, high - 1).astype(int)
        row, column = np.broadcast_arrays(row, column)
        return label[row, column], edge[row, column], count + 1

    def webs(self, spacing):
        """Irregular panes as in an insect's wing: number, distance to the nearest vein, and where each has its middle."""
        rows, columns = int(self.side / 2 / spacing) + 2, int(self.side / spacing) + 2
        x, y = np.meshgrid(np.arange(columns) - .5, np.arange(rows) - .5)
        middles = np.stack([x.ravel(), y.ravel()], 1) + self.random.uniform(-.42, .42, (x.size, 2))
        middles = middles * spacing
        points = np.stack([a.ravel() for a in np.broadcast_arrays(self.x, self.y)], 1)
        away, index = cKDTree(middles).query(points, k=2)
        shape = self.height.shape
        return index[:, 0].reshape(shape), ((away[:, 1] - away[:, 0]) / 2).reshape(shape).astype(np.float32), middles

    def noise(self, cells):
        field = gaussian_filter(self.random.normal(0, 1, self.height.shape).astype(np.float32), cells * self.scale, mode='wrap')
        return field / max(field.std(), 1e-6)

    # Light

    def picture(self):
        """Mirrors the relief and lights it: sun from the upper left, a cold edge at the lower right."""
        both = lambda field: np.concatenate([field, field[::-1]])
        height, color, shine, glow = both(self.height), both(self.color), both(self.shine), both(self.glow)
        dark, opacity = both(self.dark), both(self.opacity)
        scale = self.scale
        height = height - .5 * (opacity < .04)                  # beyond the edge there is no floor that could shade it
        if self.coat:
            color = self.coat(color)

        down, right = np.gradient(height * scale)
        normal = np.stack([-right, -down, np.full_like(height, .8)], axis=2)
        normal /= np.linalg.norm(normal, axis=2, keepdims=True)
        sun = SUN / np.linalg.norm(SUN)
        diffuse = np.clip(normal @ sun, 0, 1)
        half = sun + [0, 0, 1]
        lit = np.clip(normal @ (half / np.linalg.norm(half)), 0, 1)
        gleam = lit ** 60 * .8 + lit ** 14 * .22
        cold = np.clip(normal @ (COLD / np.linalg.norm(COLD)) - .28, 0, 1)

        # Shadows: what stands towards the sun and higher than the ray.
        shadow = np.zeros_like(height)
        slope = SUN[2] / np.hypot(SUN[0], SUN[1])
        for step in np.geomspace(.05, 1.6, 14):
            dx, dy = int(round(step * scale * .61)), int(round(step * scale * .79))
            if dx or dy:
                tower = np.zeros_like(height)
                tower[dy:, dx:] = height[:-dy or None, :-dx or None]
                shadow = np.maximum(shadow, np.clip((tower - height - step * slope * .55) * 7, 0, 1))
        shadow = gaussian_filter(shadow, scale * .03 + .6)
        hollow = (height - gaussian_filter(height, scale * .16)) * 2.4 + (height - gaussian_filter(height, scale * .55)) * .9
        occlusion = np.clip(1 + np.minimum(hollow, 0) * 1.5, .35, 1)
        worn = np.clip(hollow - .10, 0, .35)

        # The large form, so that a ship keeps its volume when it is small on the screen.
        down, right = np.gradient(gaussian_filter(height, scale * .75, mode='constant') * scale)
        form = np.clip(1 - (right * sun[0] + down * sun[1]) * .62, .66, 1.45)
        light = (.20 + 1.06 * diffuse * (1 - shadow * .66)) * occlusion * form
        grain = gaussian_filter(np.random.RandomState(5).normal(0, 1, height.shape).astype(np.float32), 1.1) * .06
        picture = (color * (1 + worn[..., None] * .9)) * (light * (1 + grain) * (1 - dark))[..., None]
        picture += (gleam * shine * (1 - shadow * .8) * (1 - dark))[..., None] * [1, .98, .94]
        picture += (cold * (1 - dark) * occlusion)[..., None] * np.array([.17, .27, .44]) * (.5 + color)
        picture += glow
        picture = picture / (1 + np.maximum(picture - .55, 0) * .55)

        rgba = np.dstack([np.clip(picture, 0, 1) * opacity[..., None], opacity])
        small = rgba.reshape(self.half, 2, self.half, 2, 4).mean((1, 3))
        small[..., :3] /= np.maximum(small[..., 3:], 1e-3)
        return Image.fromarray((np.clip(small, 0, 1) * 255 + .5).astype(np.uint8))
