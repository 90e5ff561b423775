#pragma once

#include "engine/controls/ControlTree.h"
#include "engine/controls/layout/Layout.h"

#include <cmath>
#include <numbers>

namespace Engine {

// Everything in it fades to half and back, so that the player sees it. All blinkers of one speed beat together.
class Blinker : public Control {
public:
    using Control::Control;

    void SetSpeed(float timesASecond) { _speed = timesASecond; }
    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override {
        if (attribute != "speed") return Control::Apply(attribute, value, vocabulary);
        SetSpeed(ToNumber(value));
        return true;
    }

protected:
    void Tick(float) override {
        const double phase = 2 * std::numbers::pi * _speed * Tree()->Time();
        SetOpacity(0.75f + 0.25f * float(std::sin(phase)));
    }

private:
    float _speed = 0.25f;
};

} // namespace Engine
