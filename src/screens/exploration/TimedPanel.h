#pragma once

#include "engine/Time.h"
#include "gui/windows/Screen.h"

#include <algorithm>

namespace Screens {

// A window that closes with `Ok` when it has been open for some seconds of the game's time. A pause holds it.
class TimedPanel : public Gui::Screen {
public:
    TimedPanel(Engine::Context& scene, float duration) : Screen(scene), _time(scene), _duration(duration) {}

protected:
    float Progress() const { return std::min(_elapsed / _duration, 1.0f); }

    void Opened(const Gui::WindowArgs&) override { _elapsed = 0; }
    void Tick(float elapsedTime) override {
        Screen::Tick(elapsedTime);
        if (!IsVisible()) return;
        _elapsed += _time.Elapsed();
        if (_elapsed >= _duration) Close(Gui::WindowExitCode::Ok);
    }

private:
    const Engine::Time& _time;
    const float _duration;
    float _elapsed = 0;
};

} // namespace Screens
