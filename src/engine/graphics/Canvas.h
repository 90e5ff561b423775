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

class Mesh;
struct CanvasFrame;

// One number scales both sides alike. Aligned, or where the stack happens to stand decides how quick a frame is.
struct alignas(8) Scale {
    float X = 1;
    float Y = 1;

    constexpr Scale(float both = 1) : X(both), Y(both) {}
    constexpr Scale(float x, float y) : X(x), Y(y) {}
};

// Where a thing stands. Angles are degrees, counter-clockwise, 0 to the right.
struct Placement {
    Common::Vector2 Position;
    float Rotation = 0;
    Scale Size = 1;
};

// Where a body with depth stands, and how it is turned: about z first, then x, then y.
struct Pose {
    Common::Vector2 Position;
    Common::Vector3 Rotation;
    float Size = 1;
};

struct Look {
    Common::Color Tint;                         // multiplies the picture; may exceed 1
    float Z = 0;                                // greater is further to the front
    const Engine::Material* Material = nullptr; // none: plain, alpha blended
};

// A line may change its width and colour from its first point to its last.
struct Stroke {
    float Width = 1;
    float EndWidth = Width;
    Common::Color Tint;
    Common::Color EndTint = Tint;
    std::shared_ptr<const Engine::Texture> Texture; // runs once along the whole line; none: plain colour
};

// What a camera sees: half its height in units; the width follows from the screen.
struct Camera {
    Common::Vector2 Position;
    float HalfHeight = 10;
    float Rotation = 0;

    // From the canvas's screen units to the camera's world and back. The size is that of the canvas.
    Common::Vector2 ToWorld(Common::Vector2 screenPoint, Common::Vector2 screenSize) const;
    Common::Vector2 ToScreen(Common::Vector2 worldPoint, Common::Vector2 screenSize) const;
    bool operator==(const Camera&) const = default;
};

// Collects what a frame shows, sorts it by depth and sends what shares material and texture in one call.
//
// At equal depth the world goes by texture; controls keep the order in which they were drawn.
class Canvas {
public:
    static constexpr float ScreenWidth = 1600;

    Canvas();
    ~Canvas();

    // Starts a frame for a screen of this many pixels. `time` is what moving materials go by, in seconds.
    void Begin(int width, int height, double time = 0);

    // What is drawn from here on is seen by this camera, in front of what earlier cameras saw. Who comes back with the
    // same camera goes on in its picture: the things of several owners mix by depth.
    void Use(const Camera& camera);
    // From here on: controls, in front of the world, in units of a screen 1600 wide; the origin is the lower left
    // corner.
    void UseScreen();
    Common::Vector2 ScreenSize() const; // in those units; the width is always 1600

    void Draw(const Sprite& sprite, const Placement& placement, const Look& look = {});
    void Draw(const Shape& shape, const Placement& placement = {}, const Look& look = {});
    void Draw(const Mesh& mesh, const Pose& pose, const Look& look = {});
    void Draw(const TextBlock& text, const Placement& placement, const Look& look = {});
    void DrawText(std::string_view text, const TextStyle& style, const Placement& placement, const Look& look = {});
    void DrawLine(std::span<const Common::Vector2> points, const Stroke& stroke, const Look& look = {});

    // Controls inside the area alone are seen until the matching call of `EndClip`. Areas intersect: gives what is
    // left.
    Common::Rect BeginClip(const Common::Rect& area);
    void EndClip();

private:
    friend class NativeWindow;
    std::unique_ptr<CanvasFrame> _frame;
};

} // namespace Engine
