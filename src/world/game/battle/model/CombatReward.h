#pragma once

#include "world/game/battle/model/CombatModel.h"

namespace Game {

// What a battle at that star has earned by its rules and its outcome. Items of one type are merged into one product.
Player::Reward CombatReward(const CombatModel& model, const Player::PlayerSkills& skills,
                            const Player::LootGenerator& loot, const Galaxy::Star& star);

} // namespace Game
