#include "screens/battle/setup/ControlSetupScreen.h"

#include "services/GameSettings.h"
#include "services/ResourceLocator.h"
#include "world/battle/PracticeFight.h"
#include "world/states/StateMachine.h"

namespace Screens {

ControlSetupScreen::ControlSetupScreen(Engine::Context& scene)
    : Screen(scene),
      _settings(scene),
      _resources(scene),
      _fight(scene),
      _exit(scene),
      _controls(*this, "ShipControls", scene) {
    _controls.KeepTouchControls();
    _setup.Back.OnClick = [this] { Exit(); };
    _setup.Practice.OnClick = [this] { Simulate(); };
    _stop.OnClick = [this] { Stop(); };
    _escapeKeyPressed = scene.Get<Gui::EscapeKeyPressedSignal>().Subscribe([this] {
        if (_stop.IsShown())
            Stop();
        else if (_setup.IsShown())
            Exit();
    });
}

void ControlSetupScreen::Opened(const Gui::WindowArgs&) {
    std::vector<Engine::Sprite> icons;
    for (const auto& icon : _fight.ActionIcons()) icons.push_back(_resources.GetSprite(icon));
    _setup.SetActionIcons(icons);
    _setup.SetLayout(Gui::ControlLayout::Load(_settings));
    _setup.Practice.SetInteractable(_fight.HasShips());
}

void ControlSetupScreen::Simulate() {
    _setup.Layout().Save(_settings);
    _controls.Load(&_fight.Start());
    _setup.SetActive(false);
    _stop.SetActive(true);
}

void ControlSetupScreen::Stop() {
    _fight.Stop();
    _controls.Load(nullptr);
    _setup.SetActive(true);
    _stop.SetActive(false);
}

void ControlSetupScreen::Exit() {
    _setup.Layout().Save(_settings);
    _exit.Fire();
}

} // namespace Screens
