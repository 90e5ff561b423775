#include "world/galaxy/content/Occupants.h"

#include "session/SessionData.h"
#include "world/galaxy/regions/Region.h"
#include "world/quests/QuestEvent.h"
#include "world/galaxy/content/StarContents.h"
#include "world/galaxy/stars/Star.h"

using Session::Occupant;

namespace Galaxy {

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
    return CanBeAggressive();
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
