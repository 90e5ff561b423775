#include "world/starmap/stars/StarBorder.h"

#include "common/math/Geometry.h"
#include "session/StarLayout.h"
#include "world/galaxy/regions/Region.h"
#include "world/starmap/MapUnits.h"

#include <algorithm>

using Common::Vector2;
namespace Geometry = Common::Geometry;

namespace Galaxy {
namespace {

constexpr int Segments = 16;
constexpr float Thickness = 0.85f;

// The picture is the same along the band. Across it, these keep clear of the edges at which the picture repeats.
constexpr Vector2 OuterEdge{0.5f, 0.985f};
constexpr Vector2 InnerEdge{0.5f, 0.03f};
constexpr Vector2 Inside{0.5f, 0.67f}; // a quarter opaque

// Which ends of a piece fade out.
struct Fades {
    bool AtStart = false;
    bool AtEnd = false;

    Common::Color TintAt(float t) const {
        return {1, 1, 1, std::min({1.0f, AtStart ? 2 * t : 1, AtEnd ? 2 * (1 - t) : 1})};
    }
};

// A band to the left of a quadratic Bézier curve.
void AddPiece(Engine::Shape& band, Vector2 start, Vector2 control, Vector2 end, float width, Fades fades) {
    const auto inward = [width](Vector2 point, Vector2 direction) {
        const auto along = Common::Normalized(direction);
        return point + Vector2{-along.Y, along.X} * width;
    };
    const auto lastInner = inward(end, end - control);
    auto outer = start;
    auto inner = inward(start, control - start);
    auto tint = fades.TintAt(0);
    for (int step = 1; step <= Segments; ++step) {
        const float t = float(step) / Segments;
        const auto nextOuter = Geometry::Bezier(start, control, end, t);
        auto nextInner = inward(nextOuter, Geometry::BezierTangent(start, control, end, t));
        // In a tight bend the inner edge waits, or it would run backward and fold the band over itself.
        const bool advances = Geometry::IsCounterClockwise(nextInner, inner, nextOuter) &&
                              Geometry::IsCounterClockwise(end, lastInner, nextInner);
        if (step == Segments)
            nextInner = lastInner;
        else if (!advances)
            nextInner = inner;

        const auto nextTint = fades.TintAt(t);
        band.Add({outer, OuterEdge, tint}, {nextOuter, OuterEdge, nextTint}, {nextInner, InnerEdge, nextTint},
                 {inner, InnerEdge, tint});
        outer = nextOuter;
        inner = nextInner;
        tint = nextTint;
    }
}

} // namespace

StarSurface::StarSurface(Star star, const StarData& stars, const std::function<bool(int)>& isInside) {
    for (const int id : Session::StarLayout::GetAdjacentStars(star.Id(), 1))
        _ring.push_back({id, (stars.GetPosition(id) - star.Position()) * DistanceBetweenStars, isInside(id)});
}

// The border crosses the middle of each line from a star inside to a star outside.
StarSurface::Piece StarSurface::PieceToward(std::size_t neighbor) const {
    const auto crossing = _ring[neighbor].Way / 2;
    const auto crossingBeside = [&](const Neighbor& other) {
        return other.IsInside ? other.Way / 2 + crossing : other.Way / 2;
    };
    return {(crossingBeside(Before(neighbor)) + crossing) / 2, crossing,
            (crossing + crossingBeside(After(neighbor))) / 2};
}

void StarSurface::AddBorder(Engine::Shape& band, Vector2 star, float width,
                            const std::function<bool(int)>& isKnown) const {
    const auto fadesToward = [&](const Neighbor& other) { return isKnown && other.IsInside && !isKnown(other.Id); };
    for (std::size_t i = 0; i < _ring.size(); ++i) {
        if (_ring[i].IsInside) continue;
        const auto piece = PieceToward(i);
        AddPiece(band, star + piece.Start, star + piece.Control, star + piece.End, width,
                 {fadesToward(Before(i)), fadesToward(After(i))});
    }
}

// A fan around the star, up to the border or to the middle of the way to its neighbours.
void StarSurface::AddFill(Engine::Shape& fill, Vector2 star) const {
    const auto add = [&](Vector2 first, Vector2 second, Vector2 third) {
        fill.Add({star, Inside, {}}, {star + first, Inside, {}}, {star + second, Inside, {}},
                 {star + third, Inside, {}});
    };
    for (std::size_t i = 0; i < _ring.size(); ++i) {
        const auto& neighbor = _ring[i];
        const auto& next = After(i);
        if (neighbor.IsInside && next.IsInside)
            add(neighbor.Way / 2, (neighbor.Way + next.Way) / 3, next.Way / 2);
        else if (neighbor.IsInside)
            add(neighbor.Way / 2, PieceToward((i + 1) % _ring.size()).Start, PieceToward((i + 1) % _ring.size()).Start);
        if (neighbor.IsInside) continue;

        const auto [start, control, end] = PieceToward(i);
        for (int step = 0; step < Segments; step += 2) {
            const auto pointAt = [&](int at) { return Geometry::Bezier(start, control, end, float(at) / Segments); };
            add(pointAt(step), pointAt(step + 1), pointAt(step + 2));
        }
        if (next.IsInside) add(end, next.Way / 2, next.Way / 2);
    }
}

Engine::Shape CreateStarBorder(Star star, const StarData& stars) {
    const auto& region = star.Region();
    Engine::Shape band;
    if (region.IsUnoccupied() || region.IsCaptured()) return band;
    const StarSurface surface(star, stars, [&](int id) { return stars.GetRegion(id).Id() == region.Id(); });
    surface.AddBorder(band, {}, Thickness, [&](int id) { return stars.IsVisited(id); });
    return band;
}

} // namespace Galaxy
