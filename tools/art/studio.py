"""A small photo studio in Blender: building bricks, a dozen materials, one camera and the light that falls on everything
in the game, from the upper left. Scripts that use it run as `blender -b -P script.py -- arguments`."""
import math
import os
import bpy
import numpy as np
from mathutils import Matrix, Vector

GLOW = {'green': (.25, 1, .42), 'cyan': (.20, .80, 1), 'blue': (.15, .42, 1), 'orange': (1, .36, .06), 'red': (1, .08, .05),
        'purple': (.55, .18, 1), 'yellow': (1, .72, .18), 'white': (.85, .95, 1), 'pink': (1, .25, .70), 'acid': (.55, 1, .08)}
PAINT = {'steel': (.40, .43, .48), 'dark': (.060, .070, .088), 'white': (.70, .73, .76), 'orange': (.75, .23, .03),
         'red': (.55, .045, .03), 'green': (.10, .36, .12), 'blue': (.05, .20, .52), 'purple': (.22, .09, .48),
         'yellow': (.78, .48, .04), 'teal': (.03, .38, .33), 'brass': (.62, .40, .14), 'flesh': (.30, .42, .12),
         'rust': (.30, .13, .06), 'bone': (.62, .56, .42), 'ice': (.45, .72, .85), 'stone': (.22, .20, .18), 'gold': (.90, .58, .12),
         'sand': (.42, .32, .20), 'wine': (.28, .03, .08), 'cloth': (.36, .24, .13), 'ivory': (.74, .70, .62), 'shadow': (.006, .008, .012)}
_materials = {}


def material(name):
    """A paint ("steel"), a light ("glow cyan"), a glass ("glass cyan") or a stone ("gem cyan")."""
    if name in _materials:
        return _materials[name]
    made = _materials[name] = bpy.data.materials.new(name)
    made.use_nodes = True
    nodes, links = made.node_tree.nodes, made.node_tree.links
    body = nodes['Principled BSDF']
    kind, _, colour = name.rpartition(' ')
    if kind == 'glow':
        body.inputs['Base Color'].default_value = (0, 0, 0, 1)
        body.inputs['Emission'].default_value = (*GLOW[colour], 1)
        body.inputs['Emission Strength'].default_value = 2.6
    elif kind == 'glass':
        body.inputs['Base Color'].default_value = (*GLOW[colour], 1)
        body.inputs['Emission'].default_value = (*GLOW[colour], 1)
        body.inputs['Emission Strength'].default_value = .25
        body.inputs['Roughness'].default_value = .08
        body.inputs['Alpha'].default_value = .42
    elif kind == 'gem':
        body.inputs['Base Color'].default_value = (*(part * .42 for part in GLOW[colour]), 1)
        body.inputs['Roughness'].default_value = .22
    else:
        rough, grown = name in ('stone', 'rust', 'bone', 'sand'), name == 'flesh'
        body.inputs['Metallic'].default_value = 0 if rough or grown or name in ('cloth', 'ivory', 'shadow') else .55 if name in ('steel', 'brass', 'gold') else .25
        body.inputs['Roughness'].default_value = .75 if rough or name in ('cloth', 'shadow') else .36
        # Wear: every surface is a little lighter here and darker there.
        noise, ramp, mix = nodes.new('ShaderNodeTexNoise'), nodes.new('ShaderNodeMapRange'), nodes.new('ShaderNodeMixRGB')
        noise.inputs['Scale'].default_value, noise.inputs['Detail'].default_value = (5 if rough else 3.5), 6
        ramp.inputs['To Min'].default_value, ramp.inputs['To Max'].default_value = (.45, 1.5) if rough else (.62, 1.35) if grown else (.72, 1.25)
        ramp.inputs['From Min'].default_value, ramp.inputs['From Max'].default_value = .3, .7
        mix.blend_type, mix.inputs['Fac'].default_value = 'MULTIPLY', 1
        mix.inputs['Color1'].default_value = (*PAINT[name], 1)
        place = nodes.new('ShaderNodeTexCoord')
        links.new(place.outputs['Object'], noise.inputs['Vector'])
        links.new(noise.outputs['Fac'], ramp.inputs['Value'])
        links.new(ramp.outputs['Result'], mix.inputs['Color2'])
        links.new(mix.outputs['Color'], body.inputs['Base Color'])
        if rough:
            bump = nodes.new('ShaderNodeBump')
            bump.inputs['Strength'].default_value = .5
            links.new(noise.outputs['Fac'], bump.inputs['Height'])
            links.new(bump.outputs['Normal'], body.inputs['Normal'])
    return made


