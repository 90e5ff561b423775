#pragma once

#include "services/Application.h"
#include "world/game/StateMachine.h"

#include <string>
#include <vector>

namespace Gui {
class GuiManager;
}

namespace Game {

// A window over the state below, which stands still meanwhile: the settings.
class ModalDialogState : public GameState {
public:
    ModalDialogState(Engine::Context& context, std::string window, std::vector<Services::GameScene> scenes);

    StateType Type() const override { return StateType::ModalDialog; }
    std::vector<Services::GameScene> RequiredScenes() const override { return _scenes; }
    void Update(float elapsedTime) override;

protected:
    void OnLoad() override;
    void OnUnload() override { _pause.End(); }
    void OnReloaded() override { OpenWindow(); }

private:
    void OpenWindow();

    Gui::GuiManager& _windows;
    Services::Application& _application;
    std::string _window;
    std::vector<Services::GameScene> _scenes;
    bool _lacksWindow = false;
    Services::Application::Pause _pause;
    Common::Subscription _reloadUi;
};

} // namespace Game
