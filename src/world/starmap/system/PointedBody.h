#pragma once

#include "world/starmap/system/OrbitalObjects.h"

#include <memory>

namespace Services {
class Localization;
}

namespace Galaxy {

struct MapView;

// What lies under the pointer in a star system. It gets a ring, its name, and what it is.
struct PointedBody {
    static PointedBody Of(const OrbitalObjects::PlanetBody& planet, const Services::Localization& texts);
    static PointedBody Of(const OrbitalObjects::PointOfInterest& object, Star star,
                          const Services::Localization& texts);

    Common::Vector2 Position;
    float Radius;
    std::shared_ptr<const Engine::TextBlock> Name;
    std::shared_ptr<const Engine::TextBlock> Kind;
    int Planet = -1; // its index
    StarObjectType Object = StarObjectType::Undefined;

    void Paint(Engine::Canvas& canvas, const MapView& view, const SystemFrame& frame) const; // in screen units
};

} // namespace Galaxy
