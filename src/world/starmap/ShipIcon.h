#pragma once

#include "database/records/Forward.h"
#include "engine/graphics/Canvas.h"

namespace Services {
class ResourceLocator;
}

namespace Galaxy {

// A marker of a ship that circles a point of the map. The smaller the ship, the faster it goes.
class ShipIcon {
public:
    ShipIcon(const GameDatabase::Ship& ship, Services::ResourceLocator& resources, float size = 1);

    void SwitchToMapState(bool isMapState) { _isMapState = isMapState; } // From afar it stands still, and larger.

    void Draw(Engine::Canvas& canvas, Common::Vector2 center, double time) const;

private:
    Engine::Sprite _sprite;
    float _size;
    float _distance;
    float _speed; // degrees a second
    float _angle;
    bool _isMapState = false;
};

} // namespace Galaxy
