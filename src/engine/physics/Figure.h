#pragma once

#include "common/math/Vector2.h"

#include <optional>
#include <span>
#include <vector>

namespace Engine {

// Where a figure stands in the world.
struct Frame {
    Common::Vector2 Position;
    Common::Vector2 Heading = {1, 0}; // a unit vector along the figure's x axis
    float Scale = 1;

    Common::Vector2 ToWorld(Common::Vector2 point) const;
    Common::Vector2 ToLocal(Common::Vector2 point) const;
    bool operator==(const Frame&) const = default;
};

// The area that something covers for physics: a circle around its origin, or convex pieces.
class Figure {
public:
    using Piece = std::vector<Common::Vector2>;   // counter-clockwise
    static constexpr std::size_t MostCorners = 8; // of one piece

    Figure() = default; // It covers nothing.
    static Figure Circle(float radius);
    // The outline may be concave and may run either way round. One without an area gives the empty figure.
    static Figure Polygon(std::span<const Common::Vector2> outline);

    bool IsEmpty() const { return _radius <= 0; }
    bool IsCircle() const { return _pieces.empty(); }
    float Radius() const { return _radius; } // of a circle around all of it
    const std::vector<Piece>& Pieces() const { return _pieces; }

    float InertiaPerMass() const;
    Common::Vector2 ClosestPoint(Common::Vector2 point) const; // the point itself when it lies inside
    // How far a ray with a unit direction goes before it meets the figure; 0 from inside.
    std::optional<float> RayDistance(Common::Vector2 origin, Common::Vector2 direction) const;

private:
    float _radius = 0;
    std::vector<Piece> _pieces;
};

bool Overlap(const Figure& first, const Frame& firstFrame, const Figure& second, const Frame& secondFrame);

} // namespace Engine
