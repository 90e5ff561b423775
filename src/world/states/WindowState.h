#pragma once

#include "gui/windows/GuiManager.h"
#include "world/states/StateMachine.h"

#include <functional>
#include <string>
#include <vector>

namespace Game {

// A window over the state below, which is suspended until the window closes: a market, a quest's dialog, a reward.
class WindowState : public GameState {
public:
    struct Setup {
        StateType Type = StateType::Dialog;
        std::vector<Services::GameScene> Scenes;
        std::string Window;
        std::function<Gui::WindowArgs()> Prepare; // It runs when the state is loaded, and gives the window's arguments.
        Gui::GuiManager::CloseAction OnClosed;    // It runs when the state below is active again.
    };

    WindowState(Engine::Context& context, Setup setup);

    StateType Type() const override { return _setup.Type; }
    std::vector<Services::GameScene> RequiredScenes() const override { return _setup.Scenes; }
    void Update(float elapsedTime) override;

protected:
    void OnLoad() override { OpenWindow(); }
    void OpenWindow();

private:
    void OnWindowClosed(Gui::WindowExitCode code);

    Gui::GuiManager& _windows;
    Setup _setup;
    bool _lacksWindow = false;
};

} // namespace Game
