#pragma once

#include "engine/Context.h"
#include "world/battle/model/CombatModel.h"

#include <memory>

namespace Game {

// What whoever starts a battle says about it.
struct CombatSetup {
    Galaxy::Fleet PlayerFleet;
    Galaxy::Fleet EnemyFleet;
    const GameDatabase::CombatRules* Rules = nullptr; // none: the database's default rules
    int StarLevel = 0;
    Player::Products SpecialRewards;
};

// Makes the model of a battle. The player's ships get the bonuses of the skills, unless the rules forbid it.
//
//     _startBattle.Fire(_builder.Build({.PlayerFleet = ours, .EnemyFleet = theirs, .StarLevel = 12}), onCompleted);
class CombatModelBuilder : public Engine::Service {
public:
    explicit CombatModelBuilder(Engine::Context& context);

    std::shared_ptr<CombatModel> Build(const CombatSetup& setup) const;

private:
    const GameDatabase::CombatRules& DefaultRules() const;

    const GameDatabase::Database& _database;
    const Player::PlayerSkills& _skills;
};

} // namespace Game
