#pragma once

#include <optional>

namespace Game {

// With a value, every flight scene and every quick battle's fleets come out the same each time. Tests set one; in the
// game there is none, and each battle is different.
struct BattleSeed {
    std::optional<int> Value;
};

} // namespace Game
