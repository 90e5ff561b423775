#include "screens/quests/QuestLog.h"

#include "database/records/Quests.h"
#include "engine/Time.h"
#include "gui/UiTheme.h"
#include "services/scenes/Messenger.h"
#include "services/text/Localization.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/items/GuiHelper.h"
#include "world/player/MotherShip.h"
#include "world/quests/QuestManager.h"

#include <algorithm>
#include <vector>

using Services::EventType;

namespace Screens {
namespace {

constexpr float RefreshInterval = 5; // seconds; some quests count down

} // namespace

QuestLog::QuestLog(Engine::Context& context)
    : Screen(context),
      _quests(context),
      _localization(context),
      _messenger(context),
      _guiHelper(context),
      _time(context),
      _motherShip(context),
      _starMap(context) {
    _listChanged = context.Get<Quests::QuestListChangedSignal>().Subscribe([this] {
        if (IsVisible()) Refresh();
    });
}

void QuestLog::Closed() {
    _messenger.Broadcast<EventType::FocusedPositionChanged>(Quests::NoStar);
}

void QuestLog::Tick(float elapsedTime) {
    Screen::Tick(elapsedTime);
    _timeSinceRefresh += _time.Elapsed();
    if (_timeSinceRefresh >= RefreshInterval) Refresh();
}

// Quests without a name work behind the scenes.
void QuestLog::Refresh() {
    _timeSinceRefresh = 0;
    auto quests = _quests.Quests();
    std::erase_if(quests, [](const SharedQuest& quest) { return quest->Model().Name.empty(); });
    if (std::ranges::find(quests, _chosen) == quests.end()) _chosen = quests.empty() ? nullptr : quests.front();
    _items.Show(quests, [this](QuestPanel& panel, const SharedQuest& quest) { ShowQuest(panel, quest); });
    _emptyText.SetActive(quests.empty());
}

void QuestLog::ShowQuest(QuestPanel& panel, const SharedQuest& quest) {
    panel.Show(quest, quest == _chosen);
    const auto beacons = quest->Beacons();
    const int here = _motherShip.Position();
    const auto star = _starMap.GetStarById(beacons.empty() ? here : beacons.front());
    panel.ShowWay(beacons.empty()      ? ""
                  : star.HasBookmark() ? star.Bookmark()
                                       : star.Name(),
                  star.Id() == here ? 0 : _motherShip.FuelTo(star.Id()));

    if (panel.Select.OnChanged) return; // A choice refills its panel, while this handler still runs.
    panel.Select.OnChanged = [this, &panel](bool) {
        _chosen = panel.Quest;
        Refresh();
    };
    panel.Focus.OnClick = [this, &panel] { Focus(*panel.Quest); };
    panel.Abandon.OnClick = [this, &panel] { Abandon(panel.Quest); };
}

void QuestLog::Focus(const Quests::Quest& quest) {
    if (const auto stars = quest.Beacons(); !stars.empty())
        _messenger.Broadcast<EventType::FocusedPositionChanged>(stars.front());
}

void QuestLog::Abandon(const SharedQuest& quest) {
    _guiHelper.ShowConfirmation(_localization.GetString("$AbandonQuestConfirmation"), [this, quest] {
        _quests.AbandonQuest(*quest);
        Refresh();
    });
}

void QuestLog::QuestPanel::Show(const SharedQuest& quest, bool isChosen) {
    Quest = quest;
    const auto description = quest->GetRequirementsText(Texts());
    Select.SetSilently(isChosen);
    Title.Set(Texts().GetString(quest->Model().Name));
    Title.SetTint(Theme().GetColor(isChosen ? "BrightText" : "ButtonText"));
    Description.Set(description);
    Description.SetTint(Theme().GetColor(isChosen ? "BrightText" : "PaleText"));
    Description.SetActive(!description.empty());
    Focus.SetActive(!quest->Beacons().empty());
    Abandon.SetActive(quest->IsCancellable());
    Buttons.SetActive(isChosen && (Focus.IsActive() || Abandon.IsActive()));
}

void QuestLog::QuestPanel::ShowWay(const std::string& star, int fuel) {
    const bool isOpen = Select.IsOn();
    Way.SetActive(isOpen && !star.empty());
    Star.Set(star);
    Fuel.SetActive(fuel > 0);
    FuelText.Set(std::to_string(fuel));
    ClosedFuel.SetActive(!isOpen && fuel > 0);
    ClosedFuelText.Set(std::to_string(fuel));
}

} // namespace Screens
