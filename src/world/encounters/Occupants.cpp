#include "world/encounters/Occupants.h"

#include "constructor/Threat.h"
#include "session/SessionData.h"
#include "world/battle/fleets/Fleets.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/QuestEvent.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/Star.h"
#include "world/game/RandomGenerator.h"

#include <stdexcept>

using Session::Occupant;

namespace Galaxy {
namespace {

// A star whose draw from 0 to 100 is at most this has a research point for the victor.
constexpr int ResearchDrawOffset = 123;
constexpr int ResearchDrawInTerritory = 10;
constexpr int ResearchDrawElsewhere = 20;

} // namespace

bool Occupants::IsExists() const {
    return _world->Session->StarMap.GetEnemy(_starId) != Occupant::Empty;
}

bool Occupants::CanBeAggressive() const {
    return _world->Stars.CanBeAggressive(_starId);
}

bool Occupants::IsInFactionTerritory() const {
    return Star().Region().Id() > Region::PlayerHomeRegionId;
}

bool Occupants::IsAggressive() const {
    namespace Threat = Constructor::Threat;
    if (!CanBeAggressive()) return false;
    if (IsInFactionTerritory() && !Star().Region().IsCaptured()) return true;
    if (Threat::GetLevel(_world->PlayerPower(), CreateFleet().Power()) > Threat::Level::VeryEasy) return true;

    _world->Session->StarMap.SetEnemy(_starId, Occupant::Passive);
    return false;
}

Fleet Occupants::CreateFleet() const {
    if (!IsExists()) return {};
    if (IsInFactionTerritory()) return Fleets::FactionDefenders(Star().Region(), Seed(), _world->Database);
    return Fleets::Common(Star().Level(), Seed(), _world->Database);
}

std::shared_ptr<Game::CombatModel> Occupants::CreateCombatModel() const {
    if (!IsExists()) throw std::logic_error("The star has no occupants");

    Game::CombatSetup setup{.PlayerFleet = _world->PlayerFleet(), .EnemyFleet = CreateFleet()};
    const int draw = _world->Random.RandomInt(Common::Wrap(std::int64_t(_starId) + ResearchDrawOffset), 100);
    if (IsInFactionTerritory()) {
        const auto& region = Star().Region();
        setup.StarLevel = region.HomeStarLevel();
        if (draw <= ResearchDrawInTerritory) setup.SpecialRewards = _world->ResearchPoint(region.Faction());
    } else {
        setup.StarLevel = Star().Level();
        if (draw <= ResearchDrawElsewhere) setup.SpecialRewards = _world->ResearchPoint(GameDatabase::Faction::Empty());
    }
    return _world->Builder.Build(setup);
}

void Occupants::Attack() const {
    _world->QuestEvents.Fire(Quests::QuestEvent::LocalEncounter(_starId, Seed()));
}

void Occupants::Suppress(bool destroy) const {
    const auto occupant = _world->Session->StarMap.GetEnemy(_starId);
    if (occupant == Occupant::Empty || (occupant == Occupant::Passive && !destroy)) return;

    _world->Session->StarMap.SetEnemy(_starId, destroy ? Occupant::Empty : Occupant::Passive);
    if (destroy) Star().Region().OnFleetDefeated();
    NotifyChanged();
    _world->QuestEvents.Fire({Quests::QuestEventType::OccupantsDefeated});
}

} // namespace Galaxy
