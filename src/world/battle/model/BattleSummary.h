#pragma once

#include "common/values/ResourceIds.h"

#include <string>
#include <vector>

namespace Services {
class Localization;
}

namespace Game {

class CombatModel;

enum class BattleEnding { Victory, Defeat, Draw, Practice };

BattleEnding EndingOf(const CombatModel& model);

// What the player is told of a battle that has ended.
struct BattleSummary {
    BattleEnding Ending = BattleEnding::Victory;
    std::string Advice;                        // one sentence that helps next time; none after a victory
    std::vector<Common::SpriteId> Wrecks = {}; // the hulls of the ships that were destroyed
};

// This and `EndingOf` must be called before the scene is cleared, because they look at the ships on the field.
BattleSummary Summarize(const CombatModel& model, const Services::Localization& texts);

} // namespace Game
