#pragma once

#include "common/Signal.h"

namespace Quests {

enum class QuestEventType {
    ArrivedAtStarSystem,
    NewStarSystemSecured,
    ActionButtonPressed,
    BeaconActivated,
    LocalEncounter,
    CombatCompleted,
    OccupantsDefeated,
    FactionMissionAccepted,
    Timer,
};

// Something has happened that may start a quest or move one on.
struct QuestEvent {
    QuestEventType Type;
    int StarId = 0; // where it happened, for the types that have a place
};

struct QuestEventSignal : Common::Signal<const QuestEvent&> {};

} // namespace Quests
