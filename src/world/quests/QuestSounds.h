#pragma once

#include "world/game/GameServiceBase.h"

#include <memory>
#include <vector>

namespace Services {
class SoundPlayer;
}

namespace Quests {

class Quest;
class QuestManager;
struct QuestListChangedSignal;

// Lets the player hear that the quest log has a new entry, or that a quest is done.
class QuestSounds : public Game::GameServiceBase {
public:
    explicit QuestSounds(Engine::Context& context);

private:
    void OnInitialize() override;
    void OnSessionDataLoaded() override { _isGameStarted = false; }
    void OnSessionCreated() override;
    void OnListChanged();

    const QuestListChangedSignal& _listChanged;
    const QuestManager& _manager;
    Services::SoundPlayer& _sounds;
    std::vector<std::shared_ptr<Quest>> _quests; // as they were before the last change
    bool _isGameStarted = false;                 // Before that, the quests of a saved game are only being loaded.
};

} // namespace Quests
