#pragma once

#include "common/math/Vector2.h"

#include <vector>

namespace Session {

// The galaxy is an endless grid of hexagonal cells, one star in each. Odd rows stand half a column to the right. A
// star's id tells its cell, and with the game's seed its exact place; nothing of it is stored.
struct StarCell {
    int X = 0;
    int Y = 0;
    bool operator==(const StarCell&) const = default;
};

namespace StarLayout {

inline constexpr float DistanceX = 1;
inline constexpr float DistanceY = 0.8660254f;

// Ids wind outward from the centre, which is 0.
int PositionToId(int x, int y);
StarCell IdToPosition(int id);

Common::Vector2 GetStarPosition(int id, int gameSeed);
Common::Vector2 GetStarOffset(int id, int gameSeed); // from the middle of its cell
int GetStarLevel(int id, int gameSeed);              // the distance from the centre

// Steps from cell to cell.
int Distance(int star1, int star2);
int Distance(int x0, int y0, int x1, int y1);

// The ring of stars at exactly that distance. Seeded choices rely on their order; neighbours come counter-clockwise
// from the west.
std::vector<int> GetAdjacentStars(int id, int distance);

} // namespace StarLayout

// Regions form a wider grid over the stars. Their ids start at 1.
namespace RegionLayout {

inline constexpr int RegionFourthSize = 2;
// The columns and rows of stars from one place of the region grid to the next.
inline constexpr int RegionWidth = 3 * RegionFourthSize;
inline constexpr int RegionHeight = 2 * RegionFourthSize;

int PositionToId(int x, int y);
StarCell IdToPosition(int id);
int GetRegionHomeStar(int regionId);

} // namespace RegionLayout
} // namespace Session
