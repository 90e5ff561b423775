#pragma once

#include "common/math/Vector2.h"
#include "engine/physics/Figure.h"

#include <box2d/b2_math.h>
#include <box2d/b2_polygon_shape.h>

#include <algorithm>
#include <cmath>
#include <numbers>

// Conversions to and from Box2D, for the source files of this folder.
namespace Engine {

// Box2D lets a body move 2 m in a step. With a quarter of a metre to the unit, that is 400 units a second.
constexpr float MetersPerUnit = 0.25f;
constexpr float RadiansPerDegree = std::numbers::pi_v<float> / 180;

// Box2D asserts on NaN and on sums that overflow, and a mod's numbers can lead to both.
inline float Bounded(float value) {
    constexpr float Largest = 1e6f;
    return std::isnan(value) ? 0 : std::clamp(value, -Largest, Largest);
}

inline b2Vec2 ToMeters(Common::Vector2 units) {
    return {Bounded(units.X) * MetersPerUnit, Bounded(units.Y) * MetersPerUnit};
}

inline Common::Vector2 ToUnits(b2Vec2 meters) {
    return {meters.x / MetersPerUnit, meters.y / MetersPerUnit};
}

// The fields are filled by hand, because `b2PolygonShape::Set` welds the corners of small pieces and then asserts.
inline b2PolygonShape ToShape(const Figure::Piece& piece, float scale) {
    b2PolygonShape shape;
    shape.m_count = static_cast<int>(piece.size());
    for (std::size_t i = 0; i < piece.size(); ++i) {
        const auto edge = piece[(i + 1) % piece.size()] - piece[i];
        shape.m_vertices[i] = ToMeters(piece[i] * scale);
        shape.m_normals[i] = {edge.Y / edge.Length(), -edge.X / edge.Length()};
        shape.m_centroid += 1.0f / static_cast<float>(piece.size()) * shape.m_vertices[i];
    }
    return shape;
}

} // namespace Engine
