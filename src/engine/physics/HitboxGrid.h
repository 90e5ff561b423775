#pragma once

#include "common/math/Vector2.h"

#include <cstdint>
#include <vector>

namespace Engine {

class Hitbox;

// Finds hitboxes by place, at a cost that depends on how many are near and not on how many there are. Each is listed in
// the square cells that it reaches into. The grid repeats in both directions, so it has no edge.
class HitboxGrid {
public:
    // A block of cells. Both ends belong to it, and the default has none.
    struct Block {
        int Left = 0;
        int Bottom = 0;
        int Right = -1;
        int Top = -1;

        static Block Between(Common::Vector2 corner, Common::Vector2 oppositeCorner);
        static Block Around(Common::Vector2 center, float radius);
        bool operator==(const Block&) const = default;
    };

    // What each hitbox keeps for the grid.
    struct Entry {
        Hitbox* Target;
        Block Cells;
        std::uint64_t LastSearch = 0;
    };

    void Move(Entry& entry, Block cells); // to the default block before the entry is destroyed

    // Visits each hitbox in these cells once, and may visit others. The visitor must not use the grid.
    template <class Visit> void Search(Block cells, Visit visit) const {
        ++_searches;
        ForCells(cells, [&](std::size_t cell) {
            for (auto* entry : _cells[cell]) {
                if (entry->LastSearch == _searches) continue;
                entry->LastSearch = _searches;
                visit(*entry->Target);
            }
        });
        for (const auto* entry : _large) visit(*entry->Target);
    }

private:
    static constexpr int Side = 64; // The grid repeats after so many cells. It is a power of two.

    template <class Call> static void ForCells(Block cells, Call call) {
        for (int y = cells.Bottom; y <= cells.Top && y < cells.Bottom + Side; ++y)
            for (int x = cells.Left; x <= cells.Right && x < cells.Left + Side; ++x)
                call(static_cast<std::size_t>((y & (Side - 1)) * Side + (x & (Side - 1))));
    }
    template <class Call> void ForListsOf(const Entry& entry, Call call);

    std::vector<std::vector<Entry*>> _cells{Side * Side};
    std::vector<Entry*> _large; // These would fill too many cells, so every search visits them.
    mutable std::uint64_t _searches = 0;
};

} // namespace Engine
