#include "gui/keys/PadPointer.h"

#include "engine/controls/display/Panel.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "engine/input/Input.h"
#include "engine/Time.h"
#include "gui/Interface.h"
#include "gui/keys/FrontButtons.h"
#include "gui/keys/KeyNavigator.h"
#include "gui/windows/Veil.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

using Common::Vector2;

namespace Gui {
namespace {

constexpr float Speed = 1100;         // screen units a second, of a stick that is pushed to its end
constexpr float NotchesPerSecond = 9; // of a trigger that is pulled to its end
constexpr std::string_view LeftTrigger = "<Gamepad>/leftTrigger", RightTrigger = "<Gamepad>/rightTrigger";
constexpr std::string_view LeftButton = "<Gamepad>/leftShoulder", RightButton = "<Gamepad>/rightShoulder";
constexpr std::string_view MainButton = "<Gamepad>/buttonSouth";

class Arrow : public Engine::Control {
public:
    Arrow() {
        SetAnchor(Engine::Anchor::At({0, 0}));
        SetPivot({0, 1});
        SetWidth(Size);
        SetHeight(Size);
        SetPointers(false);
        SetActive(false);
    }

protected:
    void Paint(std::vector<Engine::Shape>& picture) override {
        auto& shape = picture.emplace_back();
        AddHead(shape, {-2, 4}, Size, {0, 0, 0, 0.7f});
        AddHead(shape, {}, Size - 7, {});
    }

private:
    static constexpr float Size = 34;

    static void AddHead(Engine::Shape& shape, Vector2 tip, float size, Common::Color color) {
        const auto corner = [&](float x, float y) { return Engine::Vertex{tip + Vector2{x, y} * size, {}, color}; };
        shape.Add(corner(0, 0), corner(0, -1), corner(0.29f, -0.71f), corner(0.71f, -0.71f));
    }
};

} // namespace

PadPointer::PadPointer(Engine::Context& context)
    : _input(context),
      _time(context),
      _interface(context),
      _keys(context) {}

void PadPointer::Initialize() {
    _arrow = &_interface.AddLayer(std::numeric_limits<int>::max()).Add<Arrow>();
}

void PadPointer::Tick(float) {
    const Vector2 push{_input.Value("<Gamepad>/rightStick/x"), _input.Value("<Gamepad>/rightStick/y")};
    const bool isMainPressed = TakeMainButton();
    const bool wasPressed = isMainPressed || _input.WasPressed(LeftButton) || _input.WasPressed(RightButton);
    const bool isHeld = _input.IsDown(LeftButton) || _input.IsDown(RightButton) || _input.IsDown(MainButton);
    const bool isInUse = push != Vector2() || wasPressed || _isPressed || _input.HasOwnPointer();
    const bool isFree = isInUse && !IsInFlight();

    // While the pointer is hidden, the first press only shows it.
    if (isFree && wasPressed && IsShown() && !std::exchange(_isPressed, true)) _input.PressPointer(true);
    const bool isTaking = isFree && push != Vector2() && _keys.Mark() && _input.IsDown(MainButton);
    if (isFree && (push != Vector2() || (wasPressed && !IsShown()))) Move(push);
    if (isTaking && !std::exchange(_isPressed, true)) _input.PressPointer(true); // It carries what was marked.
    if (_isPressed && !(isFree && isHeld)) {
        _isPressed = false;
        _input.PressPointer(false);
    }

    TurnWheel();
    _arrow->SetActive(isFree && IsShown());
    _arrow->SetShift(_input.MousePosition());
}

// The mark of the d-pad and the pointer take turns.
bool PadPointer::IsShown() const {
    return _input.HasOwnPointer() && !_keys.Mark();
}

// The button that presses what is marked also presses the star or the part that the pointer shows. On bare glass it
// is left to the mark, as after a dialog has opened under the pointer.
bool PadPointer::TakeMainButton() {
    if (!_input.WasPressed(MainButton) || !IsShown() || IsInFlight()) return false;
    const auto* hit = _interface.Controls().ControlAt(_input.MousePosition());
    if (!hit || dynamic_cast<const Engine::Panel*>(hit) || dynamic_cast<const Engine::ScrollView*>(hit) ||
        dynamic_cast<const Veil*>(hit))
        return false;
    _input.Use(MainButton);
    return true;
}

bool PadPointer::IsInFlight() const {
    return FrontButtons(_interface.Controls()).IsInFlight();
}

// The right trigger zooms in, notch by notch, as a strong push leads from the star map to the galaxy. Without a pointer
// it does so in the middle of the screen.
void PadPointer::TurnWheel() {
    const float pull = _input.Value(RightTrigger) - _input.Value(LeftTrigger);
    if (std::abs(pull) < 0.1f || IsInFlight()) {
        _turned = 1; // The first notch comes at once.
        return;
    }
    _turned += std::abs(pull) * NotchesPerSecond * _time.UnscaledElapsed();
    if (_turned < 1) return;
    _turned -= std::floor(_turned);
    const auto& screen = _interface.Controls();
    _input.TurnWheel(IsShown() ? _input.MousePosition() : Vector2{screen.Width(), screen.Height()} / 2,
                     pull > 0 ? 1.0f : -1.0f);
}

void PadPointer::Move(Vector2 push) {
    const auto& screen = _interface.Controls();
    const Vector2 size{screen.Width(), screen.Height()};
    auto position = _input.MousePosition();
    if (_keys.Mark())
        position = _keys.Mark()->Center();
    else if (position == Vector2())
        position = size / 2; // There has been no mouse yet.
    position += push * (push.Length() * Speed * _time.UnscaledElapsed());
    _input.MovePointer({std::clamp(position.X, 0.0f, size.X), std::clamp(position.Y, 0.0f, size.Y)});
}

} // namespace Gui
