#pragma once

#include "services/Application.h"
#include "world/states/WindowState.h"

namespace Game {

// A window during which the whole game is paused: the settings.
class ModalDialogState : public WindowState {
public:
    ModalDialogState(Engine::Context& context, std::string window, std::vector<Services::GameScene> scenes);

protected:
    void OnLoad() override;
    void OnUnload() override { _pause.End(); }
    void OnReloaded() override { OpenWindow(); }

private:
    Services::Application& _application;
    Services::Application::Pause _pause;
    Common::Subscription _reloadUi;
};

} // namespace Game