def _finish(paint, soft, turn, size=None):
    made = bpy.context.object
    if size:
        made.scale = size
        bpy.ops.object.transform_apply(location=False, rotation=False, scale=True)
    if turn:
        made.rotation_euler = [math.radians(angle) for angle in turn]
    made.data.materials.append(material(paint))
    if soft:
        bevel = made.modifiers.new('edge', 'BEVEL')
        bevel.width, bevel.segments, bevel.limit_method, bevel.angle_limit = soft, 3, 'ANGLE', math.radians(40)
    made.data.use_auto_smooth, made.data.auto_smooth_angle = True, math.radians(40)
    for face in made.data.polygons:
        face.use_smooth = True
    return made


UPRIGHT = {'x': (0, 90, 0), 'y': (90, 0, 0), 'z': None}


def box(x, y, z, width, depth, height, paint='steel', turn=None, soft=.04):
    bpy.ops.mesh.primitive_cube_add(size=1, location=(x, y, z))
    return _finish(paint, soft, turn, (width, depth, height))


def tube(x, y, z, radius, length, paint='steel', axis='x', end=None, turn=None, soft=.025, sides=40):
    """A cylinder, or a cone whose far end (right, back or top) has the radius `end`."""
    bpy.ops.mesh.primitive_cone_add(vertices=sides, radius1=radius, radius2=radius if end is None else end, depth=length,
                                    location=(x, y, z))
    made = _finish(paint, soft, turn or UPRIGHT[axis])
    made.data.auto_smooth_angle = math.radians(40 if sides > 16 else 8)       # what has few sides has facets
    return made


def ball(x, y, z, radius, paint='steel', size=(1, 1, 1), turn=None):
    bpy.ops.mesh.primitive_uv_sphere_add(segments=48, ring_count=24, radius=radius, location=(x, y, z))
    return _finish(paint, 0, turn, size)


def ring(x, y, z, radius, thickness, paint='steel', axis='x', turn=None):
    bpy.ops.mesh.primitive_torus_add(major_radius=radius, minor_radius=thickness, major_segments=64, minor_segments=16,
                                     location=(x, y, z))
    return _finish(paint, 0, turn or UPRIGHT[axis])


def rock(x, y, z, radius, paint='stone', seed=0, roughness=.35, size=(1, 1, 1), detail=5, scale=1.1):
    """A boulder: a ball pushed in and out by two sizes of noise."""
    bpy.ops.mesh.primitive_ico_sphere_add(subdivisions=detail, radius=radius, location=(x, y, z))
    made = bpy.context.object
    for width, strength, kind in ((scale * radius, roughness, 'VORONOI'), (scale * radius * .55, roughness * .5, 'CLOUDS'),
                                  (scale * radius * .16, roughness * .12, 'CLOUDS')):
        texture = bpy.data.textures.new('shape', kind)
        texture.noise_scale = width
        push = made.modifiers.new('shape', 'DISPLACE')
        push.texture, push.strength, push.mid_level = texture, strength * radius, .5
        push.texture_coords = 'OBJECT'
        place = bpy.data.objects.new('place', None)
        place.location = (seed * 7.31 + x, seed * 3.17 + y, seed * 5.9 + z)
        push.texture_coords_object = place
    return _finish(paint, 0, None, size)


def crystal(x, y, z, radius, height, paint, turn=None, sides=6):
    tube(x, y, z, radius, height * .68, paint, 'z', radius * .92, turn, .01, sides)
    lean = Matrix.Rotation(math.radians(turn[0]), 3, 'X') if turn else Matrix.Identity(3)
    if turn:
        lean = Matrix.Rotation(math.radians(turn[1]), 3, 'Y') @ lean
    tip = Vector((x, y, z)) + lean @ Vector((0, 0, height * .47))
    tube(*tip, radius * .92, height * .26, paint, 'z', .01, turn, .0, sides)


def clear():
    bpy.ops.object.select_all(action='SELECT')
    bpy.ops.object.delete()
    for shapes in (bpy.data.meshes, bpy.data.textures):
        for shape in list(shapes):
            if not shape.users:
                shapes.remove(shape)


def lamp(direction, strength, colour, softness):
    data = bpy.data.lights.new('lamp', 'SUN')
    data.energy, data.color, data.angle = strength, colour, math.radians(softness)
    made = bpy.data.objects.new('lamp', data)
    made.rotation_euler = Vector(direction).to_track_quat('Z', 'Y').to_euler()
    bpy.context.collection.objects.link(made)


