#pragma once

#include "common/math/Vector2.h"
#include "engine/Context.h"

namespace Engine {
class Control;
class Input;
class Time;
} // namespace Engine

namespace Gui {

class Interface;
class KeyNavigator;

// Lets a gamepad do what takes a mouse: its right stick moves the pointer, a shoulder button or A presses it, and
// the triggers turn the wheel. So the map, the ship editor and sliders need to know nothing of gamepads. In flight, all
// of them belong to the ship.
//
// It ticks before the controls, which take its moves for those of a mouse.
class PadPointer : public Engine::Service {
public:
    explicit PadPointer(Engine::Context& context);
    void Initialize() override;

    void Tick(float elapsedTime) override;

private:
    bool IsShown() const;
    bool TakeMainButton(); // It says whether the pointer has been pressed with it.
    bool IsInFlight() const;
    void Move(Common::Vector2 push);
    void TurnWheel();

    Engine::Input& _input;
    const Engine::Time& _time;
    Interface& _interface;
    const KeyNavigator& _keys;
    Engine::Control* _arrow = nullptr;
    bool _isPressed = false;
    float _turned = 0; // since the last notch of the wheel, as a share of one
};

} // namespace Gui
