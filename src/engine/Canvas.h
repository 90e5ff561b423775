#pragma once

#include "common/Color.h"
#include "common/Vector2.h"
#include "engine/Sprite.h"

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

namespace Engine {

class Font;
class Material;
class Mesh;
struct TextStyle;

// One number scales both sides alike.
struct Scale {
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

struct Look {
    Common::Color Tint;                        // multiplies the picture; may exceed 1
    float Z = 0;                               // greater is further to the front
    const Engine::Material* Material = nullptr; // none: plain, alpha blended
};

// What a camera sees: half its height in units; the width follows from the screen.
struct Camera {
    Common::Vector2 Position;
    float HalfHeight = 10;
    float Rotation = 0;
};

struct Vertex {
    Common::Vector2 Position;
    Common::Vector2 Texture;
    Common::Color Tint;
};

// Triangles that somebody made once and shows again and again: a control, a label, a line.
struct Triangles {
    std::shared_ptr<const Engine::Texture> Texture; // none: plain colour
    const Engine::Material* Material = nullptr;
    std::vector<Vertex> Vertices;
    std::vector<std::uint16_t> Indices;
};

// Collects what a frame shows, sorts it by depth and sends what shares material and texture in one call.
//
// At equal depth the world goes by texture; controls keep the order in which they were drawn.
class Canvas {
public:
    Canvas();
    ~Canvas();

    // What is drawn from here on is seen by this camera, in front of what earlier cameras saw.
    void Use(const Camera& camera);
    // From here on: controls, in front of the world, in units of a screen 1600 wide; the origin is the lower left corner.
    void UseScreen();
    Common::Vector2 ScreenSize() const; // in those units; the width is always 1600

    void Draw(const Sprite& sprite, const Placement& placement, const Look& look = {});
    void Draw(const Mesh& mesh, const Placement& placement, const Look& look = {});
    void Draw(const Triangles& triangles, const Placement& placement, const Look& look = {});
    void DrawLine(std::span<const Common::Vector2> points, float width, const Look& look = {});
    void DrawText(std::string_view text, const TextStyle& style, const Placement& placement, const Look& look = {});

    // Controls inside the area alone are seen until the matching call of `EndClip`; areas intersect.
    void BeginClip(const Common::Rect& area);
    void EndClip();
};

} // namespace Engine
