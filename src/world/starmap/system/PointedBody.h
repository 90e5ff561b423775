#pragma once

#include "world/starmap/system/OrbitalObjects.h"

#include <string>

namespace Services {
class Localization;
}

namespace Galaxy {

struct MapView;

// What lies under the pointer in a star system. It gets a ring, its name, and what it is.
struct PointedBody {
    static PointedBody Of(const OrbitalObjects::PlanetBody& planet, const Services::Localization& texts);
    static PointedBody Of(const OrbitalObjects::PointOfInterest& object, const Services::Localization& texts);

    Common::Vector2 Position;
    float Radius;
    std::string Name;
    std::string Kind;
    int Planet = -1; // its index
    StarObjectType Object = StarObjectType::Undefined;

    void Paint(Engine::Canvas& canvas, const MapView& view, const SystemFrame& frame) const; // in screen units
};

} // namespace Galaxy
