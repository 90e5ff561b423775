/*
 * Builds collision shapes and answers questions about them. `Polygon` cuts an outline into
 * triangles and joins these into larger convex pieces, whose corners run counterclockwise; the
 * tests for inside, rays and separation depend on that order. The queries of a figure work in its
 * own coordinates, and `Frame` leads from there to the world and back. `Overlap` compares the
 * enclosing circles first and looks at pieces only if these meet.
 */
#include "engine/physics/Figure.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

using Common::Vector2;

namespace Engine {
namespace {

using Piece = Figure::Piece;
using Corners = std::span<const Vector2>;

constexpr float LeastTurn = 1e-6f; // A corner that turns less is a straight line.

// Positive at a left turn.
float Turn(Vector2 before, Vector2 corner, Vector2 after) {
    return Cross(corner - before, after - corner);
}

float TurnAt(Corners corners, std::size_t index) {
    const auto count = corners.size();
    return Turn(corners[(index + count - 1) % count], corners[index], corners[(index + 1) % count]);
}

Vector2 EdgeFrom(Corners corners, std::size_t index) {
    return corners[index + 1 < corners.size() ? index + 1 : 0] - corners[index];
}

// The corners must run counterclockwise. A point on an edge counts as inside.
bool Contains(Corners convex, Vector2 point) {
    for (std::size_t i = 0; i < convex.size(); ++i)
        if (Cross(EdgeFrom(convex, i), point - convex[i]) < 0) return false;
    return true;
}

Piece TriangleAt(const Piece& outline, std::size_t index) {
    const auto count = outline.size();
    return {outline[(index + count - 1) % count], outline[index], outline[(index + 1) % count]};
}

bool IsEar(const Piece& outline, std::size_t index) {
    if (TurnAt(outline, index) < 0) return false;
    const auto triangle = TriangleAt(outline, index);
    return std::ranges::none_of(outline, [&](Vector2 point) {
        // Points are compared by value, so a second corner at the same place as one of the
        // triangle's doesn't block the ear.
        return std::ranges::find(triangle, point) == triangle.end() && Contains(triangle, point);
    });
}

// Ear clipping. Of an outline that crosses itself, the part without ears is left out.
std::vector<Piece> Triangles(Piece outline) {
    std::vector<Piece> triangles;
    for (std::size_t index = 0; outline.size() >= 3 && index < outline.size();) {
        // Straight corners, doubled points and spikes that fold back enclose no area, so they go
        // without leaving a triangle.
        const bool isStraight = std::abs(TurnAt(outline, index)) <= LeastTurn;
        if (!isStraight && !IsEar(outline, index)) {
            ++index;
            continue;
        }
        if (!isStraight) triangles.push_back(TriangleAt(outline, index));
        outline.erase(outline.begin() + static_cast<std::ptrdiff_t>(index));
        // A cut changes its neighbours, so a corner that was refused before may now be an ear. The
        // loop ends because each round either moves on or shortens the outline.
        index = 0;
    }
    return triangles;
}

// The union of two pieces, if they share an edge and it is convex.
std::optional<Piece> Join(const Piece& first, const Piece& second) {
    // The two shared corners count once: two triangles make 3 + 3 - 2 = 4 corners.
    if (first.size() + second.size() - 2 > Figure::MostCorners) return {};
    for (std::size_t i = 0; i < first.size(); ++i) {
        for (std::size_t j = 0; j < second.size(); ++j) {
            // As both pieces run counterclockwise, they pass a shared edge in opposite directions.
            // Exact comparison works because their corners are copies of the same points.
            if (first[i] != second[(j + 1) % second.size()] || first[(i + 1) % first.size()] != second[j]) continue;
            Piece joined;
            // Each loop leaves out one end of the shared edge, which the other loop supplies.
            for (std::size_t k = 1; k < first.size(); ++k) joined.push_back(first[(i + k) % first.size()]);
            for (std::size_t k = 1; k < second.size(); ++k) joined.push_back(second[(j + k) % second.size()]);
            // Straight corners are refused along with the ones that turn inwards.
            for (std::size_t k = 0; k < joined.size(); ++k)
                if (TurnAt(joined, k) <= LeastTurn) return {};
            return joined;
        }
    }
    return {};
}

void JoinNeighbours(std::vector<Piece>& pieces) {
    for (std::size_t i = 0; i < pieces.size(); ++i) {
        for (std::size_t j = i + 1; j < pieces.size(); ++j) {
            auto joined = Join(pieces[i], pieces[j]);
            if (!joined) continue;
            pieces[i] = std::move(*joined);
            pieces.erase(pieces.begin() + static_cast<std::ptrdiff_t>(j));
            // The grown piece may now fit one that it was refused before, so the search starts
            // again behind i.
            j = i;
        }
    }
}

bool HasSeparatingEdge(Corners convex, Corners other) {
    for (std::size_t i = 0; i < convex.size(); ++i) {
        const auto edge = EdgeFrom(convex, i);
        // All points must lie strictly outside, so figures that merely touch are not separated.
        if (std::ranges::all_of(other, [&](Vector2 point) { return Cross(edge, point - convex[i]) < 0; })) return true;
    }
    return false;
}

// Cuts the ray with the inner side of each edge and keeps the stretch from `enter` to `leave`. For
// a square from -1 to 1, a ray from (-3, 0) along (1, 0) enters at 2 and leaves at 4, which gives
// 2. From an origin inside, the result is 0.
std::optional<float> RayDistanceTo(Corners convex, Vector2 origin, Vector2 direction) {
    float enter = 0;
    float leave = std::numeric_limits<float>::max();
    for (std::size_t i = 0; i < convex.size(); ++i) {
        const auto edge = EdgeFrom(convex, i);
        const float depth = Cross(edge, origin - convex[i]);
        const float rate = Cross(edge, direction);
        if (rate > 0) enter = std::max(enter, -depth / rate);
        if (rate < 0) leave = std::min(leave, -depth / rate);
        // A ray parallel to an edge and outside it can never get in.
        if (enter > leave || (rate == 0 && depth < 0)) return {};
    }
    return enter;
}

bool TouchesCircle(const Figure& figure, const Frame& frame, Vector2 center, float radius) {
    const auto local = frame.ToLocal(center);
    // The circle shrinks by the scale, since the comparison happens in the figure's own units.
    const float reach = radius / frame.Scale;
    return (figure.ClosestPoint(local) - local).SquaredLength() <= reach * reach;
}

} // namespace

// `Heading` is the figure's X axis in the world, and its Y axis is that turned left by 90 degrees.
// With a heading of (0, 1), a scale of 2 and no offset, (1, 0) becomes (0, 2). `ToLocal` undoes
// this only if the heading has a length of 1.
Vector2 Frame::ToWorld(Vector2 point) const {
    return Position + (Heading * point.X + Vector2{-Heading.Y, Heading.X} * point.Y) * Scale;
}

Vector2 Frame::ToLocal(Vector2 point) const {
    const auto offset = (point - Position) / Scale;
    return {Dot(Heading, offset), Cross(Heading, offset)};
}

Figure Figure::Circle(float radius) {
    Figure figure;
    if (std::isfinite(radius)) figure._radius = radius;
    return figure;
}

Figure Figure::Polygon(std::span<const Vector2> outline) {
    if (!std::ranges::all_of(outline, Common::IsFinite)) return {};
    Piece corners(outline.begin(), outline.end());
    float area = 0;
    for (std::size_t i = 0; i < corners.size(); ++i) area += Cross(corners[i], EdgeFrom(corners, i));
    // The sum is twice the signed area and negative for a clockwise outline, which is turned round
    // because ears are found by left turns.
    if (area < 0) std::ranges::reverse(corners);

    Figure figure;
    figure._pieces = Triangles(std::move(corners));
    JoinNeighbours(figure._pieces);
    for (const auto& piece : figure._pieces)
        for (const auto corner : piece) figure._radius = std::max(figure._radius, corner.Length());
    return figure;
}

// The inertia is taken about the origin. Each edge forms a signed triangle with it, and `area`
// holds twice the real area, which the 6 allows for. A square from -1 to 1 has four edges with 2 *
// 4 / 6 each, and 16/3 divided by 8 gives 2/3.
float Figure::InertiaPerMass() const {
    if (IsCircle()) return _radius * _radius / 2;
    float area = 0;
    float inertia = 0;
    for (const auto& piece : _pieces) {
        for (std::size_t i = 0; i < piece.size(); ++i) {
            const auto from = piece[i];
            const auto to = piece[(i + 1) % piece.size()];
            area += Cross(from, to);
            inertia += Cross(from, to) * (Dot(from, from) + Dot(from, to) + Dot(to, to)) / 6;
        }
    }
    return inertia / area;
}

Vector2 Figure::ClosestPoint(Vector2 point) const {
    if (IsCircle()) return point.Length() <= _radius ? point : point * (_radius / point.Length());
    Vector2 closest = _pieces[0][0];
    for (const auto& piece : _pieces) {
        bool isInside = true;
        for (std::size_t i = 0; i < piece.size(); ++i) {
            const auto edge = EdgeFrom(piece, i);
            const auto offset = point - piece[i];
            // Only edges that have the point on their outer side can hold the closest one.
            if (Cross(edge, offset) >= 0) continue;
            isInside = false;
            // The clamp keeps the foot of the perpendicular between the two ends of the edge.
            const auto onEdge = piece[i] + edge * std::clamp(Dot(offset, edge) / Dot(edge, edge), 0.0f, 1.0f);
            if ((onEdge - point).SquaredLength() < (closest - point).SquaredLength()) closest = onEdge;
        }
        if (isInside) return point;
    }
    return closest;
}

// The direction must have a length of 1, so that `along` and `beside` are distances. For a circle
// of radius 1, a ray from (-3, 0) along (1, 0) has `along` 3 and half a chord of 1, so it hits at
// 2.
std::optional<float> Figure::RayDistance(Vector2 origin, Vector2 direction) const {
    const float along = -Dot(origin, direction);
    const float beside = Cross(origin, direction);
    // Every corner lies within the radius, so this rules out polygons as well as circles.
    if (std::abs(beside) > _radius) return {};
    if (IsCircle()) {
        const float halfChord = std::sqrt(_radius * _radius - beside * beside);
        if (along + halfChord < 0) return {};
        return std::max(along - halfChord, 0.0f);
    }
    std::optional<float> nearest;
    for (const auto& piece : _pieces)
        if (const auto distance = RayDistanceTo(piece, origin, direction);
            distance && (!nearest || *distance < *nearest))
            nearest = distance;
    return nearest;
}

bool Overlap(const Figure& first, const Frame& firstFrame, const Figure& second, const Frame& secondFrame) {
    const float firstRadius = first.Radius() * firstFrame.Scale;
    const float secondRadius = second.Radius() * secondFrame.Scale;
    const float reach = firstRadius + secondRadius;
    if ((firstFrame.Position - secondFrame.Position).SquaredLength() > reach * reach) return false;
    if (first.IsCircle() && second.IsCircle()) return true;
    if (first.IsCircle()) return TouchesCircle(second, secondFrame, firstFrame.Position, firstRadius);
    if (second.IsCircle()) return TouchesCircle(first, firstFrame, secondFrame.Position, secondRadius);

    for (const auto& piece : first.Pieces()) {
        std::array<Vector2, Figure::MostCorners> corners;
        // The first figure is brought into the coordinates of the second, whose pieces can then be
        // used as they are.
        for (std::size_t i = 0; i < piece.size(); ++i) corners[i] = secondFrame.ToLocal(firstFrame.ToWorld(piece[i]));
        const Corners moved(corners.data(), piece.size());
        for (const auto& other : second.Pieces())
            if (!HasSeparatingEdge(moved, other) && !HasSeparatingEdge(other, moved)) return true;
    }
    return false;
}

} // namespace Engine
