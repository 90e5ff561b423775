/*
 * Keeps each hitbox in the lists of the cells it covers, or in one shared list if it is very
 * large. World positions become blocks of cells, and a move rewrites lists only when the block
 * changes.
 */
#include "engine/physics/HitboxGrid.h"

#include "engine/physics/Meters.h"

#include <algorithm>
#include <cmath>

using Common::Vector2;

namespace Engine {
namespace {

constexpr float CellSize = 8;  // A common hull reaches into two to four cells.
constexpr int LargeWidth = 12; // in cells

// Rounds down, so -1 falls in cell -1 and not in 0. The bound keeps the cast within `int`.
int CellOf(float coordinate) {
    return static_cast<int>(std::floor(Bounded(coordinate) / CellSize));
}

} // namespace

HitboxGrid::Block HitboxGrid::Block::Between(Vector2 corner, Vector2 oppositeCorner) {
    return {CellOf(std::min(corner.X, oppositeCorner.X)), CellOf(std::min(corner.Y, oppositeCorner.Y)),
            CellOf(std::max(corner.X, oppositeCorner.X)), CellOf(std::max(corner.Y, oppositeCorner.Y))};
}

HitboxGrid::Block HitboxGrid::Block::Around(Vector2 center, float radius) {
    return radius > 0 ? Between(center - Vector2{radius, radius}, center + Vector2{radius, radius}) : Block{};
}

template <class Call> void HitboxGrid::ForListsOf(const Entry& entry, Call call) {
    const auto& cells = entry.Cells;
    // Cells 0 to 12 differ by 12 but are 13 wide, and count as large.
    if (std::max(cells.Right - cells.Left, cells.Top - cells.Bottom) >= LargeWidth) return call(_large);
    ForCells(cells, [&](std::size_t cell) { call(_cells[cell]); });
}

void HitboxGrid::Move(Entry& entry, Block cells) {
    if (cells == entry.Cells) return;
    // The lists are chosen by `entry.Cells`, so the entry must leave the old ones before that
    // changes.
    ForListsOf(entry, [&](auto& list) { std::erase(list, &entry); });
    entry.Cells = cells;
    ForListsOf(entry, [&](auto& list) { list.push_back(&entry); });
}

} // namespace Engine
