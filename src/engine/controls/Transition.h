#pragma once

#include "common/Vector2.h"

namespace Engine {

class Control;

// A control's way in and out. It comes a little from its side and fades in, and is gone a little sooner.
//
// Its owner ticks it with unscaled time and hides the control when it has left.
class Transition {
public:
    explicit Transition(Control& control) : _control(control) { Apply(); }

    void SetSide(Common::Vector2 side) { _side = side; } // {-1, 0}: comes from the left
    void Show(bool visible) { _visible = visible; }
    void Finish();                              // at once
    bool IsVisible() const { return _visible; } // or on its way there
    bool IsRunning() const { return _share != Goal(); }
    void Tick(float elapsedTime);

private:
    float Goal() const { return _visible ? 1 : 0; }
    void Apply();

    Control& _control;
    Common::Vector2 _side = {0, -1};
    bool _visible = false;
    float _share = 0;
};

} // namespace Engine
