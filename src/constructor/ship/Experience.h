#pragma once

#include <algorithm>
#include <cstdint>
#include <string>

namespace Constructor {

// What a ship has learnt in battle, in points. Each level costs more than the one before.
class Experience {
public:
    constexpr Experience(std::int64_t points = 0) : _points(std::max<std::int64_t>(points, 0)) {}
    static constexpr Experience FromLevel(int level) { return LevelToExp(level); }

    constexpr operator std::int64_t() const { return _points; }
    std::string ToString() const { return std::to_string(_points); }

    int Level() const;
    float PowerMultiplier() const { return LevelToPowerMultiplier(Level()); }
    std::int64_t ExpFromLastLevel() const { return _points - LevelToExp(Level()); }
    std::int64_t NextLevelCost() const;

    static constexpr std::int64_t LevelToExp(std::int64_t level) { return 100 * level * level * level; }
    // No game comes near this level. An edited ship gains nothing beyond it, so that its stats stay finite.
    static constexpr int StrongestLevel = 1000;
    // A ship of level 100 is 11 times as strong as a new one.
    static float LevelToPowerMultiplier(int level);

private:
    std::int64_t _points;
};

} // namespace Constructor
