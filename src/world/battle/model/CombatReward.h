#pragma once

#include "world/battle/model/CombatModel.h"
#include "world/player/loot/Reward.h"

namespace Galaxy {
class Star;
}
namespace Player {
class LootGenerator;
}

namespace Game {

// What a battle at that star has earned by its rules and its outcome. It credits the last ship, and grants nothing yet.
// Items of one type are merged into one product.
Player::Reward CombatReward(CombatModel& model, const Player::PlayerSkills& skills, const Player::LootGenerator& loot,
                            const Galaxy::Star& star);

} // namespace Game
