#pragma once

#include "gui/touch/RoundControl.h"

#include <functional>

namespace Gui {

// A round button that acts for as long as it is held.
class PushButton : public RoundControl {
public:
    using RoundControl::RoundControl;

    std::function<void(bool isHeld)> OnChanged;

protected:
    void Pressed() override { Report(); }
    void Released(bool) override { Report(); }

private:
    void Report() {
        SetShine(IsHeld() ? Shine::Pressed : Shine::Normal);
        if (OnChanged) OnChanged(IsHeld());
    }
};

} // namespace Gui
