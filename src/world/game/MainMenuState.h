#pragma once

#include "world/game/StateMachine.h"

namespace Services {
class MusicPlayer;
}

namespace Game {

class GameStateFactory;

// Answers the commands of the main menu.
class MainMenuState : public GameState {
public:
    explicit MainMenuState(Engine::Context& context);

    StateType Type() const override { return StateType::MainMenu; }
    std::vector<Services::GameScene> RequiredScenes() const override { return {Services::GameScene::MainMenu}; }

protected:
    void OnLoad() override;

private:
    GameStateFactory& _states;
    Services::MusicPlayer& _music;
    Common::Subscriptions _subscriptions;
};

} // namespace Game
