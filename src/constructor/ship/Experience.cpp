#include "constructor/ship/Experience.h"

#include <cmath>

namespace Constructor {

int Experience::Level() const {
    const std::int64_t cube = _points / 100;
    const auto level = static_cast<std::int64_t>(std::pow(static_cast<double>(cube), 1.0 / 3));
    const auto next = level + 1; // the root of a whole cube may come out a little short
    return static_cast<int>(cube >= next * next * next ? next : level);
}

std::int64_t Experience::NextLevelCost() const {
    const std::int64_t level = Level();
    return 100 * (3 * level * (level + 1) + 1); // the next level's own points may not fit into a number
}

float Experience::LevelToPowerMultiplier(int level) {
    return static_cast<float>(std::pow(11.0, std::min(level, StrongestLevel) * 0.01));
}

} // namespace Constructor
