#pragma once

#include "engine/controls/display/Text.h"

#include <cstdint>

namespace Gui {

// How long something still takes: "59:59", "01:00:00", "02:12:30:05" with days. Nothing shows when it is over.
class TimeLeft : public Engine::Text {
public:
    using Text::Text;

    void SetTime(std::int64_t ticks); // of 100 nanoseconds
};

} // namespace Gui
