#include "world/encounters/fights/Ruins.h"

#include "database/records/Settings.h"
#include "session/SessionData.h"
#include "world/battle/fleets/Fleets.h"
#include "world/encounters/Encounters.h"
#include "world/galaxy/stars/Star.h"
#include "world/player/loot/LootGenerator.h"

#include <stdexcept>

namespace Galaxy {

bool Ruins::IsDefeated() const {
    return _world->Session->Bosses.DefeatCount(_starId) > 0;
}

Fleet Ruins::CreateFleet() const {
    return Fleets::Ruins(Star().Level(), Seed(), _world->Database);
}

void Ruins::Attack() const {
    if (IsDefeated()) throw std::logic_error("The ruins are defeated");

    const Game::CombatSetup setup{.PlayerFleet = _world->PlayerFleet(),
                                  .EnemyFleet = CreateFleet(),
                                  .Rules = _world->Settings().FlagshipCombatRules,
                                  .StarLevel = Star().Level(),
                                  .SpecialRewards = _world->Loot.GetRuinsRewards(Star().Level(), _starId)};
    _world->StartBattle(setup, [*this] { RecordDefeat(); });
}

} // namespace Galaxy
