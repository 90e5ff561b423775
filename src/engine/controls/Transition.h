#pragma once

#include "common/math/Vector2.h"

#include <functional>
#include <string_view>

namespace Engine {

class Control;

// The animation with which a control appears and disappears: a short slide and a fade, after which it is hidden.
// A control that is fading out takes no pointers. Its owner ticks it with unscaled time.
class Transition {
public:
    explicit Transition(Control& control) : _control(control) { Apply(); }

    std::function<void()> OnLeaving;  // It fires when the closing animation starts.
    std::function<void()> OnFinished; // It fires when either animation ends.
    std::function<void()> OnTimeOut;  // It fires when `close-after` has passed.

    void SetSide(Common::Vector2 side) { _side = side; } // {-1, 0}: comes from the left
    // `from` ("left", "right", "top", "bottom" or "nowhere") and `close-after`, in seconds.
    bool Apply(std::string_view attribute, std::string_view value);

    // Says whether that is a change. Under a hidden ancestor the animation ends at once.
    bool Show(bool visible);
    void Finish();                              // at once
    bool IsVisible() const { return _visible; } // or on its way there
    bool IsRunning() const { return _running; }
    void RestartTime() { _timeLeft = _stay; }
    void Tick(float elapsedTime);

private:
    void Apply();

    Control& _control;
    Common::Vector2 _side = {0, -1};
    bool _visible = false;
    bool _running = false;
    bool _tookPointers = true; // before it left
    float _share = 0;
    float _stay = 0; // 0: for good
    float _timeLeft = 0;
};

} // namespace Engine
