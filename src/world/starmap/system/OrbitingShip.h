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
    // A place in a formation that turns around a point. Ships on one orbit follow each other at even distances.
    struct Orbit {
        float Radius;
        float Phase = 0; // degrees
    };

    // The seed decides its speed. `time` is that of its fleet, whose formations turn together.
    OrbitingShip(const GameDatabase::Ship& model, Common::Vector2 point, int seed, Services::ResourceLocator& resources,
                 float time = 0);

    Common::Vector2 Point() const { return _point; } // that it circles or flies to
    Common::Vector2 Position() const { return _point + _offset; }

    float EnginePower = 1; // It multiplies the speed of flights.

    void Anchor(float rotation); // A flagship lies still on its point until it is first sent somewhere.
    bool IsAnchored() const { return _isAnchored; }
    void Join(const Orbit& orbit); // It is there at once if it has just been made, and otherwise falls into line.
    void MoveTo(Common::Vector2 point);

    void Update(float elapsedTime);
    void Draw(Engine::Canvas& canvas, const SystemFrame& frame, float depth) const;

private:
    void Fly(float elapsedTime);
    void Circle(float elapsedTime);

    Engine::Sprite _sprite;
    float _size;
    float _speed;
    Orbit _orbit{3};
    float _orbitRadius = 0;
    float _orbitalAngle = 0;
    float _time;
    bool _isNew = true;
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
