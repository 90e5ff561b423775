#include "main/robot/Journal.h"

#include "database/records/Factions.h"
#include "database/records/Quests.h"
#include "engine/Context.h"
#include "engine/controls/interactive/Button.h"
#include "gui/Interface.h"
#include "gui/windows/GuiManager.h"
#include "session/SessionData.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/LocalEvent.h"
#include "world/encounters/Occupants.h"
#include "world/encounters/QuestEvent.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/MotherShip.h"
#include "world/quests/Quest.h"
#include "world/quests/QuestManager.h"

#include <vector>

namespace Robot {
namespace {

constexpr int MostSetbacks = 2;
constexpr float FarthestErrand = 12;

bool IsStory(const Quests::Quest& quest) {
    return quest.Model().QuestType == GameDatabase::QuestType::Storyline;
}

void CollectAnswers(Engine::Control& control, std::vector<Engine::Button*>& answers) {
    if (!control.IsShown()) return;
    auto* button = dynamic_cast<Engine::Button*>(&control);
    if (button && button->Name() == "Answer" && button->IsInteractable()) answers.push_back(button);
    for (auto* child : control.Children()) CollectAnswers(*child, answers);
}

} // namespace

bool Journal::HasReachedEnding() const {
    return _game.Get<Session::SessionData>()->Quests.HasBeenCompleted(EndingId);
}

int Journal::StoryQuest() const {
    for (const auto& quest : _game.Get<Quests::QuestManager>().Quests())
        if (IsStory(*quest)) return quest->Id();
    return 0;
}

bool Journal::TryTakeWork() {
    const auto star = _game.Get<Player::MotherShip>().CurrentStar();
    const Galaxy::LocalEvent beacon(star.Id(), _game.Get<Galaxy::Encounters>());
    if (star.Objects().Contain(Galaxy::StarObjectType::Event) && beacon.IsActive()) {
        beacon.Start();
        return true;
    }

    const auto& region = star.Region();
    if (!star.HasStarBase() || region.IsCaptured() || region.Faction().NoMissions) return false;
    if (!_askedBases.insert(star.Id()).second) return false;
    _game.Get<Quests::QuestEventSignal>().Fire({Quests::QuestEventType::FactionMissionAccepted, star.Id()});
    return true;
}

void Journal::Answer() {
    const auto isOpen = [this](const char* id) {
        const auto* window = _game.Get<Gui::GuiManager>().FindWindow(id);
        return window && window->IsVisible();
    };
    if (!isOpen("EventDialog") && !isOpen("MiniEventDialog")) return;

    std::vector<Engine::Button*> answers;
    CollectAnswers(_game.Get<Gui::Interface>().Controls(), answers);
    if (answers.empty()) return;

    std::vector<int> nodes;
    for (const auto& quest : _game.Get<Quests::QuestManager>().Quests())
        nodes.insert(nodes.end(), {quest->Id(), quest->ActiveNodeId()});
    const auto choice = _timesAsked[nodes]++ % answers.size();
    const auto press = answers[choice]->OnClick; // The next dialog replaces it while it runs.
    press();
}

std::optional<int> Journal::Target() const {
    const auto& map = _game.Get<Galaxy::StarMap>();
    const int position = _game.Get<Player::MotherShip>().Position();
    std::optional<int> nearest;
    for (const auto& quest : _game.Get<Quests::QuestManager>().Quests()) {
        for (const int star : quest->Beacons()) {
            const float distance = map.Distance(position, star);
            const bool hasCostTooMuch = _setbacks.contains(star) && _setbacks.at(star) >= MostSetbacks;
            if (star == position || (!IsStory(*quest) && (hasCostTooMuch || distance > FarthestErrand))) continue;
            if (!nearest || distance < map.Distance(position, *nearest)) nearest = star;
        }
    }
    return nearest;
}

void Journal::OnSetback(int starId) {
    ++_setbacks[starId];
}

} // namespace Robot
