#include "world/galaxy/stars/StarMap.h"

#include "common/math/Geometry.h"
#include "session/StarLayout.h"

#include <algorithm>
#include <cmath>

using Common::Vector2;
namespace StarLayout = Session::StarLayout;

namespace Galaxy {
namespace {

constexpr int FarthestRing = 9;

// Beyond this column or row the ids of stars don't fit into 32 bits.
constexpr float EdgeOfGalaxy = 23'000;

int ToCell(float wholeNumber) {
    return std::isnan(wholeNumber) ? 0 : static_cast<int>(std::clamp(wholeNumber, -EdgeOfGalaxy, EdgeOfGalaxy));
}

} // namespace

float StarMap::Distance(int star1, int star2) const {
    return Common::Distance(_stars.GetPosition(star1), _stars.GetPosition(star2));
}

std::vector<Star> StarMap::GetVisibleStars(Vector2 min, Vector2 max) const {
    std::vector<Star> stars;
    const int lastRow = ToCell(std::ceil(max.Y / StarLayout::DistanceY));
    for (int row = ToCell(std::floor(min.Y / StarLayout::DistanceY)); row <= lastRow; ++row) {
        const float shift = row % 2 != 0 ? 0.5f : 0.0f;
        const int lastColumn = ToCell(std::ceil((max.X - shift) / StarLayout::DistanceX));
        for (int column = ToCell(std::floor((min.X - shift) / StarLayout::DistanceX)); column <= lastColumn; ++column)
            stars.push_back(GetStarById(StarLayout::PositionToId(column, row)));
    }
    return stars;
}

int StarMap::GetNearestVisited(int starId, bool shouldBeSafe) const {
    for (int steps = 1; steps <= FarthestRing; ++steps) {
        auto ring = StarLayout::GetAdjacentStars(starId, steps);
        std::erase_if(ring,
                      [&](int id) { return !_stars.IsVisited(id) || (shouldBeSafe && _stars.CanBeAggressive(id)); });
        if (!ring.empty()) return std::ranges::min(ring, {}, [&](int id) { return Distance(starId, id); });
    }
    return -1;
}

} // namespace Galaxy
