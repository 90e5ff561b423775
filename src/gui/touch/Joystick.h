#pragma once

#include "gui/touch/RoundControl.h"

#include <functional>

namespace Gui {

// A ring with a knob that follows the thumb. A press must begin inside the ring, and may then leave it.
class Joystick : public RoundControl {
public:
    using RoundControl::RoundControl;

    std::function<void()> OnReleased;

    // From the middle to the thumb, in radii, so it is longer than 1 outside the ring. It is zero without a thumb.
    Common::Vector2 Direction() const { return IsHeld() ? _direction : Common::Vector2(); }

protected:
    void Moved(Common::Vector2 fromMiddle) override;
    void Released(bool isCancelled) override;
    bool FollowsFinger() const override { return true; }
    void Enabled() override { NeedPaint(); }
    void Paint(std::vector<Engine::Shape>& picture) override;

private:
    Common::Vector2 _direction;
};

} // namespace Gui
