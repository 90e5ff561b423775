#pragma once

#include "engine/controls/Control.h"
#include "engine/graphics/Sprite.h"

#include <vector>

namespace Screens {

// The burnt hulls of a battle, which drift on around the window that tells its result. It fills the screen.
class DriftingWrecks : public Engine::Control {
public:
    using Control::Control;

    void Show(std::vector<Engine::Sprite> hulls); // the first four of them

protected:
    void Tick(float elapsedTime) override { _time += elapsedTime; }
    void DrawPicture(Engine::Canvas& canvas, const Engine::Placement& placement, const Engine::Look& look) override;

private:
    std::vector<Engine::Sprite> _hulls;
    float _time = 0; // since the window opened
};

} // namespace Screens
