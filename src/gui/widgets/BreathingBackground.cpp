/*
 * Animates a picture with three sine waves over the time of its control tree. Each LateTick
 * computes scale, rotation and tint afresh from that time, so no error builds up.
 */
#include "gui/widgets/BreathingBackground.h"

#include "engine/controls/ControlTree.h"
#include "engine/controls/layout/Layout.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Gui {
namespace {

// The seconds for one radian of each wave. They have no common factor, so the motion does not visibly repeat.
constexpr double SwellTime = 13, SwayTime = 17, BurstTime = 5;
constexpr float LeastBrightness = 0.75f;

} // namespace

bool BreathingBackground::Apply(std::string_view attribute, std::string_view value,
                                const Engine::Vocabulary& vocabulary) {
    if (attribute == "sway")
        _rotationMax = Engine::ToNumber(value);
    else if (attribute == "swell")
        _scaleMax = Engine::ToNumber(value);
    else if (attribute == "burst")
        _colorBurst = Engine::ToNumber(value);
    else
        return Picture::Apply(attribute, value, vocabulary);
    return true;
}

void BreathingBackground::LateTick(float) {
    const auto wave = [time = Tree()->Time()](double period) { return static_cast<float>(std::sin(time / period)); };
    // Adding 1 keeps the wave between 0 and 2, so the scale never falls below the covering one.
    SetScale(CoveringScale() + _scaleMax * (wave(SwellTime) + 1));
    SetRotation(_rotationMax * wave(SwayTime));
    // The fifth power flattens the wave around zero and leaves short peaks. With a burst of 0.5,
    // grey runs from 0.75 to 1.75.
    const float grey = _colorBurst * (std::pow(wave(BurstTime), 5.0f) + 1) + LeastBrightness;
    SetTint({grey, grey, grey});
}

// The widest sway needs the most room, given angles from 0 to 45 degrees. At 5 degrees a 16:9 area
// needs about 1.15.
float BreathingBackground::CoveringScale() const {
    const float angle = _rotationMax * std::numbers::pi_v<float> / 180;
    const float aspect = std::max(Width(), Height()) / std::max(std::min(Width(), Height()), 1.0f);
    return std::cos(angle) + aspect * std::sin(angle);
}

} // namespace Gui
