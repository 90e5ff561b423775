#include "engine/graphics/Material.h"

namespace Engine {
namespace {

constexpr std::string_view Plain = R"(
vec4 Shade() { return Picture(uv) * tint; }
)";

constexpr std::string_view ShiftHue = R"(
vec4 ShiftHue(vec4 color, vec3 shift) {
    float high = max(color.r, max(color.g, color.b));
    float span = high - min(color.r, min(color.g, color.b));
    float hue = 0.0;
    if (span > 0.0)
        hue = high == color.r ? (color.g - color.b) / span
            : high == color.g ? (color.b - color.r) / span + 2.0
                              : (color.r - color.g) / span + 4.0;
    float own = high > 0.0 ? span / high : 0.0;
    // Grey stays grey, because the hue of an almost grey pixel is noise.
    float saturation = clamp(own + shift.y * min(own * 5.0, 1.0), 0.0, 1.0);
    vec3 pure = clamp(abs(mod(hue + shift.x * 6.0 + vec3(0.0, 4.0, 2.0), 6.0) - 3.0) - 1.0, 0.0, 1.0);
    return vec4((high + shift.z) * mix(vec3(1.0), pure, saturation), color.a);
}
)";

std::string With(std::string_view functions, std::string_view code) {
    return std::string(functions) + std::string(code);
}

} // namespace

Material::Material(Engine::Blending blending, std::string_view code) {
    static const auto plain = std::make_shared<const std::string>(Plain);
    _state = std::make_shared<MaterialState>(
        MaterialState{blending, code.empty() ? plain : std::make_shared<const std::string>(code)});
}

void Material::Set(const std::string& property, Value value) {
    const auto old = _state->Properties.find(property);
    if (old != _state->Properties.end() && old->second == value) return;
    if (_state.use_count() > 1) _state = std::make_shared<MaterialState>(*_state);
    _state->Properties.insert_or_assign(property, std::move(value));
}

const Material& Material::Light() {
    static const Material material(Blending::Additive);
    return material;
}

const Material& Material::HueShift() {
    static const Material material(Blending::Alpha,
                                   With(ShiftHue, "vec4 Shade() { return ShiftHue(Picture(uv), tint.rgb) * "
                                                  "vec4(1.0, 1.0, 1.0, tint.a); }"));
    return material;
}

Material Material::HueShift(float hue, float saturation) {
    static const Material original(Blending::Alpha, With(ShiftHue, "uniform vec4 _HSVAAdjust;\n"
                                                                   "vec4 Shade() { return ShiftHue(Picture(uv), "
                                                                   "_HSVAAdjust.xyz) * tint; }"));
    Material material = original;
    material.Set("_HSVAAdjust", Common::Color{hue, saturation, 0, 1});
    return material;
}

} // namespace Engine