def photograph(size, samples=48, above=False, around=-58, high=34, fill=.94, bloom=True, width=None):
    """Takes a picture of everything that was built, as rows of red, green, blue and alpha. The camera sees all of it, or
    `width` around the middle of the world."""
    scene = bpy.context.scene
    view = Matrix.Identity(3)
    if not above:
        a, h = math.radians(around), math.radians(high)
        direction = Vector((math.cos(a) * math.cos(h), math.sin(a) * math.cos(h), math.sin(h)))
        view = direction.to_track_quat('Z', 'Y').to_matrix()
    bpy.context.view_layer.update()
    graph, corners = bpy.context.evaluated_depsgraph_get(), []
    for thing in scene.objects:
        if thing.type == 'MESH':
            solid = thing.evaluated_get(graph)
            mesh = solid.to_mesh()
            points = np.empty(len(mesh.vertices) * 3)
            mesh.vertices.foreach_get('co', points)
            corners.append(points.reshape(-1, 3) @ np.array(solid.matrix_world.to_3x3()).T + np.array(solid.matrix_world.translation))
            solid.to_mesh_clear()
    seen = np.concatenate(corners) @ np.array(view)
    low, high_ = seen.min(0), seen.max(0)
    middle = np.zeros(3) if width else (low + high_) / 2

    data = bpy.data.cameras.new('camera')
    data.type, data.ortho_scale = 'ORTHO', width or max(high_[:2] - low[:2]) / fill
    camera = bpy.data.objects.new('camera', data)
    camera.matrix_world = Matrix.Translation(view @ Vector((middle[0], middle[1], high_[2] + 5))) @ view.to_4x4()
    scene.collection.objects.link(camera)
    scene.camera = camera
    # The lamps turn with the camera, so that light always comes from the upper left of the picture.
    lamp(view @ Vector((-.62, .66, .62)), 3.6, (1, .96, .90), 6)
    lamp(view @ Vector((.75, -.50, .05)), 1.5, (.42, .68, 1), 12)

    if not scene.world:
        scene.world = bpy.data.worlds.new('World')
    scene.world.use_nodes = True
    scene.world.node_tree.nodes['Background'].inputs[0].default_value = (.30, .38, .52, 1)
    scene.world.node_tree.nodes['Background'].inputs[1].default_value = .55
    scene.render.engine, scene.cycles.samples, scene.cycles.use_denoising = 'CYCLES', samples, False
    scene.cycles.max_bounces, scene.render.film_transparent = 5, True
    scene.render.threads_mode, scene.render.threads = 'FIXED', 4
    scene.view_settings.view_transform = 'Standard'
    scene.render.resolution_x = scene.render.resolution_y = size * 2
    scene.render.image_settings.file_format, scene.render.image_settings.color_depth = 'OPEN_EXR', '32'
    file = f'/tmp/studio-{os.getpid()}.exr'
    scene.render.filepath = file
    bpy.ops.render.render(write_still=True)
    image = bpy.data.images.load(file)
    pixels = np.empty(size * 2 * size * 2 * 4, np.float32)
    image.pixels.foreach_get(pixels)
    bpy.data.images.remove(image)
    os.remove(file)
    picture = np.minimum(pixels.reshape(size * 2, size * 2, 4)[::-1], 6)
    picture = picture.reshape(size, 2, size, 2, 4).mean((1, 3))
    return _develop(picture, bloom)


def _develop(picture, bloom):
    """From light to colours. What shines brighter than white spills over its edge."""
    from scipy.ndimage import gaussian_filter
    light, alpha = picture[..., :3], picture[..., 3]
    if bloom:
        excess = np.clip(light - .9, 0, 3)
        wide = len(picture) / 128
        spill = np.dstack([gaussian_filter(excess[..., c], 2.6 * wide) * .45 + gaussian_filter(excess[..., c], 7 * wide) * .30 for c in range(3)])
        light = light + spill
        alpha = np.clip(alpha + spill.max(2) * (1 - alpha), 0, 1)
    colour = light / np.maximum(alpha, 1e-4)[..., None]
    colour = colour / (1 + np.clip(colour - .6, 0, None) * .45)
    colour = np.where(colour < .0031308, colour * 12.92, 1.055 * np.clip(colour, 1e-6, None) ** (1 / 2.4) - .055)
    return (np.clip(np.dstack([colour, alpha]), 0, 1) * 255 + .5).astype(np.uint8)


def save(picture, path):
    from PIL import Image
    os.makedirs(os.path.dirname(path) or '.', exist_ok=True)
    Image.fromarray(picture).save(path, optimize=True)
