/*
 * Reorders a list of batches in place so that those with equal picture, surface and clip stand
 * next to each other. Each batch in turn looks backwards for a partner among the ones already
 * placed, and stops at the first that it overlaps.
 */
#include "engine/graphics/rendering/BatchGrouping.h"

#include "engine/graphics/CanvasFrame.h"

#include <algorithm>
#include <limits>
#include <vector>

namespace Engine {
namespace {

constexpr std::size_t MaxPassed = 64; // It keeps the search linear on a screen with very many batches.
constexpr float Far = std::numeric_limits<float>::max();

struct Bounds {
    float Left = Far, Bottom = Far, Right = -Far, Top = -Far;

    bool Overlaps(const Bounds& other) const {
        return Left < other.Right && other.Left < Right && Bottom < other.Top && other.Bottom < Top;
    }
};

Bounds BoundsOf(const CanvasBatch& batch) {
    if (batch.Count() == 0) return {-Far, -Far, Far, Far}; // A mesh counts as covering everything.
    Bounds bounds;
    for (const auto& vertex : std::span(batch.Vertices.data(), batch.Count())) {
        const auto [x, y] = vertex.Position;
        bounds = {std::min(bounds.Left, x), std::min(bounds.Bottom, y), std::max(bounds.Right, x),
                  std::max(bounds.Top, y)};
    }
    return bounds;
}

bool CanShareCall(const BatchKey& first, const BatchKey& second) {
    return first.Picture == second.Picture && first.Surface == second.Surface && first.Clip == second.Clip;
}

} // namespace

void GroupBatches(std::span<CanvasBatch*> batches) {
    thread_local std::vector<Bounds> bounds; // They stand in the order of the batches.
    bounds.clear();
    for (std::size_t i = 0; i < batches.size(); ++i) {
        const auto own = BoundsOf(*batches[i]);
        std::size_t place = i;
        // The partner is tested before the overlap, because the batch lands right behind it and
        // doesn't pass it. So A, B, A becomes A, A, B if the second A is clear of B, even where
        // the two A overlap.
        for (std::size_t after = i; after > 0 && i - after < MaxPassed; --after) {
            if (CanShareCall(batches[after - 1]->Key, batches[i]->Key)) {
                place = after;
                break;
            }
            if (own.Overlaps(bounds[after - 1])) break;
        }
        // Both lists are shifted alike, or later overlap tests would use the wrong bounds. Without
        // a partner `place` is `i` and nothing moves.
        bounds.insert(bounds.begin() + std::ptrdiff_t(place), own);
        std::rotate(batches.begin() + place, batches.begin() + i, batches.begin() + i + 1);
    }
}

} // namespace Engine
