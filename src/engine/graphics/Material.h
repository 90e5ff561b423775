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

// The values of a material at one moment. Copies of the material and the canvas share them.
struct MaterialState {
    using Value = std::variant<float, int, Common::Vector2, Common::Color, std::shared_ptr<const Texture>>;

    Engine::Blending Blending;
    std::shared_ptr<const std::string> Code;
    std::map<std::string, Value> Properties;

    bool operator==(const MaterialState&) const = default;
};

// How a surface is drawn: its blending, the shader code that colours each of its pixels, and that code's properties.
//
// A material is a value that is cheap to copy. What was drawn keeps the values that it was drawn with, so a material
// may be changed or destroyed right after `Draw`. Each set of values takes a draw call of its own.
//
// The code is GLSL ES 3.0 and declares its properties as uniforms. It defines `vec4 Shade()`, which gives the colour
// and alpha of a pixel from `uv`, `tint`, `normal` (of meshes) and `Picture(uv)`, the picture that is drawn. `_MainTex`
// and `_UnscaledTime` (seconds) are there too. A code that doesn't compile is logged, and the plain one stands in.
class Material {
public:
    using Value = MaterialState::Value;

    explicit Material(Engine::Blending blending = Blending::Alpha, std::string_view code = {});

    // Additive, with the plain code.
    static const Material& Light();
    // Turns the hue by the tint's red, adds its green to the saturation and its blue to the brightness, all of 0 to 1;
    // so a tint of (0, 0, 0, 1) leaves the picture as it is.
    static const Material& HueShift();
    // The same with the shift in "_HSVAAdjust", which leaves the tint free to be a tint.
    static Material HueShift(float hue, float saturation);

    void Set(const std::string& property, Value value);

    const MaterialState& State() const { return *_state; }
    std::shared_ptr<const MaterialState> Snapshot() const { return _state; } // A later `Set` leaves it as it is.

private:
    std::shared_ptr<MaterialState> _state; // It is copied before a change if anybody else holds it.
};

} // namespace Engine
