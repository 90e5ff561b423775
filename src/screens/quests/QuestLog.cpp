#include "screens/quests/QuestLog.h"

#include "database/records/Quests.h"
#include "engine/Time.h"
#include "services/scenes/Messenger.h"
#include "services/text/Localization.h"
#include "world/player/items/GuiHelper.h"
#include "world/quests/QuestManager.h"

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
      _time(context) {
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
    _items.Show(quests, [this](QuestPanel& panel, const SharedQuest& quest) {
        panel.Show(*quest);
        panel.Focus.OnClick = [this, quest] { Focus(*quest); };
        panel.Abandon.OnClick = [this, quest] { Abandon(quest); };
    });
    _emptyText.SetActive(quests.empty());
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

void QuestLog::QuestPanel::Show(const Quests::Quest& quest) {
    const auto description = quest.GetRequirementsText(Texts());
    Title.Set(Texts().GetString(quest.Model().Name));
    Description.Set(description);
    Description.SetActive(!description.empty());
    Focus.SetActive(!quest.Beacons().empty());
    Abandon.SetActive(quest.IsCancellable());
}

} // namespace Screens
