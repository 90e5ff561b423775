#include "world/encounters/fights/Boss.h"

#include "database/records/Settings.h"
#include "session/SessionData.h"
#include "world/battle/fleets/Fleets.h"
#include "world/encounters/Encounters.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/Star.h"
#include "world/game/RandomGenerator.h"
#include "world/game/time/DateTime.h"

#include <stdexcept>

namespace Galaxy {
namespace {

constexpr int FewestHoursAway = 24;
constexpr int MostHoursAway = 72;
constexpr int LevelsPerDefeat = 5;

} // namespace

int Boss::DefeatCount() const {
    return _world->Session->Bosses.DefeatCount(_starId);
}

std::int64_t Boss::DefeatTime() const {
    return _world->Session->Bosses.CompletedTime(_starId);
}

std::int64_t Boss::RespawnTime() const {
    const int index = Common::Wrap(std::int64_t(_starId) + DefeatCount());
    return _world->Random.RandomInt(index, FewestHoursAway, MostHoursAway) * Game::TicksPerHour;
}

bool Boss::IsDefeated() const {
    return Session::Difference(Engine::Time::UtcTicks(), DefeatTime()) < RespawnTime();
}

int Boss::Level() const {
    return Common::Wrap(Star().Level() + std::int64_t(LevelsPerDefeat) * DefeatCount());
}

Fleet Boss::CreateFleet() const {
    return Fleets::Boss(Level(), Star().Region().Faction(), Seed(), _world->Database);
}

void Boss::Attack() const {
    if (IsDefeated()) throw std::logic_error("The boss is defeated");

    const Game::CombatSetup setup{.PlayerFleet = _world->PlayerFleet(),
                                  .EnemyFleet = CreateFleet(),
                                  .Rules = _world->Settings().FlagshipCombatRules,
                                  .StarLevel = Star().Level(),
                                  .SpecialRewards = _world->ResearchPoint(Star().Region().Faction())};
    _world->StartBattle(setup, [*this] {
        RecordDefeat();
        Star().Region().OnFleetDefeated();
    });
}

} // namespace Galaxy
