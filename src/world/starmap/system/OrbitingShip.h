#pragma once

#include "database/records/Forward.h"
#include "world/starmap/system/SystemFrame.h"

namespace Services {
class ResourceLocator;
}

namespace Galaxy {

// A ship in the view of a star system. It circles a point, and flies along a curve when it is sent to another one.
class OrbitingShip {
public:
    // The seed decides its speed, its orbit and its direction.
    OrbitingShip(const GameDatabase::Ship& model, Common::Vector2 point, int seed,
                 Services::ResourceLocator& resources);

    Common::Vector2 Point() const { return _point; } // that it circles or flies to
    Common::Vector2 Position() const { return _point + _offset; }

    float EnginePower = 1; // It multiplies the speed of flights.

    void Anchor(float rotation); // A flagship lies still on its point until it is first sent somewhere.
    void MoveTo(Common::Vector2 point);

    void Update(float elapsedTime);
    void Draw(Engine::Canvas& canvas, const SystemFrame& frame, float depth) const;

private:
    void Fly(float elapsedTime);
    void Circle(float elapsedTime);
    float Turn() const { return _angularVelocity > 0 ? 90 : -90; } // from the orbit's radius to its heading

    Engine::Sprite _sprite;
    float _size;
    float _speed;
    float _orbitRadius;
    float _angularVelocity; // degrees a second
    float _orbitalAngle;
    bool _isAnchored = false;

    Common::Vector2 _point;
    Common::Vector2 _offset;
    float _rotation = 0;

    // The flight is a quadratic Bézier curve, relative to the point.
    Common::Vector2 _start;
    Common::Vector2 _control;
    float _flightTime = 0;
    float _progress = 1;
};

} // namespace Galaxy
