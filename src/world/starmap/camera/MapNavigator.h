#pragma once

#include "common/math/Vector2.h"

namespace Galaxy {

// The point of the map that the player looks at. It follows a drag at once, rests for a moment, and then glides back
// to its focus: the mother ship, or a star that the game wants to show.
class MapNavigator {
public:
    Common::Vector2 Center() const { return _center; }

    void SetFocus(Common::Vector2 point) { _focus = point; }
    void MoveImmediately() { _center = _focus; }
    void Wait() { _cooldown = CooldownTime; }
    void Go() { _cooldown = 0; }

    void OnMove(Common::Vector2 offset); // The map is dragged by so many world units.
    void Update(float elapsedTime);

private:
    static constexpr float CooldownTime = 2;

    Common::Vector2 _center;
    Common::Vector2 _focus;
    float _cooldown = 0;
};

} // namespace Galaxy
