#include "world/starmap/system/OrbitingShip.h"

#include "common/math/Geometry.h"
#include "common/math/Random.h"
#include "database/records/Ships.h"
#include "services/ResourceLocator.h"

#include <numbers>

using Common::Vector2;
using Common::RotationHelpers::Direction;

namespace Galaxy {

constexpr float ShipPictureSize = 1.15f; // of a ship of size 1

OrbitingShip::OrbitingShip(const GameDatabase::Ship& model, Vector2 point, int seed,
                           Services::ResourceLocator& resources)
    : _sprite(resources.GetSprite(model.ModelImage)),
      _size(model.ModelScale / 5 + 0.5f),
      _point(point) {
    Common::Random random(seed);
    _speed = (random.NextFloat() * 0.4f + 0.8f) * 5 / (_size + 0.5f);
    _orbitRadius = (_size * 0.1f + random.NextFloat() * 0.4f + 0.8f) * 2;
    _angularVelocity = 100 * _speed / (_orbitRadius * 2 * std::numbers::pi_v<float>);
    if (random.Next() % 2 != 0) _angularVelocity = -_angularVelocity;
    _orbitalAngle = float(random.Next(360));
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
    if (_progress < 1)
        Fly(elapsedTime);
    else if (!_isAnchored)
        Circle(elapsedTime);
}

// The curve ends where the ship's heading touches the orbit, so the flight passes into circling without a bend.
void OrbitingShip::Fly(float elapsedTime) {
    _orbitalAngle = _rotation - Turn();
    const auto end = Direction(_orbitalAngle) * _orbitRadius;
    _offset = Common::Geometry::Bezier(_start, _control, end, _progress);
    const auto tangent = Common::Geometry::BezierTangent(_start, _control, end, _progress);
    if (tangent != Vector2()) _rotation = Common::RotationHelpers::Angle(tangent);
    _progress += elapsedTime * EnginePower / _flightTime;
}

void OrbitingShip::Circle(float elapsedTime) {
    _orbitalAngle = Common::RotationHelpers::NormalizeAngle(_orbitalAngle + elapsedTime * _angularVelocity);
    _offset = Direction(_orbitalAngle) * _orbitRadius;
    _rotation = _orbitalAngle + Turn();
}

void OrbitingShip::Draw(Engine::Canvas& canvas, const SystemFrame& frame, float depth) const {
    canvas.Draw(_sprite, frame.Place(Position(), _rotation, _size * ShipPictureSize), {frame.Faded(), depth});
}

} // namespace Galaxy
