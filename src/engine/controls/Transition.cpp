#include "engine/controls/Transition.h"

#include "engine/controls/Control.h"
#include "engine/controls/layout/Layout.h"

#include <algorithm>
#include <stdexcept>

namespace Engine {
namespace {

constexpr float TimeIn = 0.18f;
constexpr float TimeOut = 0.12f;
constexpr float Way = 12;

constexpr std::pair<std::string_view, Common::Vector2> Sides[] = {
    {"nowhere", {0, 0}}, {"left", {-1, 0}}, {"right", {1, 0}}, {"top", {0, 1}}, {"bottom", {0, -1}},
};

} // namespace

bool Transition::Apply(std::string_view attribute, std::string_view value) {
    if (attribute == "from") {
        const auto* side = std::ranges::find(Sides, value, &std::pair<std::string_view, Common::Vector2>::first);
        if (side == std::end(Sides)) throw std::invalid_argument("is no side");
        _side = side->second;
    } else if (attribute == "close-after")
        _stay = ToNumber(value);
    else
        return false;
    return true;
}

bool Transition::Show(bool visible) {
    if (_visible == visible) return false;
    if (visible) {
        if (_running) _control.SetPointers(_tookPointers);
    } else {
        _tookPointers = _control.TakesPointers();
        _control.SetPointers(false);
    }
    _visible = visible;
    _running = true;
    RestartTime();
    if (visible) _control.SetActive(true);
    if (!visible && OnLeaving) OnLeaving();
    if (!_control.IsShown()) Finish();
    return true;
}

void Transition::Tick(float elapsedTime) {
    if (_running) {
        float step = elapsedTime / (_visible ? TimeIn : TimeOut);
        _share = std::clamp(_share + (_visible ? step : -step), 0.0f, 1.0f);
        Apply();
        if (_share == (_visible ? 1.0f : 0.0f)) Finish();
    }
    if (!_visible || _timeLeft <= 0) return;
    _timeLeft -= elapsedTime;
    if (_timeLeft <= 0 && OnTimeOut) OnTimeOut();
}

void Transition::Finish() {
    if (!_running) return;
    _running = false;
    _share = _visible ? 1 : 0;
    Apply();
    if (!_visible) {
        _control.SetPointers(_tookPointers);
        _control.SetActive(false);
    }
    if (OnFinished) OnFinished();
}

void Transition::Apply() {
    float rest = 1 - _share;
    _control.SetOpacity(1 - rest * rest); // quick at first, then soft
    _control.SetShift(_side * (Way * rest * rest));
}

} // namespace Engine
