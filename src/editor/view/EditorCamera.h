#pragma once

#include "engine/graphics/Canvas.h"

namespace ShipEditor {

// Glides after its targets. It shows its position at the focus instead of the middle of the screen, so that the ship
// stands in the room between the panels.
class EditorCamera {
public:
    struct Pose {
        Common::Vector2 Position;
        float HalfHeight = 10;
        float Rotation = 0;
        Common::Vector2 Focus; // in screen units, from the middle of the screen
    };

    Pose Target;

    void Tick(float elapsedTime);
    void Jump(); // to the target

    const Pose& Current() const { return _current; }
    Engine::Camera View(Common::Vector2 screenSize) const;

private:
    Pose _current;
    Pose _velocity{.HalfHeight = 0};
};

} // namespace ShipEditor
