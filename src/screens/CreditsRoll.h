#pragma once

#include "engine/controls/Control.h"

namespace Screens {

// Lets its only child, a text, wander up through it again and again.
class CreditsRoll : public Engine::Control {
public:
    using Control::Control;

protected:
    bool Clips() const override { return true; }
    void Tick(float elapsedTime) override;

private:
    static constexpr float RoundTime = 120; // seconds

    static inline float _elapsed = 0; // goes on where it was when the menu comes back
};

} // namespace Screens
