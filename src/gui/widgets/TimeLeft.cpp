#include "gui/widgets/TimeLeft.h"

#include "common/values/Ticks.h"

#include <cstdio>

namespace Gui {

void TimeLeft::SetTime(std::int64_t ticks) {
    SetActive(ticks > 0);
    if (ticks <= 0) return;
    const long long seconds = ticks / Common::TicksPerSecond;
    const long long parts[] = {seconds / 86400, seconds / 3600 % 24, seconds / 60 % 60, seconds % 60};
    const int first = parts[0] ? 0 : parts[1] ? 1 : 2;
    std::string text;
    for (int i = first; i < 4; ++i) {
        char digits[24];
        std::snprintf(digits, sizeof digits, i > first ? ":%02lld" : "%02lld", parts[i]);
        text += digits;
    }
    Set(text);
}

} // namespace Gui
