#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <string>

namespace Player {

// The commander's experience, in points. Each level is one skill point. Ships have `Constructor::Experience`.
class Experience {
public:
    constexpr Experience(std::int64_t points = 0) : _points(std::max<std::int64_t>(points, 0)) {}
    static constexpr Experience FromLevel(int level) { return LevelToExp(level); }

    constexpr operator std::int64_t() const { return _points; }
    std::string ToString() const { return std::to_string(_points); }

    int Level() const { return static_cast<int>(std::sqrt(static_cast<double>(_points / 100))); }
    std::int64_t ExpFromLastLevel() const { return _points - LevelToExp(Level()); }
    std::int64_t NextLevelCost() const { return 100 * (2 * std::int64_t(Level()) + 1); }

    static constexpr std::int64_t LevelToExp(std::int64_t level) { return 100 * level * level; }

    // The commander's share of what the ships have learnt in a battle.
    static constexpr std::int64_t ConvertCombatExperience(std::int64_t experience, int currentLevel) {
        return experience < 1 ? 0 : experience / (currentLevel + 25) + 50;
    }

private:
    std::int64_t _points;
};

} // namespace Player
