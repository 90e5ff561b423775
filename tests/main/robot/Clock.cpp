#include "main/robot/Clock.h"

#include "engine/FrameLoop.h"
#include "engine/platform/WallClock.h"

#include <chrono>

namespace Robot {

using namespace std::chrono;

constexpr sys_days Start = 2024y / July / 1; // a day without a holiday

Clock::Clock() {
    Advance(0);
}

Clock::~Clock() {
    Engine::WallClock::Set(std::nullopt);
}

void Clock::Frame(Engine::FrameLoop& frames, float seconds) {
    Advance(seconds);
    frames.Step(seconds, Engine::FrameLoop::Drawing::Off);
}

void Clock::Advance(float seconds) {
    _seconds += seconds;
    Engine::WallClock::Set(Start + duration_cast<milliseconds>(duration<double>(_seconds)));
}

} // namespace Robot
