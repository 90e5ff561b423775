#include "world/quests/QuestManager.h"

#include "common/math/Wrap.h"
#include "common/Trace.h"
#include "database/Database.h"
#include "database/records/Settings.h"
#include "gui/windows/Window.h"
#include "session/content/QuestData.h"
#include "session/Signals.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/StarData.h"
#include "world/game/time/DateTime.h"
#include "world/quests/QuestInfo.h"
#include "world/quests/QuestWorld.h"
#include "world/quests/requirements/RequirementBuilder.h"

#include <algorithm>
#include <iterator>
#include <utility>

using Common::Trace;
using Common::Wrap;
using GameDatabase::QuestModel;
using GameDatabase::StartCondition;

namespace Quests {
namespace {

constexpr std::int64_t UpdateCooldown = 10 * Game::TicksPerSecond;
constexpr int MostUpdatesPerTick = 99;
// A quest may count through a loop of actions. One that has not come to rest after so many full ticks never will.
constexpr int MostOverloadedTicks = 100;
// A loop of retreats or shops takes one step at a time, so it never overloads a tick. It would hold the player for
// ever.
constexpr int MostInterruptionsInARow = 20;

std::string ToString(StartCondition condition) {
    constexpr const char* Names[] = {"Manual",    "Beacon",          "LocalEncounter", "FactionMission",
                                     "GameStart", "NewStarExplored", "ArrivedAtStar",  "Daily"};
    const auto index = static_cast<std::size_t>(condition);
    return index < std::size(Names) ? Names[index] : std::to_string(static_cast<int>(condition));
}

bool Contains(const std::vector<SharedQuest>& quests, const SharedQuest& quest) {
    return std::ranges::find(quests, quest) != quests.end();
}

} // namespace

QuestManager::QuestManager(Engine::Context& context)
    : GameServiceBase(context),
      _database(context),
      _world(context),
      _actionRequired(context),
      _listChanged(context),
      _starChanged(context) {
    _subscriptions +=
        context.Get<QuestEventSignal>().Subscribe([this](const QuestEvent& event) { OnQuestEvent(event); });
    _subscriptions +=
        context.Get<Gui::WindowClosedSignal>().Subscribe([this](const auto&...) { _isWindowClosed = true; });
    // A save before the next tick would otherwise hold a quest's payment, but not that the quest has moved on.
    _subscriptions += context.Get<Session::SessionAboutToSaveSignal>().Subscribe([this] {
        for (const auto& quest : _updatedQuests)
            if (quest->Status() != QuestStatus::Error) SaveQuestProgress(*quest);
    });
}

void QuestManager::OnSessionDataLoaded() {
    _collections.clear();
    _quests.clear();
    _updatedQuests.clear();
    _activeQuest.reset();
    _beacons.clear();
    _lastTimerEvent = 0;
    _interruptions = 0;
    _overloadedTicks = 0;
}

void QuestManager::OnSessionCreated() {
    for (const auto& progress : _world.Journal().GetActiveQuests()) {
        if (const auto* quest = _database.Find<QuestModel>(progress.QuestId))
            Add(Quest::Create(*quest, progress.StarId, progress.Seed, progress.ActiveNode, _world));
        else
            Trace::LogError("QuestFactory: quest not found - " + std::to_string(progress.QuestId));
    }

    const int star = _world.CurrentStar();
    for (const auto* quest : _database.All<QuestModel>())
        if (quest->StartCondition == StartCondition::GameStart && _world.CanBeStarted(*quest, star))
            Start(*quest, star, 0);

    for (const auto* quest : _database.All<QuestModel>())
        if (quest->StartCondition != StartCondition::Manual && quest->StartCondition != StartCondition::GameStart)
            _collections.try_emplace(quest->StartCondition, _world).first->second.Add(*quest);
}

void QuestManager::Tick(float) {
    if (!_world.IsGameStarted()) return;
    ReopenDialogs();
    HandleUpdatedQuests();
    if (!IsBusy()) _interruptions = 0;
    // The player may have reached a goal in a window, and waits for an answer.
    if (std::exchange(_isWindowClosed, false)) ProcessQuestEvent({QuestEventType::Timer});
    if (_world.PlayTimeSince(_lastTimerEvent) <= UpdateCooldown) return;
    _lastTimerEvent = _world.TotalPlayTime();
    OnQuestEvent({QuestEventType::Timer});
}

void QuestManager::InvokeAction(QuestActionProcessor& processor) {
    const auto quest = _activeQuest;
    if (!quest) return;

    if (quest->IsAboutToInterrupt() && ++_interruptions > MostInterruptionsInARow) {
        Trace::LogError("Quest - infinite loop");
        quest->Abort();
        _interruptions = 0;
    }
    // A dialog whose answers have all closed meanwhile does nothing, but it must make way for other quests.
    const bool hasChanged = quest->TryInvokeAction(processor) || quest->Status() != QuestStatus::ActionRequired;
    if (!hasChanged || !Contains(_quests, quest)) return;
    std::erase(_updatedQuests, quest);
    _updatedQuests.push_back(quest);
}

void QuestManager::AbandonQuest(const Quest& quest) {
    const auto found = std::ranges::find(_quests, &quest, &SharedQuest::get);
    if (found == _quests.end()) return;
    CompleteQuest(SharedQuest(*found));
    FindActiveQuest();
    UpdateQuestBeacons();
}

void QuestManager::StartQuest(const QuestModel* quest, int seedIncrement) {
    if (!quest) return;
    const auto refuse = [](const std::string& reason) { Trace::LogError("QuestManager.StartQuest: " + reason); };
    const auto id = std::to_string(quest->Id.Value);
    if (quest->StartCondition != StartCondition::Manual)
        return refuse("Wrong start condition - " + ToString(quest->StartCondition));
    if (!_world.CanBeStarted(*quest, _world.CurrentStar())) return refuse("Quest can't be started - " + id);
    if (!AreRequirementsMet(*quest, seedIncrement)) return refuse("Requirements are not met - " + id);
    Start(*quest, _world.CurrentStar(), seedIncrement);
}

void QuestManager::OfferQuest(const QuestModel& quest, int seedIncrement) {
    if (_world.CanBeStarted(quest, _world.CurrentStar()) && AreRequirementsMet(quest, seedIncrement))
        StartQuest(&quest, seedIncrement);
}

bool QuestManager::AreRequirementsMet(const QuestModel& quest, int seedIncrement) const {
    const int star = _world.CurrentStar();
    const QuestInfo info{.Seed = Wrap(std::int64_t(seedIncrement) + _world.GenerateSeed(quest, star))};
    return BuildRequirement(quest.Requirement, info, _world).CanStart(star);
}

// The first four kinds only start quests. Running ones never hear of them.
void QuestManager::OnQuestEvent(const QuestEvent& event) {
    const int star = event.StarId;
    const std::int64_t gameSeed = _world.GameSeed();
    const auto questCount = [this] { return _world.Journal().TotalQuestCount(); };
    switch (event.Type) {
    case QuestEventType::BeaconActivated: return StartFrom(StartCondition::Beacon, star, event.Seed);
    case QuestEventType::LocalEncounter: return StartFrom(StartCondition::LocalEncounter, star, event.Seed);
    case QuestEventType::NewStarSystemSecured: return StartFrom(StartCondition::NewStarExplored, star, gameSeed + star);
    case QuestEventType::FactionMissionAccepted:
        return StartFrom(StartCondition::FactionMission, star,
                         gameSeed + star + questCount() + _world.RegionOf(star).PlayerReputation());
    case QuestEventType::ArrivedAtStarSystem:
        StartFrom(StartCondition::ArrivedAtStar, star, gameSeed + star + questCount());
        break;
    case QuestEventType::Timer:
        StartFrom(StartCondition::Daily, _world.CurrentStar(),
                  gameSeed + _world.TotalPlayTime() / Game::TicksPerMinute + questCount());
        break;
    case QuestEventType::StarbaseAttacked:
        // A second press may come before the quest has opened its dialog.
        if (const auto* quest = _database.Settings<GameDatabase::GalaxySettings>().CaptureStarbaseQuest)
            OfferQuest(*quest, 0);
        return;
    case QuestEventType::ActionButtonPressed: _interruptions = 0; break;
    default: break;
    }
    ProcessQuestEvent(event);
}

void QuestManager::StartFrom(StartCondition condition, int starId, std::int64_t seed) {
    const auto found = _collections.find(condition);
    if (found == _collections.end()) return;
    auto& collection = found->second;
    const auto offer = condition == StartCondition::Daily ? collection.PickFirst(starId, Wrap(seed))
                                                          : collection.PickByWeight(starId, Wrap(seed));
    // Checking requirements can fire events, and those may have started the same quest meanwhile.
    if (offer && _world.CanBeStarted(*offer->Model, offer->StarId)) Start(*offer->Model, offer->StarId, Wrap(seed));
}

void QuestManager::Start(const QuestModel& quest, int starId, int seedIncrement) {
    const int seed = Wrap(std::int64_t(seedIncrement) + _world.GenerateSeed(quest, starId));
    Add(Quest::Create(quest, starId, seed, NodeId(), _world));
}

void QuestManager::Add(const SharedQuest& quest) {
    if (!quest) return;
    Trace::Log("new quest: " + quest->Model().Name);
    _quests.push_back(quest);
    SaveQuestProgress(*quest);
    _updatedQuests.push_back(quest);
    _listChanged.Fire();
}

// It walks a copy, because a requirement that is checked may start further quests.
void QuestManager::ProcessQuestEvent(const QuestEvent& event) {
    for (const auto& quest : std::vector(_quests))
        if (quest->TryProcessEvent(event) && !Contains(_updatedQuests, quest)) _updatedQuests.push_back(quest);
}

// No event tells that the player has again what an answer asks for. It walks by index, because a requirement that is
// checked may start further quests.
void QuestManager::ReopenDialogs() {
    for (std::size_t i = 0; i < _quests.size(); ++i)
        if (const auto quest = _quests[i]; quest->TryReopen() && !Contains(_updatedQuests, quest))
            _updatedQuests.push_back(quest);
}

void QuestManager::HandleUpdatedQuests() {
    for (int count = 0; !_updatedQuests.empty(); ++count) {
        if (count == MostUpdatesPerTick) return OnRunaway();
        const auto quest = std::move(_updatedQuests.back());
        _updatedQuests.pop_back();
        OnQuestUpdated(quest);
    }
    _overloadedTicks = 0;
}

void QuestManager::OnRunaway() {
    const auto& last = *_updatedQuests.back();
    Trace::LogError("QuestManager - infinite loop. Quest:" + std::to_string(last.Id()) +
                    " Node:" + std::to_string(last.ActiveNodeId()));
    if (++_overloadedTicks < MostOverloadedTicks) return;
    // All of its kind go, since it may be one that keeps starting itself.
    for (const auto& quest : _updatedQuests)
        if (quest->Id() == last.Id()) quest->Abort();
}

void QuestManager::OnQuestUpdated(const SharedQuest& quest) {
    SaveQuestProgress(*quest);
    if (IsFinished(quest->Status())) {
        CompleteQuest(quest);
        FindActiveQuest();
    } else if (quest->Status() == QuestStatus::ActionRequired) {
        const bool isNewerOneWaiting = _activeQuest && _activeQuest->Status() == QuestStatus::ActionRequired &&
                                       std::ranges::find(_quests, _activeQuest) > std::ranges::find(_quests, quest);
        if (!isNewerOneWaiting) SetActiveQuest(quest);
    } else if (!_activeQuest || _activeQuest == quest) {
        FindActiveQuest();
    }
    UpdateQuestBeacons();
}

void QuestManager::SetActiveQuest(SharedQuest quest) {
    _activeQuest = std::move(quest);
    if (_activeQuest) _actionRequired.Fire();
}

// Of the quests that wait, the newest is served first.
void QuestManager::FindActiveQuest() {
    const auto waiting = std::find_if(_quests.rbegin(), _quests.rend(),
                                      [](const auto& quest) { return quest->Status() == QuestStatus::ActionRequired; });
    SetActiveQuest(waiting == _quests.rend() ? nullptr : *waiting);
}

void QuestManager::SaveQuestProgress(const Quest& quest) {
    if (quest.IsTemporary()) return;
    _world.Journal().SetQuestProgress(quest.Id(), quest.StarId(), quest.Seed(), quest.ActiveNodeId(),
                                      _world.TotalPlayTime());
}

void QuestManager::CompleteQuest(const SharedQuest& quest) {
    std::erase(_quests, quest);
    std::erase(_updatedQuests, quest);
    const auto status = quest->Status();
    if (status == QuestStatus::Error || (status == QuestStatus::ActionRequired && !quest->IsTemporary()))
        Trace::LogError("QuestManager: Error has occured - " + quest->Model().Name);
    if (quest->IsTemporary()) return;

    if (status == QuestStatus::Completed || status == QuestStatus::Failed)
        _world.Journal().SetQuestCompleted(quest->Id(), quest->StarId(), status == QuestStatus::Completed,
                                           _world.TotalPlayTime());
    else
        _world.Journal().CancelQuest(quest->Id(), quest->StarId());
    ProcessQuestEvent({QuestEventType::Timer}); // Others may have waited for this end.
    _listChanged.Fire();
}

void QuestManager::UpdateQuestBeacons() {
    std::set<int> beacons;
    for (const auto& quest : _quests)
        for (const int star : quest->Beacons()) beacons.insert(star);
    std::vector<int> changed;
    std::ranges::set_symmetric_difference(_beacons, beacons, std::back_inserter(changed));
    _beacons = std::move(beacons);
    for (const int star : changed) _starChanged.Fire(star);
}

} // namespace Quests
