#pragma once

#include "combat/Forward.h"

namespace Combat {

// The part of the battlefield that the camera shows. It frames the player's ship and the nearest enemy.
class ViewRect {
public:
    // Over a planet the view looks ahead of the ship, and is closer for a small one.
    enum class Kind { Battle, Exploration };

    ViewRect(Kind kind, float screenAspect); // width by height

    float MaxWidth() const { return _maxSize.X; }
    float MaxHeight() const { return _maxSize.Y; }
    Common::Rect Rect() const { return {_x.Low, _y.Low, _x.Size(), _y.Size()}; }
    Vector2 Center() const { return {(_x.Low + _x.High) / 2, (_y.Low + _y.High) / 2}; }

    void Zoom() { _zoom = 0; } // The view closes in on the player and opens again in about three seconds.
    void UpdateZoom(float elapsedTime);
    void Update(float elapsedTime, const Unit* player, const Unit* enemy, bool playerInCenter);
    void AddPointToViewRect(Vector2 point);
    void LookAt(Vector2 position, float width, float height);

private:
    struct Span {
        float Low = 0;
        float High = 0;
        float Size() const { return High - Low; }
    };

    static Span Frame(float player, float enemy, bool playerInCenter, float minSize, float maxSize);

    Kind _kind;
    Vector2 _maxSize;
    Span _x;
    Span _y;
    Vector2 _playerPosition; // Both positions are kept when their ship is gone.
    Vector2 _enemyPosition;
    float _zoom = 1;
};

} // namespace Combat
