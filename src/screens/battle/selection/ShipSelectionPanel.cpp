#include "screens/battle/selection/ShipSelectionPanel.h"

#include "engine/input/Input.h"
#include "world/battle/BattleSignals.h"
#include "world/battle/CombatManager.h"
#include "world/battle/model/CombatModel.h"

#include <algorithm>
#include <initializer_list>

namespace Screens {

ShipSelectionPanel::ShipSelectionPanel(Engine::Context& scene)
    : Screen(scene),
      _manager(scene),
      _model(scene),
      _input(scene),
      _application(scene) {
    _launch.OnClick = [this] { Launch(); };
    _playerShips.OnSelected =
        _enemyShips.OnSelected = [this] { _comparison.Show(_playerShips.SelectedShip(), _enemyShips.SelectedShip()); };
    _requested = scene.Get<Game::ShipSelectionRequestedSignal>().Subscribe([this] {
        if (Tree() && !IsVisible()) Open({});
    });
}

void ShipSelectionPanel::Opened(const Gui::WindowArgs&) {
    _enemyShips.Show(_model.EnemyFleet);
    _playerShips.Show(_model.PlayerFleet);
}

void ShipSelectionPanel::Activated(bool isActive) {
    _pause = isActive ? _application.RequestPause() : Services::Application::Pause();
}

void ShipSelectionPanel::Tick(float elapsedTime) {
    Screen::Tick(elapsedTime);
    if (!IsVisible()) return;
    // The menu can end the battle during the choice, and then the time must go on.
    if (_manager.IsOver() || _model.IsCompleted() || _model.PlayerFleet.Count(Game::ShipStatus::Active) > 0)
        return Close(Gui::WindowExitCode::Ok);
    if (IsEnabled()) ReadKeys();
}

void ShipSelectionPanel::ReadKeys() {
    const auto wasPressed = [this](std::initializer_list<std::string_view> keys) {
        return std::ranges::any_of(keys, [this](std::string_view key) { return _input.WasPressed(key); });
    };
    if (wasPressed({"<Keyboard>/leftArrow", "<Keyboard>/a", "<Gamepad>/dpad/left", "<Gamepad>/leftStick/left"}))
        _playerShips.SelectNext(-1);
    if (wasPressed({"<Keyboard>/rightArrow", "<Keyboard>/d", "<Gamepad>/dpad/right", "<Gamepad>/leftStick/right"}))
        _playerShips.SelectNext(1);
}

bool ShipSelectionPanel::UsesKey(std::string_view path) const {
    return path.ends_with("Arrow") || path.starts_with("<Gamepad>/dpad/") || path.starts_with("<Gamepad>/leftStick/");
}

void ShipSelectionPanel::Launch() {
    auto* ship = _playerShips.SelectedShip();
    if (!IsVisible() || !ship || ship->Status() != Game::ShipStatus::Ready) return;
    _manager.CreateShip(*ship);
    Close(Gui::WindowExitCode::Ok);
}

} // namespace Screens
