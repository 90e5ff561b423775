#pragma once

#include "engine/controls/scrolling/ScrollView.h"

#include <algorithm>

namespace Gui {

// A row that is longer than its window moves slowly to its end, so that the player sees that there is more. A touch
// stops it.
class DriftingScroll : public Engine::ScrollView {
public:
    using ScrollView::ScrollView;

    void Rewind() {
        SetPosition(Engine::Axis::Horizontal, 0);
        _isDrifting = true;
    }

protected:
    void Touched() override {
        ScrollView::Touched();
        _isDrifting = false;
    }
    void Tick(float elapsedTime) override {
        ScrollView::Tick(elapsedTime);
        constexpr auto Across = Engine::Axis::Horizontal;
        if (_isDrifting) SetShare(Across, std::clamp(Share(Across) + DriftSpeed * elapsedTime, 0.0f, 1.0f));
    }

private:
    static constexpr float DriftSpeed = 0.01f; // of the way, each second

    bool _isDrifting = false;
};

} // namespace Gui
