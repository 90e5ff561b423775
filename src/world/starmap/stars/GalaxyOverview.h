#pragma once

#include "world/player/MotherShip.h"
#include "world/starmap/stars/Territory.h"

#include <map>

namespace Galaxy {

// What the galaxy view shows in place of single stars: the territories that the player knows, their names, and the
// marks of the stars that its filters ask for.
class GalaxyOverview {
public:
    GalaxyOverview(const Player::MotherShip& ship, const StarMap& map, const StarView::Surroundings& shared)
        : _motherShip(ship),
          _map(map),
          _shared(shared) {}

    void Clear(); // Territories may have changed hands.
    // The area counts in steps between stars.
    void Show(const Common::Rect& area, const std::map<int, StarView>& stars);
    // Names and marks get their places for the zoom at which the camera will come to rest, so they don't jump about.
    void PlaceMarks(const MapView& view, float finalZoom);

    std::optional<int> Pick(Common::Vector2 point, const MapView& view) const; // the star of a mark
    void Paint(Engine::Canvas& canvas, float opacity) const;
    void PaintMarks(Engine::Canvas& canvas, const MapView& view, float opacity) const {
        _marks.Draw(canvas, view, opacity);
    }

private:
    const Player::MotherShip& _motherShip;
    const StarMap& _map;
    const StarView::Surroundings& _shared;

    struct Surface { // all territories of one colour
        Common::Color Tint;
        Engine::Mesh Mesh;
    };

    void JoinTerritories(Common::Vector2 origin);

    std::map<int, Territory> _territories; // by region
    std::vector<Surface> _surfaces;
    Engine::Mesh _stars;
    Common::Vector2 _origin; // of the meshes, in the world
    GalaxyMarks _marks;
    float _unitsPerScreenUnit = 0; // for which the marks have their places; 0 if they have none
};

} // namespace Galaxy
