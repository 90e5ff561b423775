#pragma once

#include "engine/Time.h"

#include <algorithm>

namespace Engine {

// Says when an interval has passed, in seconds of the player's time. While the game is paused it begins anew.
class Timer {
public:
    Timer(const Time& time, double interval) : _time(time), _interval(interval), _start(time.UnscaledSinceStart()) {}

    bool Triggered() { return TimeLeft() <= 0; }
    double TimeLeft() { return std::max(_interval - Elapsed(), 0.0); }
    double GetElapsedTimeAndUpdate() {
        const auto elapsed = Elapsed();
        _start = _time.UnscaledSinceStart();
        return elapsed;
    }

private:
    double Elapsed() {
        if (_time.Scale() == 0) _start = _time.UnscaledSinceStart();
        return _time.UnscaledSinceStart() - _start;
    }

    const Time& _time;
    double _interval;
    double _start;
};

} // namespace Engine
