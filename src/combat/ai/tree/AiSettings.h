#pragma once

#include "database/Enums.h"

namespace Combat {

// How well a behaviour tree flies its ship, and how far it may stray.
struct AiSettings {
    using Level = GameDatabase::AiDifficultyLevel;

    Level AiLevel = Level::Hard;
    float LimitedRange = 0; // around the mother ship; 0 is no limit

    static constexpr Level AiLevelFromValue(int value) {
        return value >= 80 ? Level::Hard : value >= 50 ? Level::Medium : Level::Easy;
    }
    static constexpr AiSettings Default() { return {}; }
    static constexpr AiSettings FromAiLevel(Level level) { return {level}; }
    static constexpr AiSettings FromAiLevel(int aiLevel) { return {AiLevelFromValue(aiLevel)}; }
    static constexpr AiSettings ForDrone(float droneRange) { return {Level::Hard, droneRange}; }
    static constexpr AiSettings ForMercenary(float range, int aiLevel) { return {AiLevelFromValue(aiLevel), range}; }
};

} // namespace Combat
