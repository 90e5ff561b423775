/*
 * Holds the shader code for glows, hulls, shadows, wrecks and rocks, and makes one material from
 * each on first use. Later calls return the same object, so it can be compared or kept by address.
 * Several shaders read more than opacity from the tint's alpha: below 0 it turns a hull into an
 * outline, and above 1 it makes a wreck glow.
 */
#include "combat/views/drawing/Materials.h"

#include <string>

using Engine::Blending;
using Engine::Material;

namespace Combat::Materials {
namespace {

// Dense parts of the picture turn toward white, up to 85% at full alpha. The tint's alpha is
// capped for this mix alone, so a value above 1 strengthens the glow without whitening it further.
constexpr std::string_view GlowCode = R"(
vec4 Shade() {
    vec4 picture = Picture(uv);
    float core = smoothstep(0.55, 1.0, picture.a) * 0.85 * min(tint.a, 1.0);
    return vec4(picture.rgb * mix(tint.rgb, vec3(1.0), core), picture.a * tint.a);
}
)";

// Pictures repeat, so whatever lies beyond their edges is masked.
constexpr std::string_view BlurCode = R"(
float Cover(vec2 at, float blur) {
    vec2 inside = smoothstep(-blur / 2.0, blur / 2.0, min(at, 1.0 - at));
    vec2 clamped = clamp(at, blur / 2.0, 1.0 - blur / 2.0);
    return textureGrad(_MainTex, clamped, vec2(blur, 0.0), vec2(0.0, blur)).a * inside.x * inside.y;
}
float Blurred(float radius) {
    float sum = 0.0;
    for (int i = 0; i < 6; ++i) sum += Cover(uv + vec2(cos(float(i) * 1.047), sin(float(i) * 1.047)) * radius, radius);
    return sum / 6.0;
}
)";

// An alpha of 0 or more draws the hull itself. Below 0 it draws an outline: -0.5 gives a solid
// line of strength 0.5, and -1.5 a broken line of the same strength. The line comes from the
// blurred cover: `edge` is 1 where the cover is 0.5 and 0 where it is 0 or 1, and the cubing makes
// it thin. Inside, a faint fill of 0.08 remains.
constexpr std::string_view HullCode = R"(
vec4 Shade() {
    vec2 pixel = min(fwidth(uv), 0.5); // A hull fills its picture, and the opposite edge must not bleed in.
    vec4 picture = Picture(clamp(uv, pixel, 1.0 - pixel));
    if (tint.a >= 0.0) {
        vec2 inside = clamp(min(uv, 1.0 - uv) / pixel, 0.0, 1.0);
        float nozzles = smoothstep(0.0, 0.05, uv.x); // Their light ends at the picture's edge, and goes on as a flame.
        return picture * tint * vec4(vec3(1.0), inside.x * inside.y * nozzles);
    }
    float shine = -tint.a;
    if (shine >= 1.0) { // A broken line has 12 dashes around the hull.
        float turn = fract(atan(uv.y - 0.5, uv.x - 0.5) * 1.9099);
        shine = (shine - 1.0) * smoothstep(0.18, 0.26, abs(turn - 0.5));
    }
    float cover = Blurred(0.03);
    float edge = 4.0 * cover * (1.0 - cover);
    edge *= edge * edge;
    return vec4(mix(tint.rgb, vec3(1.0), edge * edge * 0.4), shine * (edge * (0.4 + 0.6 * edge) + cover * 0.08));
}
)";

// Takes the shape from the picture's alpha and the colour from the tint alone.
constexpr std::string_view ShadowCode = R"(
vec4 Shade() { return vec4(tint.rgb, tint.a * Blurred(0.04)); }
)";

// The mean of a narrow and a wide blur, which gives a dark middle with a longer falloff.
constexpr std::string_view SoftShadowCode = R"(
vec4 Shade() { return vec4(tint.rgb, tint.a * (Blurred(0.04) + Blurred(0.09)) / 2.0); }
)";

