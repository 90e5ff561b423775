#pragma once

#include "common/math/Color.h"
#include "common/math/Vector2.h"
#include "common/math/Vector3.h"
#include "engine/graphics/Shape.h"
#include "engine/graphics/Sprite.h"
#include "engine/text/Text.h"

#include <memory>
#include <span>
#include <string_view>

namespace Engine {

class Material;
class Mesh;
struct CanvasFrame;

// A scale along both axes; a single number scales uniformly. It is aligned because drawing was measurably slower
// whenever a placement happened to be misaligned on the stack.
struct alignas(8) Scale {
    float X = 1;
    float Y = 1;

    constexpr Scale(float both = 1) : X(both), Y(both) {}
    constexpr Scale(float x, float y) : X(x), Y(y) {}
};

// The position, rotation and scale of a flat drawing. Angles are degrees, counter-clockwise, 0 to the right.
struct Placement {
    Common::Vector2 Position;
    float Rotation = 0;
    Scale Size = 1;
};

// The position, rotation and scale of a mesh. It is rotated about z first, then about x, then about y.
struct Pose {
    Common::Vector2 Position;
    Common::Vector3 Rotation;
    float Size = 1;
};

// How something is coloured and sorted.
struct Look {
    Common::Color Tint;                         // It multiplies the texture and may exceed 1.
    float Z = 0;                                // A greater depth is drawn in front.
    const Engine::Material* Material = nullptr; // Null means plain alpha blending. `Draw` keeps its values.
};

// An orthographic camera. It sees `HalfHeight` world units above and below its position, and the width follows from
// the screen's aspect ratio.
struct Camera {
    Common::Vector2 Position;
    float HalfHeight = 10;
    float Rotation = 0;

    // These convert between screen units and world units. The size is the canvas's `ScreenSize`.
    Common::Vector2 ToWorld(Common::Vector2 screenPoint, Common::Vector2 screenSize) const;
    Common::Vector2 ToScreen(Common::Vector2 worldPoint, Common::Vector2 screenSize) const;
    bool operator==(const Camera&) const = default;
};

// Collects the drawings of a frame and sorts them by depth.
// Drawings that share a material and a texture take one draw call.
//
// At equal depth, drawings in the world are sorted by texture, while controls keep the order in which they were drawn.
class Canvas {
public:
    static constexpr float ScreenWidth = 1600;

    Canvas();
    ~Canvas();

    // Starts a frame for a screen of this many pixels. Animated materials read `time`, in seconds.
    void Begin(int width, int height, double time = 0);

    // Draws what follows through this camera, in front of the cameras that were used before. Using an equal camera
    // again continues its layer, so that the sprites of several owners are sorted together by depth.
    void Use(const Camera& camera);
    // Draws what follows in screen units, in front of all cameras. The screen is 1600 units wide, and its origin is the
    // lower left corner.
    void UseScreen();
    Common::Vector2 ScreenSize() const; // It is in screen units, so the width is always 1600.
    // Whether the camera in use may show any of this circle. What it doesn't see needn't be drawn.
    bool Sees(Common::Vector2 center, float radius) const;

    void Draw(const Sprite& sprite, const Placement& placement, const Look& look = {});
    void Draw(const Shape& shape, const Placement& placement = {}, const Look& look = {});
    void Draw(const Mesh& mesh, const Pose& pose, const Look& look = {});
    void Draw(const TextBlock& text, const Placement& placement, const Look& look = {});

    // Clips drawing to the area until the matching `EndClip`. Nested areas intersect, and the result is returned.
    Common::Rect BeginClip(const Common::Rect& area);
    void EndClip();

private:
    friend class NativeWindow;
    std::unique_ptr<CanvasFrame> _frame;
};

} // namespace Engine
