#include "world/quests/QuestSounds.h"

#include "database/records/Quests.h"
#include "services/audio/SoundPlayer.h"
#include "world/quests/QuestManager.h"

#include <algorithm>
#include <utility>

namespace Quests {

QuestSounds::QuestSounds(Engine::Context& context)
    : GameServiceBase(context),
      _listChanged(context),
      _manager(context),
      _sounds(context) {}

void QuestSounds::OnInitialize() {
    _subscriptions += _listChanged.Subscribe([this] { OnListChanged(); });
}

void QuestSounds::OnSessionCreated() {
    _quests = _manager.Quests();
    _isGameStarted = true;
}

void QuestSounds::OnListChanged() {
    if (!_isGameStarted) return;
    const auto old = std::exchange(_quests, _manager.Quests());
    // Quests without a name work behind the scenes.
    const auto isAnyIn = [](const auto& quests, const auto& others, auto condition) {
        return std::ranges::any_of(quests, [&](const auto& quest) {
            return !quest->Model().Name.empty() && std::ranges::find(others, quest) == others.end() &&
                   condition(*quest);
        });
    };
    if (isAnyIn(_quests, old, [](const Quest&) { return true; })) _sounds.Announce(Common::AudioClipId("quest_new"));
    if (isAnyIn(old, _quests, [](const Quest& quest) { return quest.Status() == QuestStatus::Completed; }))
        _sounds.Announce(Common::AudioClipId("quest_done"));
}

} // namespace Quests
