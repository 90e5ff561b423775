#pragma once

#include "gui/keys/KeyUser.h"
#include "gui/windows/Screen.h"
#include "screens/battle/hud/ShipControlsPanel.h"
#include "screens/battle/setup/ControlSetupPanel.h"

namespace Game {
class PracticeFight;
struct ExitSignal;
} // namespace Game

namespace Screens {

// Switches between arranging the on-screen controls and trying them in a practice fight. The layout is stored before a
// fight and when the player leaves.
class ControlSetupScreen : public Gui::Screen, public Gui::KeyUser {
public:
    explicit ControlSetupScreen(Engine::Context& scene);

    bool UsesKey(std::string_view path) const override { return _stop.IsShown() && _controls.UsesKey(path); }

protected:
    void Opened(const Gui::WindowArgs&) override;

private:
    void Simulate();
    void Stop();
    void Exit();

    Services::GameSettings& _settings;
    Services::ResourceLocator& _resources;
    Game::PracticeFight& _fight;
    Game::ExitSignal& _exit;
    ShipControlsPanel _controls;
    ControlSetupPanel _setup{*this, "Setup"};
    Button _stop{*this, "Stop"};
    Common::Subscription _escapeKeyPressed;
};

} // namespace Screens
