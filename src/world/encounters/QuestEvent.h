#pragma once

#include "common/Signal.h"

namespace Quests {

class Node;

enum class QuestEventType {
    ArrivedAtStarSystem,
    NewStarSystemSecured,
    ActionButtonPressed,
    BeaconActivated,
    LocalEncounter,
    CombatCompleted,
    OccupantsDefeated,
    StarbaseAttacked,
    FactionMissionAccepted,
    Timer,
};

// Something has happened that may start a quest or move one on.
//
//     _questEvents.Fire({QuestEventType::FactionMissionAccepted, homeStar});
//     _questEvents.Fire(QuestEvent::CombatCompleted(isVictory));
struct QuestEvent {
    QuestEventType Type;
    int StarId = 0; // where it happened, for the types that have a place
    int Seed = 0;   // of a beacon or an encounter
    bool IsVictory = false;
    const Node* Dialog = nullptr; // It offered the button. It may be gone, so it is only ever compared.
    int Answer = 0;               // the button's index among all answers of that dialog

    static QuestEvent BeaconActivated(int starId, int seed) { return {QuestEventType::BeaconActivated, starId, seed}; }
    static QuestEvent LocalEncounter(int starId, int seed) { return {QuestEventType::LocalEncounter, starId, seed}; }
    static QuestEvent CombatCompleted(bool isVictory) {
        return {.Type = QuestEventType::CombatCompleted, .IsVictory = isVictory};
    }
    static QuestEvent ButtonPressed(const Node& dialog, int answer) {
        return {.Type = QuestEventType::ActionButtonPressed, .Dialog = &dialog, .Answer = answer};
    }
};

struct QuestEventSignal : Common::Signal<const QuestEvent&> {};
struct QuestActionRequiredSignal : Common::Signal<> {}; // A quest waits for `QuestManager::InvokeAction`.
struct QuestListChangedSignal : Common::Signal<> {};

} // namespace Quests
