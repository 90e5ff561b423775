#pragma once

#include "world/states/StateMachine.h"

namespace Gui {
class GuiManager;
}
namespace Services {
class GameSettings;
}

namespace Game {

class GameStateFactory;

// Shows the announcement, unless the player has asked not to see it again, and then gives way to the main menu.
class AnnouncementState : public GameState {
public:
    explicit AnnouncementState(Engine::Context& context);

    StateType Type() const override { return StateType::Dialog; }
    std::vector<Services::GameScene> RequiredScenes() const override { return {Services::GameScene::MainMenu}; }

protected:
    void OnLoad() override;

private:
    void OpenMainMenu();

    GameStateFactory& _states;
    Gui::GuiManager& _windows;
    const Services::GameSettings& _settings;
};

} // namespace Game
