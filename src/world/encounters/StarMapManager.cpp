#include "world/encounters/StarMapManager.h"

#include "database/records/Factions.h"
#include "services/scenes/Messenger.h"
#include "session/SessionData.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/Occupants.h"
#include "world/encounters/QuestEvent.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/galaxy/stars/StarData.h"
#include "world/player/skills/PlayerSkills.h"

using Quests::QuestEventType;

namespace Player {

StarMapManager::StarMapManager(Engine::Context& context)
    : GameServiceBase(context),
      _session(context),
      _messenger(context),
      _regions(context),
      _stars(context),
      _encounters(context),
      _skills(context),
      _questEvents(context) {
    _subscriptions += context.Get<Galaxy::RegionFleetDefeatedSignal>().Subscribe(
        [this](Galaxy::Region& region) { _discoveredFactions.insert(&region.Faction()); });
    _subscriptions += context.Get<Session::PlayerPositionChangedSignal>().Subscribe(
        [this](int starId) { OnPlayerPositionChanged(starId); });
    _subscriptions +=
        context.Get<Session::NewStarSecuredSignal>().Subscribe([this](int starId) { OnNewStarSecured(starId); });
}

bool StarMapManager::IsFactionDiscovered(const GameDatabase::Faction& faction) const {
    return &faction == &GameDatabase::Faction::Empty() || _discoveredFactions.contains(&faction);
}

void StarMapManager::OnSessionCreated() {
    _discoveredFactions.clear();
    for (const int id : _session->Regions.DiscoveredRegions()) _discoveredFactions.insert(&_regions[id].Faction());
}

// At a guarded star the arrival counts only when the star is secured.
void StarMapManager::OnPlayerPositionChanged(int starId) {
    if (!Galaxy::Occupants(starId, _encounters).IsAggressive()) ReportPlayerArrived(starId);
}

void StarMapManager::OnNewStarSecured(int starId) {
    ReportPlayerArrived(starId);
    _questEvents.Fire({QuestEventType::NewStarSystemSecured, starId});
}

void StarMapManager::ReportPlayerArrived(int starId) {
    if (starId == _lastReportedStar) return;
    _lastReportedStar = starId;
    ExploreAdjacentStars(starId);
    _questEvents.Fire({QuestEventType::ArrivedAtStarSystem, starId});
}

void StarMapManager::ExploreAdjacentStars(int starId) {
    const int rings = _skills.SpaceScanner();
    if (rings < 1) return;
    for (int distance = 1; distance <= rings; ++distance)
        for (const int id : Session::StarLayout::GetAdjacentStars(starId, distance)) _stars.SetVisited(id);
    _messenger.Broadcast<Services::EventType::StarMapContentChanged>();
}

} // namespace Player
