#pragma once

#include "world/game/time/DateTime.h"

#include <functional>
#include <string>

namespace Game {

// Somebody who knows the date. The answer comes on the main thread, at once or later.
class TimeSource {
public:
    struct Answer {
        DateTime Time;
        std::string Error; // empty when there is a time
    };
    using Receiver = std::function<void(const Answer&)>;

    virtual ~TimeSource() = default;
    virtual void Request(Receiver receiver) = 0;
};

} // namespace Game
