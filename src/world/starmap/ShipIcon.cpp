#include "world/starmap/ShipIcon.h"

#include "common/math/Geometry.h"
#include "database/records/Ships.h"
#include "services/ResourceLocator.h"
#include "world/starmap/MapUnits.h"

#include <algorithm>
#include <cmath>

namespace Galaxy {

constexpr float SpeedTimesCells = 30 * 25;
constexpr float MapStateScale = 1.5f;

ShipIcon::ShipIcon(const GameDatabase::Ship& ship, Services::ResourceLocator& resources, float size)
    : _sprite(resources.GetSprite(ship.ModelImage)),
      _size(std::sqrt(ship.ModelScale) * size),
      _distance(_size / 2 + size),
      _speed(SpeedTimesCells / float(std::max(ship.Layout.CellCount(), 1))),
      _angle(float(ship.Id.Value % 360)) {}

void ShipIcon::Draw(Engine::Canvas& canvas, Common::Vector2 center, double time) const {
    const Engine::Look look{.Tint = {}, .Z = MapDepth::Ships};
    if (_isMapState)
        return canvas.Draw(_sprite, {center - Common::Vector2{_distance, 0}, 90, _size * MapStateScale}, look);

    const auto angle = float(std::fmod(time * _speed + _angle, 360));
    canvas.Draw(_sprite, {center + Common::RotationHelpers::Direction(angle) * _distance, angle + 90, _size}, look);
}

} // namespace Galaxy
