#pragma once

#include "common/math/Vector2.h"

#include <functional>
#include <string_view>

namespace Engine {

class Control;

// A control's way in and out. It comes a little from its side and fades in, is gone a little sooner, and then hides.
// On its way out it lets fingers through. Its owner ticks it with unscaled time.
class Transition {
public:
    explicit Transition(Control& control) : _control(control) { Apply(); }

    std::function<void()> OnLeaving;  // it has set out
    std::function<void()> OnFinished; // it is there, or gone
    std::function<void()> OnTimeOut;  // it has been there for as long as it may

    void SetSide(Common::Vector2 side) { _side = side; } // {-1, 0}: comes from the left
    // `from` ("left", "right", "top", "bottom" or "nowhere") and `close-after`, in seconds.
    bool Apply(std::string_view attribute, std::string_view value);

    // Says whether that is a change. It is over at once where nobody sees it.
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
