#pragma once

#include "combat/ai/classic/strategies/Strategy.h"

namespace Common {
class Random;
}

// The ways in which a ship fights another one.
namespace Combat::Classic {

enum class StrategyType {
    CloseRange, // It closes in until its shortest weapon reaches.
    HitAndRun,  // It stays clear of the enemy's turrets until they are out of energy. No pilot chooses it by itself.
    LongRange,  // It circles near the end of its longest weapon's range.
    Ramming,
};

// How well the type suits the two ships, up to 1. At 0 and below it doesn't.
float Applicability(StrategyType type, const Ship& ship, const Ship& enemy, int level);

// Mostly the type that suits best, sometimes one that is nearly as good. If none suits, it is `CloseRange`.
StrategyType SelectStrategy(const Ship& ship, const Ship& enemy, int level, Common::Random& random);

Strategy CreateStrategy(StrategyType type, const Ship& ship, const Ship& enemy, int level);

} // namespace Combat::Classic
