#pragma once

#include "engine/controls/display/Picture.h"

namespace Gui {

// A picture that covers a plain button until its system is ready. An `ActionButton` draws its own.
class ButtonCooldown : public Engine::Picture {
public:
    using Picture::Picture;

    void SetCooldown(float cooldown) { // from 1, just used, to 0, ready
        SetActive(cooldown > 0);
        SetFill(cooldown);
    }
};

} // namespace Gui
