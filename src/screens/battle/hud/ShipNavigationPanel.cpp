#include "screens/battle/hud/ShipNavigationPanel.h"

#include "combat/motion/Angles.h"
#include "combat/ships/Ship.h"
#include "engine/platform/NativeWindow.h"

#include <algorithm>
#include <cmath>

namespace Screens {
namespace {

constexpr float ThrustAngle = 30; // degrees

} // namespace

bool IsOnCourse(const Combat::Ship& ship) {
    const float rotation = ship.Body().Rotation();
    return std::abs(Combat::DeltaAngle(rotation, ship.Controls().Course().value_or(rotation))) < ThrustAngle;
}

ShipNavigationPanel::ShipNavigationPanel(Engine::Form& form, std::string_view name, const Engine::NativeWindow& window)
    : Control(form, name),
      _window(window) {}

void ShipNavigationPanel::Initialize(Combat::Ship* ship) {
    _ship = ship;
    _pointer.reset();
}

void ShipNavigationPanel::LetGo() {
    if (!std::exchange(_pointer, std::nullopt)) return;
    _ship->Controls().SetCourse(std::nullopt);
    if (AllowThrust) _ship->Controls().SetThrottle(0);
}

bool ShipNavigationPanel::BeginDrag(Engine::PointerEvent& event) {
    if (IsPressed() || !_ship) return false;
    _pointer = event.Pointer;
    _start = event.PressedAt;
    _current = event.Position;
    _startDirection = _ship->Body().Rotation();
    return true;
}

void ShipNavigationPanel::Drag(Engine::PointerEvent& event) {
    if (_pointer == event.Pointer) _current = event.Position;
}

void ShipNavigationPanel::EndDrag(Engine::PointerEvent& event) {
    if (_pointer == event.Pointer) LetGo();
}

void ShipNavigationPanel::Tick(float) {
    if (!IsPressed() || !_ship->IsActive()) return;
    if (AllowThrust) return SteerAndThrust();
    _ship->Controls().SetCourse(Combat::Angle(_current - _start));
}

// Half an inch gives full throttle.
float ShipNavigationPanel::LongestSlide() const {
    const float dotsPerInch = _window.DotsPerInch();
    if (dotsPerInch <= 0 || _window.Width() <= 0) return std::floor(Height() / 10);
    return dotsPerInch / 2 * Width() / static_cast<float>(_window.Width());
}

void ShipNavigationPanel::SteerAndThrust() {
    const float longest = LongestSlide();
    const float shortest = longest / 5;
    if (const float distance = (_start - _current).Length(); distance > longest) { // The start follows the finger.
        _start = _current + (_start - _current) * (longest / distance);
        _startDirection = _ship->Body().Rotation();
    }

    // A short slide turns the ship only part of the way.
    const auto slide = _current - _start;
    const float length = slide.Length();
    const float turn = std::min(2 * length / longest, 1.0f) * Combat::DeltaAngle(_startDirection, Combat::Angle(slide));
    auto& controls = _ship->Controls();
    controls.SetCourse(length > 1 ? std::optional(_startDirection + turn) : std::nullopt);
    controls.SetThrottle(IsOnCourse(*_ship) ? (length - shortest) / (longest - shortest) : 0);
}

} // namespace Screens
