#pragma once

#include "world/states/StateMachine.h"

namespace Gui {
class GuiManager;
}
namespace Player {
class DailyReward;
}
namespace Services {
class MusicPlayer;
}
namespace Session {
class SessionData;
}

namespace Game {

class GameStateFactory;

// Answers the commands of the main menu.
class MainMenuState : public GameState {
public:
    explicit MainMenuState(Engine::Context& context);

    StateType Type() const override { return StateType::MainMenu; }
    std::vector<Services::GameScene> RequiredScenes() const override { return {Services::GameScene::MainMenu}; }
    void Update(float elapsedTime) override;

protected:
    void OnLoad() override;
    void OnResume() override;
    void OnReloaded() override { OnResume(); } // A menu that was rebuilt under the settings comes back this way.

private:
    void CheckDailyReward();
    void OnStartGame();
    void OnConfigureControls();

    GameStateFactory& _states;
    const Gui::GuiManager& _windows;
    Services::MusicPlayer& _music;
    const Session::SessionData& _session;
    const Player::DailyReward& _dailyReward;
    std::shared_ptr<GameState> _loadOnResume;
    bool _isRewardPostponed = false;
    Common::Subscriptions _subscriptions;
};

} // namespace Game
