#include "engine/controls/Transition.h"

#include "engine/controls/Control.h"

#include <algorithm>

namespace Engine {
namespace {

constexpr float TimeIn = 0.18f;
constexpr float TimeOut = 0.12f;
constexpr float Way = 12;

} // namespace

void Transition::Tick(float elapsedTime) {
    if (!IsRunning()) return;
    float step = elapsedTime / (_visible ? TimeIn : TimeOut);
    _share = std::clamp(_share + (_visible ? step : -step), 0.0f, 1.0f);
    Apply();
}

void Transition::Finish() {
    _share = Goal();
    Apply();
}

void Transition::Apply() {
    float rest = 1 - _share;
    _control.SetOpacity(1 - rest * rest); // quick at first, then soft
    _control.SetShift(_side * (Way * rest * rest));
}

} // namespace Engine
