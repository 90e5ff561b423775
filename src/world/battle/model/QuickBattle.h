#pragma once

#include "common/math/Random.h"
#include "world/battle/model/CombatModelBuilder.h"

#include <string>

namespace Session {
class SessionData;
}

namespace Game {

struct QuickBattleSettings {
    // It counts only while a mod is being made. Its first number is the player's first build, and the others are the
    // enemy's. With "*" the enemy has no further ships, and with "#" nobody steers them.
    std::string TestShipId;
    bool EasyMode = false;
};

// Two random fleets of the ships that the player has unlocked, under the database's rules for quick battles.
CombatSetup SetUpQuickBattle(const QuickBattleSettings& settings, const GameDatabase::Database& database,
                             Session::SessionData& session, Common::Random& random);

} // namespace Game
