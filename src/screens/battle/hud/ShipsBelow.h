#pragma once

#include "combat/Forward.h"

namespace Engine {
class Control;
}

namespace Screens {

// Keeps ships in sight that fly under the controls.
class ShipsBelow {
public:
    explicit ShipsBelow(const Combat::Scene& scene) : _scene(scene) {}

    // Call it each frame. The control turns pale while it lies over a ship; drones don't count.
    void Fade(Engine::Control& control, float elapsedTime) const;

private:
    bool AreUnder(Engine::Control& control) const;

    const Combat::Scene& _scene;
};

} // namespace Screens
