#pragma once

#include "common/math/Color.h"
#include "common/math/Vector2.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

namespace Engine {

class Texture;

enum class Blending {
    Alpha,
    Additive, // light on what is behind: shots, flames, halos
};

// How a surface meets the light: its blending, the code that colours each of its pixels, and that code's properties.
//
// A material is a value: copy one to change it alone. It must live until the frame that shows it has been drawn.
//
// The code is GLSL ES 3.0 and declares its properties as uniforms. It defines `vec4 Shade()`, which gives the colour
// and alpha of a pixel from `uv`, `tint`, `normal` (of meshes) and `Picture(uv)`, the picture that is drawn. `_MainTex`
// and `_UnscaledTime` (seconds) are there too. A code that doesn't compile is logged, and the plain one stands in.
class Material {
public:
    using Value = std::variant<float, int, Common::Vector2, Common::Color, std::shared_ptr<const Texture>>;

    explicit Material(Engine::Blending blending = Blending::Alpha, std::string_view code = {});

    // Additive, with the plain code.
    static const Material& Light();
    // For bodies that turn in space, lit from the upper left.
    static const Material& Lit();
    // Turns the hue by the tint's red, adds its green to the saturation and its blue to the brightness, all of 0 to 1;
    // so a tint of (0, 0, 0, 1) leaves the picture as it is.
    static const Material& HueShift();
    // The same with the shift in "_HSVAAdjust", which leaves the tint free to be a tint.
    static Material HueShift(float hue, float saturation);

    void Set(const std::string& property, Value value) { _properties.insert_or_assign(property, std::move(value)); }

    Engine::Blending Blending = Blending::Alpha;

private:
    friend class Renderer;

    std::shared_ptr<const std::string> _code;
    std::map<std::string, Value> _properties;
};

} // namespace Engine
