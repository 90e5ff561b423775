#include "world/encounters/fights/Survival.h"

#include "database/records/Settings.h"
#include "session/SessionData.h"
#include "world/battle/fleets/Fleets.h"
#include "world/encounters/Encounters.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/Star.h"

#include <algorithm>
#include <stdexcept>

namespace Galaxy {

std::int64_t Survival::LastAttackTime() const {
    return _world->Session->CommonObjects.GetUseTime(_starId);
}

std::int64_t Survival::TimeLeft() const {
    return Session::Difference(CooldownTime, Session::Difference(Engine::Time::UtcTicks(), LastAttackTime()));
}

Fleet Survival::CreateFleet() const {
    return Fleets::Survival(Star().Level(), Star().Region().Faction(), Seed(), _world->Database);
}

void Survival::Attack() const {
    if (TimeLeft() > 0) throw std::logic_error("The survival battle is not open yet");

    const auto model = _world->Builder.Build({.PlayerFleet = _world->PlayerFleet(),
                                              .EnemyFleet = CreateFleet(),
                                              .Rules = _world->Settings().SurvivalCombatRules,
                                              .StarLevel = Star().Level()});
    // The start is stored at the end, because a battle that has earned nothing can be fought again after a restart.
    // By then the clock may have been put back, and a start that is still to come would keep it closed for longer.
    _world->BattleRequested.Fire(model, [*this, start = Engine::Time::UtcTicks()](const Game::CombatModel&) {
        _world->Session->CommonObjects.SetUseTime(_starId, std::min(start, Engine::Time::UtcTicks()));
        NotifyChanged();
    });
}

} // namespace Galaxy
