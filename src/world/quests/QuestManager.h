#pragma once

#include "database/Enums.h"
#include "world/encounters/QuestEvent.h"
#include "world/game/GameServiceBase.h"
#include "world/quests/offers/QuestCollection.h"
#include "world/quests/Quest.h"

#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <vector>

namespace Galaxy {
struct StarContentChangedSignal;
}
namespace GameDatabase {
class Database;
}

namespace Quests {

using SharedQuest = std::shared_ptr<Quest>;

// Runs the quests of the session: starts them on events, moves them on, saves where they stand and marks their stars.
//
// An event moves a quest at once, but the manager takes note in its next tick. Only then it saves the quest and, if
// that waits for the game, fires `QuestActionRequiredSignal`. The star map answers with `InvokeAction` when it is free.
class QuestManager : public Game::GameServiceBase {
public:
    explicit QuestManager(Engine::Context& context);
    void Tick(float elapsedTime) override;

    bool ActionRequired() const { return _activeQuest != nullptr; }
    bool IsBusy() const { return ActionRequired() || !_updatedQuests.empty(); } // A quest has a step left to take.
    void InvokeAction(QuestActionProcessor& processor);

    const std::vector<SharedQuest>& Quests() const { return _quests; } // the oldest first
    const std::set<int>& Objectives() const { return _beacons; }       // the stars to fly to
    bool IsQuestObjective(int starId) const { return _beacons.contains(starId); }
    void AbandonQuest(const Quest& quest);

    // Starts a manual quest at the player's star. If that may not start, the reason is logged.
    void StartQuest(const GameDatabase::QuestModel* quest, int seedIncrement = 0);
    // The same without a complaint, for a quest that may well be running or done.
    void OfferQuest(const GameDatabase::QuestModel& quest, int seedIncrement);

private:
    void OnSessionDataLoaded() override;
    void OnSessionCreated() override;
    void OnQuestEvent(const QuestEvent& event);

    bool AreRequirementsMet(const GameDatabase::QuestModel& quest, int seedIncrement) const;
    void StartFrom(GameDatabase::StartCondition condition, int starId, std::int64_t seed);
    void Start(const GameDatabase::QuestModel& quest, int starId, int seedIncrement);
    void Add(const SharedQuest& quest);

    void ProcessQuestEvent(const QuestEvent& event);
    void ReopenDialogs();
    void HandleUpdatedQuests();
    void OnRunaway();
    void OnQuestUpdated(const SharedQuest& quest);
    void SetActiveQuest(SharedQuest quest);
    void FindActiveQuest();
    void SaveQuestProgress(const Quest& quest);
    void CompleteQuest(const SharedQuest& quest);
    void UpdateQuestBeacons();

    const GameDatabase::Database& _database;
    const QuestWorld& _world;
    QuestActionRequiredSignal& _actionRequired;
    QuestListChangedSignal& _listChanged;
    Galaxy::StarContentChangedSignal& _starChanged;

    std::map<GameDatabase::StartCondition, QuestCollection> _collections;
    std::vector<SharedQuest> _quests;
    std::vector<SharedQuest> _updatedQuests; // They wait for the next tick, which takes the last first.
    SharedQuest _activeQuest;                // It acts at the next `InvokeAction`.
    std::set<int> _beacons;
    std::int64_t _lastTimerEvent = 0; // play time
    bool _isWindowClosed = false;     // since the last tick
    int _overloadedTicks = 0;         // in a row
    int _interruptions = 0;           // since the player last had a say
};

} // namespace Quests
