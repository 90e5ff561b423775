#pragma once

#include "world/game/GameServiceBase.h"

namespace Game {
class HolidayManager;
}

namespace Quests {

class QuestManager;

// Starts the quests of the running holidays whenever a game begins or is loaded.
class HolidayQuests : public Game::GameServiceBase {
public:
    explicit HolidayQuests(Engine::Context& context);

private:
    void OnSessionCreated() override;

    const Game::HolidayManager& _holidays;
    QuestManager& _quests;
};

} // namespace Quests
