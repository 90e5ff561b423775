#include "screens/menu/CreditsRoll.h"

#include <algorithm>
#include <cmath>

namespace Screens {

void CreditsRoll::Tick(float elapsedTime) {
    if (Children().empty()) return;
    _elapsed = std::fmod(_elapsed + elapsedTime, RoundTime);
    auto& content = *Children().front();
    const float bottom = _elapsed / RoundTime * (Height() + content.Height()) - content.Height();
    content.SetShift({0, bottom});

    for (auto* line : content.Children()) {
        const float top = bottom + content.Height() - line->Start(Engine::Axis::Vertical);
        const float toEdge = std::min(top - line->Height(), Height() - top);
        line->SetOpacity(Opacity * std::clamp(toEdge / FadeWay, 0.0f, 1.0f));
    }
}

} // namespace Screens
