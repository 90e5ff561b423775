#include "world/starmap/system/OrbitingShip.h"

#include "common/math/Geometry.h"
#include "common/math/Random.h"
#include "database/records/Ships.h"
#include "services/ResourceLocator.h"

#include <algorithm>
#include <cmath>

using Common::Vector2;
using Common::RotationHelpers::Direction;

namespace Galaxy {

constexpr float ShipPictureSize = 1.15f; // of a ship of size 1
constexpr float AngularVelocity = 12;    // degrees a second
constexpr float Turn = 90;               // from the orbit's radius to its heading
constexpr float SettlingSpeed = 1.5f;    // the share of the way to its place in line, each second

OrbitingShip::OrbitingShip(const GameDatabase::Ship& model, Vector2 point, int seed,
                           Services::ResourceLocator& resources, float time)
    : _sprite(resources.GetSprite(model.ModelImage)),
      _size(model.ModelScale / 5 + 0.5f),
      _time(time),
      _point(point) {
    Common::Random random(seed);
    _speed = (random.NextFloat() * 0.4f + 0.8f) * 5 / (_size + 0.5f);
    Join(_orbit);
}

void OrbitingShip::Join(const Orbit& orbit) {
    _orbit = orbit;
    if (!_isNew || _isAnchored) return;
    _orbitRadius = _orbit.Radius;
    _orbitalAngle = _orbit.Phase + _time * AngularVelocity;
    Circle(0);
}

void OrbitingShip::Anchor(float rotation) {
    _isAnchored = true;
    _offset = {};
    _rotation = rotation;
}

void OrbitingShip::MoveTo(Vector2 point) {
    _start = _offset = Position() - point;
    _control = _start + Direction(_rotation) * (_start.Length() / 2);
    _flightTime = _start.Length() / _speed;
    _progress = _flightTime > 0 ? 0 : 1;
    _point = point;
    _isAnchored = false;
}

void OrbitingShip::Update(float elapsedTime) {
    _time += elapsedTime;
    _isNew = false;
    if (_progress < 1)
        Fly(elapsedTime);
    else if (!_isAnchored)
        Circle(elapsedTime);
}

// The curve ends where the ship's heading touches the orbit, so the flight passes into circling without a bend.
void OrbitingShip::Fly(float elapsedTime) {
    _orbitalAngle = _rotation - Turn;
    _orbitRadius = _orbit.Radius;
    const auto end = Direction(_orbitalAngle) * _orbitRadius;
    _offset = Common::Geometry::Bezier(_start, _control, end, _progress);
    const auto tangent = Common::Geometry::BezierTangent(_start, _control, end, _progress);
    if (tangent != Vector2()) _rotation = Common::RotationHelpers::Angle(tangent);
    _progress += elapsedTime * EnginePower / _flightTime;
}

void OrbitingShip::Circle(float elapsedTime) {
    const float remaining = 1 - std::min(SettlingSpeed * elapsedTime, 1.0f);
    const float place = _orbit.Phase + _time * AngularVelocity;
    const float lag = std::remainder(place - elapsedTime * AngularVelocity - _orbitalAngle, 360.0f);
    _orbitalAngle = Common::RotationHelpers::NormalizeAngle(place - lag * remaining);
    _orbitRadius = _orbit.Radius + (_orbitRadius - _orbit.Radius) * remaining;
    _offset = Direction(_orbitalAngle) * _orbitRadius;
    _rotation = _orbitalAngle + Turn;
}

void OrbitingShip::Draw(Engine::Canvas& canvas, const SystemFrame& frame, float depth) const {
    canvas.Draw(_sprite, frame.Place(Position(), _rotation, _size * ShipPictureSize), {frame.Faded(), depth});
}

} // namespace Galaxy
