#include "world/galaxy/regions/RegionMap.h"

#include "common/math/Geometry.h"
#include "session/SessionData.h"
#include "world/game/RandomGenerator.h"

#include <algorithm>
#include <cmath>
#include <limits>

using Session::StarCell;
using Session::RegionLayout::RegionHeight;
using Session::RegionLayout::RegionWidth;
namespace RegionLayout = Session::RegionLayout;
namespace StarLayout = Session::StarLayout;

namespace Galaxy {
namespace {

// One place in six has no faction's territory, and about a quarter of those have a pirate base.
constexpr int PlacesForOneGap = 6;
constexpr int PirateChance = 25;

int FloorDivide(int value, int divisor) {
    return value / divisor - (value % divisor < 0 ? 1 : 0);
}

} // namespace

RegionMap::RegionMap(Engine::Context& context) : GameServiceBase(context), _random(context), _surroundings(context) {}

void RegionMap::OnSessionDataLoaded() {
    _regions.clear();
    _order.clear();
}

std::unique_ptr<Region>& RegionMap::Enter(int regionId) {
    const auto [entry, isNew] = _regions.try_emplace(regionId);
    if (isNew) _order.push_back(regionId);
    return entry->second;
}

RegionMap::Kind RegionMap::KindOf(int regionId) const {
    if (regionId <= Region::UnoccupiedRegionId) return Kind::None;
    if (regionId == Region::PlayerHomeRegionId) return Kind::Territory;
    if (_random.RandomInt(regionId, PlacesForOneGap - 1) != 0) return Kind::Territory;
    const bool hasPirates = _random.RandomInt(Common::Wrap(std::int64_t(regionId) + 1), 100) < PirateChance;
    return hasPirates ? Kind::PirateBase : Kind::None;
}

Region& RegionMap::operator[](int regionId) {
    const auto kind = KindOf(regionId);
    if (kind == Kind::None) return _unoccupied;

    auto& region = Enter(regionId);
    if (!region) region = std::make_unique<Region>(regionId, kind == Kind::PirateBase, _surroundings);
    return *region;
}

int RegionMap::FindStarRegion(int starId, const auto& sizeAt) const {
    const auto star = StarLayout::IdToPosition(starId);
    int best = Region::UnoccupiedRegionId;
    int bestDistance = INT32_MAX;
    for (const auto place : GetCandidateRegions(star)) {
        const int distance = Distance(star, place);
        if (distance >= bestDistance) continue;
        const int id = RegionLayout::PositionToId(place.X, place.Y);
        const int size = sizeAt(id);
        if (distance > size) continue;
        const bool isOnRim = distance > 0 && distance == size;
        if (isOnRim && _random.RandomInt(starId) % 2 == 0) continue; // This makes the border ragged.
        best = id;
        bestDistance = distance;
    }
    return best;
}

Region& RegionMap::GetStarRegion(int starId) {
    return (*this)[FindStarRegion(starId, [this](int id) { return (*this)[id].Size(); })];
}

int RegionMap::FindStarRegion(int starId) const {
    const int id =
        FindStarRegion(starId, [this](int place) { return Region::SizeOf(place, KindOf(place) != Kind::Territory); });
    return KindOf(id) == Kind::None ? Region::UnoccupiedRegionId : id;
}

Region& RegionMap::GetNearestRegion(int starId) {
    const auto star = StarLayout::IdToPosition(starId);
    return At(std::ranges::min(GetCandidateRegions(star), {}, [&](StarCell place) { return Distance(star, place); }));
}

std::vector<Region*> RegionMap::GetAdjacentRegions(int starId, int minDistance, int maxDistance) {
    for (const int id : _surroundings.Session->Regions.Regions()) Enter(id);

    std::vector<Region*> regions;
    for (const int id : _order) {
        const int distance = StarLayout::Distance(RegionLayout::GetRegionHomeStar(id), starId);
        if (distance < minDistance || distance > maxDistance) continue;
        auto& region = (*this)[id];
        if (!region.IsUnoccupied() && !region.IsPirateBase()) regions.push_back(&region);
    }
    return regions;
}

Region& RegionMap::GetRegionAhead(int starId, int level) {
    constexpr int Columns = 2, Rows = 3; // of regions to look at on each side
    const int seed = _random.Seed();
    const auto star = StarLayout::GetStarPosition(starId, seed);
    const auto goal = Common::Normalized(star) * static_cast<float>(level);
    const int x = static_cast<int>(std::lround(goal.X / (StarLayout::DistanceX * RegionWidth)));
    const int y = static_cast<int>(std::lround(goal.Y / (StarLayout::DistanceY * RegionHeight)));

    int nearest = Region::UnoccupiedRegionId;
    float shortest = std::numeric_limits<float>::max();
    for (int column = x - Columns; column <= x + Columns; ++column) {
        for (int row = y - Rows; row <= y + Rows; ++row) {
            if ((column + row) % 2 != 0) continue;
            const int id = RegionLayout::PositionToId(column, row);
            const int base = RegionLayout::GetRegionHomeStar(id);
            if (KindOf(id) != Kind::Territory || StarLayout::GetStarLevel(base, seed) < level) continue;
            const float distance = Common::Distance(StarLayout::GetStarPosition(base, seed), goal);
            if (distance >= shortest) continue;
            shortest = distance;
            nearest = id;
        }
    }
    return (*this)[nearest];
}

bool RegionMap::IsStarReachable(int starId, int maxDistance) {
    const auto star = StarLayout::IdToPosition(starId);
    return std::ranges::any_of(GetCandidateRegions(star), [&](StarCell place) {
        return Distance(star, place) <= maxDistance && At(place).IsCaptured();
    });
}

bool RegionMap::IsRegionReachable(int regionId) {
    constexpr StarCell steps[] = {{0, 2}, {-1, 1}, {1, 1}, {0, -2}, {-1, -1}, {1, -1}};
    const auto place = RegionLayout::IdToPosition(regionId);
    return std::ranges::any_of(steps, [&](StarCell step) {
        return At({place.X + step.X, place.Y + step.Y}).IsCaptured();
    });
}

bool RegionMap::IsHomeStar(StarCell star) {
    return star.X % RegionWidth == 0 && star.Y % RegionHeight == 0 &&
           (star.X / RegionWidth + star.Y / RegionHeight) % 2 == 0;
}

int RegionMap::Distance(StarCell star, StarCell region) {
    return StarLayout::Distance(star.X, star.Y, RegionWidth * region.X, RegionHeight * region.Y);
}

// Regions stand on every other place of their grid, like the black squares of a chessboard.
std::array<StarCell, 8> RegionMap::GetCandidateRegions(StarCell star) {
    const int x = FloorDivide(star.X, RegionWidth);
    const int y = FloorDivide(star.Y, RegionHeight);
    if ((x + y) % 2 == 0)
        return {
            {{x, y}, {x, y + 2}, {x + 1, y + 1}, {x + 1, y - 1}, {x, y - 2}, {x, y + 2}, {x + 2, y}, {x + 1, y + 3}}};
    return {
        {{x, y + 1}, {x, y - 1}, {x + 1, y}, {x + 1, y + 2}, {x, y + 3}, {x + 2, y + 1}, {x - 1, y}, {x + 1, y - 2}}};
}

} // namespace Galaxy
