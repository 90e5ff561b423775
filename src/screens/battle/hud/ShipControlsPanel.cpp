#include "screens/battle/hud/ShipControlsPanel.h"

#include "combat/ai/AiSignals.h"
#include "combat/ai/Helpers.h"
#include "combat/devices/SystemQueries.h"
#include "combat/motion/Angles.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "engine/Context.h"
#include "engine/platform/NativeWindow.h"
#include "gui/keys/KeyUser.h"
#include "screens/battle/hud/InPlay.h"
#include "services/Application.h"
#include "services/GameSettings.h"
#include "services/ResourceLocator.h"
#include "world/battle/scene/CombatCamera.h"

#include <algorithm>

namespace Screens {
namespace {

constexpr float SmallestSqrDeflection = 1e-10f;
constexpr std::pair<float, float> RoomBetweenThumbs = {320, 1240};

} // namespace

ShipControlsPanel::ShipControlsPanel(Form& window, std::string_view name, Engine::Context& scene)
    : Form(window, name),
      _settings(scene),
      _application(scene),
      _resources(scene),
      _playerInput(scene),
      _device(scene),
      _keyNames(scene),
      _shipsBelow(scene.Get<Combat::Scene>()),
      _camera(scene),
      _navigation(*this, "Navigation", scene.Get<Engine::NativeWindow>()) {
    for (std::size_t i = 0; i < _buttons.size(); ++i) {
        _controls.push_back(&_buttons[i]);
        _buttons[i].OnChanged = [this, i](bool isFiring) { SetSystems(_keyBindings.at(i), isFiring); };
    }
    _joystick.OnReleased = [this] {
        if (_layout.ThrustWithJoystick) _ship->Controls().SetThrottle(0);
    };
    _thrust.OnChanged = [this](bool isHeld) { _ship->Controls().SetThrottle(isHeld ? 1 : 0); };
    _left.OnChanged = _right.OnChanged = [this](bool isHeld) { OnTurnButton(isHeld); };
    _deviceChanged = _device.Changed.Subscribe([this] {
        if (_ship) ShowForDevice();
    });
}

void ShipControlsPanel::Load(Combat::Ship* ship) {
    SetActive(false); // Every control forgets its finger and its lock.
    _ship = IsInPlay(ship) ? Combat::Share(ship) : nullptr;
    _navigation.Initialize(_ship.get());
    _activeButtons = 0;
    if (!_ship) return;

    _layout = Gui::ControlLayout::Load(_settings);
    _navigation.AllowThrust = _layout.ThrustWithJoystick;
    PlaceControls();
    BindActionButtons();
    ShowForDevice();
    SetActive(true);
}

void ShipControlsPanel::Reload() {
    if (!_ship) return;
    _ship->Controls().ClearSystems(); // No button will hold them any more.
    Load(_ship.get());
}

void ShipControlsPanel::PlaceControls() {
    const auto show = [this](const Gui::ControlPlace& place) {
        const auto control = std::ranges::find(_controls, place.Name, &Control::Name);
        if (control == _controls.end()) return Gui::ReportUnknownControl(place.Name);
        Gui::PlaceControl(**control, place);
        (*control)->SetActive(true);
        if (auto* button = dynamic_cast<Gui::ActionButton*>(*control)) button->EnableDoubleTaps = place.DoubleTaps;
    };
    // An action button that the ship needs is shown even if the player's layout lacks it.
    std::ranges::for_each(Gui::ControlLayout::Preset(0).Controls, show);
    for (auto* control : _controls) control->SetActive(false);
    std::ranges::for_each(_layout.Controls, show);
}

void ShipControlsPanel::BindActionButtons() {
    const auto& systems = _ship->Systems();
    _keyBindings = systems.GetKeyBindings();
    if (_keyBindings.size() > _buttons.size()) _keyBindings.resize(_buttons.size());

    for (std::size_t i = 0; i < _buttons.size(); ++i) _buttons[i].SetActive(i < _keyBindings.size());
    std::vector<Engine::Sprite> icons;
    for (std::size_t i = 0; i < _keyBindings.size(); ++i) {
        icons.push_back(_resources.GetSprite(systems[_keyBindings[i].front()].ControlButtonIcon()));
        _buttons[i].Icon().Set(icons.back());
        _buttons[i].ReleaseImmediately = Combat::ShouldReleaseButtonImmediately(systems, _keyBindings[i]);
    }
    _keys.SetActions(icons);
}

void ShipControlsPanel::ShowForDevice() {
    const bool isTouch = _keepsTouchControls || _device.IsTouch();
    if (!isTouch) {
        LetGo();
        for (auto& button : _buttons) button.Unlock();
    }
    _touchControls.SetActive(isTouch);
    _navigation.SetActive(isTouch && _layout.SlideToMove);
    _keys.SetActive(!isTouch);
    if (isTouch)
        _camera.SetRoom(RoomBetweenThumbs.first / Engine::Canvas::ScreenWidth,
                        RoomBetweenThumbs.second / Engine::Canvas::ScreenWidth);
    else
        _camera.SetRoom(0, 1);
    _keys.SetNames(_keyNames);
}

void ShipControlsPanel::SetDroneBays(bool isActive) {
    if (_ship) SetSystems(Combat::GetDroneBayIndices(_ship->Systems()), isActive);
}

void ShipControlsPanel::SetSystems(std::span<const int> systems, bool isActive) {
    _activeButtons = std::max(_activeButtons + (isActive ? 1 : -1), 0);
    _navigation.AllowThrust = MayThrustWithJoystick();
    if (IsStoppedByFire()) _ship->Controls().SetThrottle(0);
    for (const int system : systems) _ship->Controls().SetSystem(system, isActive);
}

bool ShipControlsPanel::MayThrustWithJoystick() const {
    return _layout.ThrustWithJoystick && !IsStoppedByFire();
}

bool ShipControlsPanel::IsStoppedByFire() const {
    return _layout.StopWhenWeaponActive && _activeButtons > 0;
}

// Letting go of one turn button ends the turn of both.
void ShipControlsPanel::OnTurnButton(bool isHeld) {
    if (isHeld) return;
    _left.LetGo();
    _right.LetGo();
    _ship->Controls().SetCourse(std::nullopt);
}

void ShipControlsPanel::LetGo() {
    for (auto* control : _controls) control->LetGo();
    _navigation.LetGo();
}

void ShipControlsPanel::Tick(float elapsedTime) {
    if (!IsInPlay(_ship)) return Load(nullptr);
    if (_application.Paused()) return LetGo();

    const bool isSteering = Steer();
    HoldSystems();
    ShowActions();
    for (auto* control : _controls) _shipsBelow.Fade(*control, elapsedTime);
    _shipsBelow.Fade(_keys, elapsedTime);
    if (isSteering || _activeButtons > 0 || _thrust.IsHeld() || _navigation.IsPressed()) _playerInput.Fire();
}

bool ShipControlsPanel::Steer() {
    auto& controls = _ship->Controls();
    const auto direction = _joystick.Direction();
    const bool isDeflected = direction.SquaredLength() >= SmallestSqrDeflection;
    if (isDeflected) {
        controls.SetCourse(Combat::Angle(direction));
        if (MayThrustWithJoystick()) controls.SetThrottle(IsOnCourse(*_ship) ? 2 * direction.Length() : 0);
    }
    if (_thrust.IsHeld() && !IsStoppedByFire()) controls.SetThrottle(1);
    if (_left.IsHeld()) controls.SetCourse(Combat::Helpers::TurningCourse(*_ship, 1));
    if (_right.IsHeld()) controls.SetCourse(Combat::Helpers::TurningCourse(*_ship, -1));
    return isDeflected || _left.IsHeld() || _right.IsHeld();
}

// What the autopilot wrote when it let go of the ship may have ended a press, so a press is written in every tick. A
// lock doesn't insist: it ends when a key has switched its systems off.
void ShipControlsPanel::HoldSystems() {
    auto& controls = _ship->Controls();
    for (std::size_t i = 0; i < _keyBindings.size(); ++i) {
        const auto isOn = [&](int system) { return controls.Systems().GetState(system); };
        if (_buttons[i].IsLocked() && std::ranges::none_of(_keyBindings[i], isOn)) _buttons[i].Unlock();
        if (!_buttons[i].IsFiring()) continue;
        for (const int system : _keyBindings[i]) controls.SetSystem(system, true);
    }
}

// A button is ready as soon as one of its systems is.
void ShipControlsPanel::ShowActions() {
    const auto& controls = _ship->Controls().Systems();
    for (std::size_t i = 0; i < _keyBindings.size(); ++i) {
        float cooldown = 1;
        for (const int system : _keyBindings[i]) cooldown = std::min(cooldown, _ship->Systems()[system].Cooldown());
        _buttons[i].SetCooldown(cooldown);
        const bool isHeld = std::ranges::any_of(_keyBindings[i], [&](int system) { return controls.GetState(system); });
        _keys.ShowAction(i, {.Charge = isHeld ? 1 : 1 - cooldown, .IsHeld = isHeld});
    }
}

bool ShipControlsPanel::UsesKey(std::string_view path) const {
    return (path != Gui::PadStart && path != Gui::PadSelect) || _keyNames.IsBound(path);
}

} // namespace Screens
