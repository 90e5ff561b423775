#include "world/starmap/stars/StarBorder.h"

#include "common/math/Geometry.h"
#include "session/StarLayout.h"
#include "world/galaxy/regions/Region.h"
#include "world/starmap/MapUnits.h"

using Common::Vector2;
namespace Geometry = Common::Geometry;

namespace Galaxy {
namespace {

constexpr int Segments = 16;
constexpr float Thickness = 0.85f;

// The picture is the same along the band. Across it, these keep clear of the edges at which the picture repeats.
constexpr Vector2 OuterEdge{0.5f, 0.985f};
constexpr Vector2 InnerEdge{0.5f, 0.03f};

Vector2 Inward(Vector2 point, Vector2 direction) {
    const auto along = Common::Normalized(direction);
    return point + Vector2{-along.Y, along.X} * Thickness;
}

// A band to the left of a quadratic Bézier curve.
void AddPiece(Engine::Shape& band, Vector2 start, Vector2 control, Vector2 end) {
    const auto lastInner = Inward(end, end - control);
    auto outer = start;
    auto inner = Inward(start, control - start);
    for (int step = 1; step <= Segments; ++step) {
        const float t = float(step) / Segments;
        const auto nextOuter = Geometry::Bezier(start, control, end, t);
        auto nextInner = Inward(nextOuter, Geometry::BezierTangent(start, control, end, t));
        // In a tight bend the inner edge waits, or it would run backward and fold the band over itself.
        const bool advances = Geometry::IsCounterClockwise(nextInner, inner, nextOuter) &&
                              Geometry::IsCounterClockwise(end, lastInner, nextInner);
        if (step == Segments)
            nextInner = lastInner;
        else if (!advances)
            nextInner = inner;

        band.Add({outer, OuterEdge, {}}, {nextOuter, OuterEdge, {}}, {nextInner, InnerEdge, {}},
                 {inner, InnerEdge, {}});
        outer = nextOuter;
        inner = nextInner;
    }
}

} // namespace

Engine::Shape CreateStarBorder(Star star, const StarData& stars) {
    const auto& region = star.Region();
    if (region.IsUnoccupied() || region.IsCaptured()) return {};

    const auto ring = Session::StarLayout::GetAdjacentStars(star.Id(), 1);
    const auto isInside = [&](int id) { return stars.GetRegion(id).Id() == region.Id(); };
    const auto toward = [&](int id) { return (stars.GetPosition(id) - star.Position()) * DistanceBetweenStars; };

    Engine::Shape band;
    for (std::size_t i = 0; i < ring.size(); ++i) {
        if (isInside(ring[i])) continue;
        // The border crosses the middle of each line from a star inside to a star outside.
        const auto crossing = toward(ring[i]) / 2;
        const auto crossingBeside = [&](int id) { return isInside(id) ? toward(id) / 2 + crossing : toward(id) / 2; };
        const auto before = crossingBeside(ring[(i + ring.size() - 1) % ring.size()]);
        const auto after = crossingBeside(ring[(i + 1) % ring.size()]);
        AddPiece(band, (before + crossing) / 2, crossing, (crossing + after) / 2);
    }
    return band;
}

} // namespace Galaxy
