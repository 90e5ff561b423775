#include "session/StarLayout.h"

#include "common/math/Random.h"
#include "common/math/Wrap.h"

#include <algorithm>

namespace Session {

int StarLayout::PositionToId(int x, int y) {
    // Rings are square: ring r ends before (2r + 1)². Its id counts from there backward, along the bottom row, the top
    // row and then the sides.
    const std::int64_t ring = std::max(std::abs(std::int64_t(x)), std::abs(std::int64_t(y)));
    const auto end = (2 * ring + 1) * (2 * ring + 1);
    if (y == -ring) return static_cast<int>(end - 1 - ring - x);
    if (y == ring) return static_cast<int>(end - 2 - 3 * ring - x);
    return static_cast<int>(end - (x == -ring ? 1 : 2) - 6 * ring - 2 * std::int64_t(y));
}

StarCell StarLayout::IdToPosition(int id) {
    id = std::max(id, 0);
    const auto root = static_cast<std::int64_t>(std::sqrt(static_cast<double>(id)));
    const auto ring = (root + 1) / 2;
    const auto side = 2 * ring + 1;
    const auto place = side * side - id - 1;
    const auto cell = [](std::int64_t x, std::int64_t y) { return StarCell{static_cast<int>(x), static_cast<int>(y)}; };
    if (place < side) return cell(place - ring, -ring);
    if (place < 2 * side) return cell(place - side - ring, ring);
    return cell(id % 2 == 1 ? ring : -ring, (place - 2 * side) / 2 - ring + 1);
}

Common::Vector2 StarLayout::GetStarOffset(int id, int gameSeed) {
    Common::Random random(Common::Wrap(std::int64_t(id) + gameSeed));
    double x, y;
    // Points of a square are drawn until one lies in the circle. A sine and a cosine would differ between devices.
    do {
        x = 2 * random.NextDouble() - 1;
        y = 2 * random.NextDouble() - 1;
    } while (x * x + y * y > 1);
    return Common::Vector2{static_cast<float>(x), static_cast<float>(y)} * 0.3f;
}

Common::Vector2 StarLayout::GetStarPosition(int id, int gameSeed) {
    const auto [x, y] = IdToPosition(id);
    const float shift = y % 2 != 0 ? 0.5f : 0.0f;
    return Common::Vector2{shift + static_cast<float>(x), DistanceY * static_cast<float>(y)} +
           GetStarOffset(id, gameSeed);
}

int StarLayout::GetStarLevel(int id, int gameSeed) {
    return static_cast<int>(std::nearbyint(GetStarPosition(id, gameSeed).Length()));
}

int StarLayout::Distance(int star1, int star2) {
    const auto first = IdToPosition(star1), second = IdToPosition(star2);
    return Distance(first.X, first.Y, second.X, second.Y);
}

int StarLayout::Distance(int x0, int y0, int x1, int y1) {
    const int columns = std::abs(x1 - x0);
    const int rows = std::abs(y0 - y1);
    const int shift = (x1 >= x0) != (y0 % 2 != 0);
    return std::max(columns + (rows + shift) / 2, rows);
}

std::vector<int> StarLayout::GetAdjacentStars(int id, int distance) {
    const auto centre = IdToPosition(id);
    const int odd = centre.Y % 2 != 0;
    const int start = -(distance / 2) - (distance % 2 != 0 ? 1 - odd : 0);

    std::vector<int> stars;
    const auto add = [&](int column, int row) { stars.push_back(PositionToId(centre.X + column, centre.Y + row)); };
    add(-distance, 0);
    for (int i = 1; i < distance; ++i) add(-distance + (i + odd) / 2, -i);
    for (int i = 0; i <= distance; ++i) add(start + i, -distance);
    for (int i = 1; i < distance; ++i) add(distance - (i - odd + 1) / 2, i);
    add(distance, 0);
    for (int i = 1; i < distance; ++i) add(distance - (distance - i - odd + 1) / 2, i - distance);
    for (int i = distance; i >= 0; --i) add(start + i, distance);
    for (int i = 1; i < distance; ++i) add(-distance + (distance - i + odd) / 2, distance - i);
    return stars;
}

int RegionLayout::PositionToId(int x, int y) {
    return StarLayout::PositionToId(x, y) + 1;
}

StarCell RegionLayout::IdToPosition(int id) {
    return id > 0 ? StarLayout::IdToPosition(id - 1) : StarCell();
}

int RegionLayout::GetRegionHomeStar(int regionId) {
    const auto [x, y] = IdToPosition(regionId);
    return StarLayout::PositionToId(RegionWidth * x, RegionHeight * y);
}

} // namespace Session
