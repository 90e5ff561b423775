#include "world/encounters/fights/XmasTree.h"

#include "database/Database.h"
#include "database/records/Settings.h"
#include "session/SessionData.h"
#include "world/battle/fleets/Fleets.h"
#include "world/encounters/Encounters.h"
#include "world/galaxy/stars/Star.h"
#include "world/player/loot/LootGenerator.h"

#include <stdexcept>

namespace Galaxy {

bool XmasTree::IsDefeated() const {
    return _world->Session->Bosses.DefeatCount(_starId) > 0;
}

Fleet XmasTree::CreateFleet() const {
    return Fleets::Xmas(Star().Level(), Seed(), _world->Database);
}

void XmasTree::Attack() const {
    if (IsDefeated()) throw std::logic_error("The Christmas tree is defeated");

    const auto& events = _world->Database.Settings<GameDatabase::SpecialEventSettings>();
    const Game::CombatSetup setup{.PlayerFleet = _world->PlayerFleet(),
                                  .EnemyFleet = CreateFleet(),
                                  .Rules = events.XmasCombatRules,
                                  .StarLevel = Star().Level(),
                                  .SpecialRewards = _world->Loot.GetXmasRewards(Star().Level(), _starId)};
    _world->StartBattle(setup, [*this] { RecordDefeat(); });
}

} // namespace Galaxy
