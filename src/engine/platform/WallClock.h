#pragma once

#include <chrono>
#include <optional>

namespace Engine {

// The device's date and time.
class WallClock {
public:
    using TimePoint = std::chrono::system_clock::time_point;

    static TimePoint Now();
    // Makes the clock stand at this time, so that a test can repeat a whole game. Without one it is the device's again.
    static void Set(std::optional<TimePoint> time);
};

} // namespace Engine
