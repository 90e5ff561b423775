#include "screens/CreditsRoll.h"

#include <cmath>

namespace Screens {

void CreditsRoll::Tick(float elapsedTime) {
    if (Children().empty()) return;
    _elapsed = std::fmod(_elapsed + elapsedTime, RoundTime);
    auto& content = *Children().front();
    const float way = 2 * Height() + content.Height();
    content.SetShift({0, _elapsed / RoundTime * way - Height()});
}

} // namespace Screens
