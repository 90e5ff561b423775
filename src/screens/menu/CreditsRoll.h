#pragma once

#include "engine/controls/Control.h"

namespace Screens {

// Lets its only child, a column of texts, wander up through it again and again. It is about as high as one
// line, and the lines fade at its edges.
class CreditsRoll : public Engine::Control {
public:
    using Control::Control;

protected:
    void Tick(float elapsedTime) override;

private:
    static constexpr float RoundTime = 120; // seconds
    static constexpr float FadeWay = 8;
    static constexpr float Opacity = 0.7f;

    static inline float _elapsed = 16; // The first line is in sight, and it goes on where it was.
};

} // namespace Screens
