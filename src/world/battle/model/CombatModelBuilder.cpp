#include "world/battle/model/CombatModelBuilder.h"

#include "database/Database.h"
#include "database/records/Settings.h"
#include "world/player/skills/PlayerSkills.h"

namespace Game {

CombatModelBuilder::CombatModelBuilder(Engine::Context& context) : _database(context), _skills(context) {}

std::shared_ptr<CombatModel> CombatModelBuilder::Build(const CombatSetup& setup) const {
    const auto& rules = setup.Rules ? *setup.Rules : DefaultRules();
    FleetModel player(setup.PlayerFleet, Combat::UnitSide::Player, _database,
                      rules.DisableSkillBonuses ? nullptr : &_skills);
    FleetModel enemy(setup.EnemyFleet, Combat::UnitSide::Enemy, _database);
    return std::make_shared<CombatModel>(
        std::move(player), std::move(enemy),
        GameDatabase::CombatRulesAdapter(rules, setup.StarLevel, _skills.HasRescueUnit()), setup.SpecialRewards);
}

// A mod may name no default rules, and its battles must still take place.
const GameDatabase::CombatRules& CombatModelBuilder::DefaultRules() const {
    const auto* rules = _database.Settings<GameDatabase::CombatSettings>().DefaultCombatRules;
    return rules ? *rules : GameDatabase::CombatRules::Plain();
}

} // namespace Game