// The three noise weights add up to 1, so `left` runs from -0.39 to 0.61, and the hull has holes
// where it is below 0. An alpha of 1.5 draws an opaque wreck with embers of strength 0.5 along the
// holes, while 0.5 draws it half transparent without embers. The noise depends on `uv` alone, so
// the holes stay in place from frame to frame.
constexpr std::string_view WreckCode = R"(
float Hash(vec2 cell) { return fract(sin(dot(cell, vec2(127.1, 311.7))) * 43758.5); }
float Noise(vec2 at) {
    vec2 cell = floor(at), share = smoothstep(0.0, 1.0, fract(at));
    return mix(mix(Hash(cell), Hash(cell + vec2(1.0, 0.0)), share.x),
               mix(Hash(cell + vec2(0.0, 1.0)), Hash(cell + 1.0), share.x), share.y);
}
vec4 Shade() {
    vec4 picture = Picture(uv);
    float left = Noise(uv * 4.3 + 7.0) * 0.6 + Noise(uv * 11.0) * 0.28 + Noise(uv * 29.0) * 0.12 - 0.39;
    float brightness = dot(picture.rgb, vec3(0.33));
    vec3 metal = mix(picture.rgb, vec3(brightness), 0.6) * tint.rgb * (0.3 + 0.8 * smoothstep(0.0, 0.25, left));
    float ember = (1.0 - smoothstep(0.0, 0.085, left)) * max(tint.a - 1.0, 0.0);
    vec3 fire = vec3(1.5, 0.35 + 0.4 * ember, 0.08) * ember;
    return vec4(metal + fire, picture.a * smoothstep(-0.01, 0.01, left) * min(tint.a, 1.0));
}
)";

// Needs a mesh with normals. They are normalized again because interpolation between corners
// shortens them. The side away from the sun keeps a dim bluish light, and the rim light is cubed
// to stay narrow.
constexpr std::string_view RockCode = R"(
vec4 Shade() {
    vec3 facing = normalize(normal);
    float sun = max(dot(facing, normalize(vec3(-0.55, 0.6, -0.5))), 0.0);
    float rim = pow(max(dot(facing, normalize(vec3(0.7, -0.7, 0.1))), 0.0), 3.0);
    vec3 stone = mix(vec3(0.55), Picture(uv * 0.4).rgb, 0.8) * tint.rgb;
    return vec4(stone * (vec3(0.13, 0.14, 0.18) + vec3(1.35, 1.25, 1.1) * sun + vec3(0.2, 0.35, 0.6) * rim), tint.a);
}
)";

// The blur functions go first, because GLSL needs a function declared before it is called.
Material Blurring(std::string_view code) {
    return Material(Blending::Alpha, std::string(BlurCode) + std::string(code));
}

} // namespace

// Additive, so it can brighten what lies behind but not darken it.
const Material& Glow() {
    static const Material material(Blending::Additive, GlowCode);
    return material;
}

// The same shader with alpha blending, so that a glow can also cover what lies behind it.
const Material& SolidGlow() {
    static const Material material(Blending::Alpha, GlowCode);
    return material;
}

// Built inside the function, so it isn't made before something asks for it, and C++ guarantees
// that this happens once even with several threads.
const Material& Hull() {
    static const Material material = Blurring(HullCode);
    return material;
}

// Doesn't go through `Blurring`, since its shader calls none of the blur functions.
const Material& Wreck() {
    static const Material material(Blending::Alpha, WreckCode);
    return material;
}

const Material& Shadow() {
    static const Material material = Blurring(ShadowCode);
    return material;
}

const Material& SoftShadow() {
    static const Material material = Blurring(SoftShadowCode);
    return material;
}

const Material& Rock() {
    static const Material material(Blending::Alpha, RockCode);
    return material;
}

} // namespace Combat::Materials
