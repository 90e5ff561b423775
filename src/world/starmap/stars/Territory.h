#pragma once

#include "engine/graphics/Mesh.h"
#include "world/starmap/stars/GalaxyMarks.h"
#include "world/starmap/stars/StarView.h"

namespace Galaxy {

class Region;

// A region that the player knows, as the galaxy view shows it: filled in its faction's colour, with its stars as dim
// dots, and with the name, the base and the defence in the middle.
class Territory {
public:
    Territory(const Region& region, const StarView::Surroundings& surroundings);

    void Paint(Engine::Canvas& canvas, float opacity) const;
    const GalaxyMarks::Mark& Name() const { return _name; }

private:
    Common::Vector2 _home; // in world units
    Common::Color _color;
    Engine::Mesh _fill;
    Engine::Mesh _rim;
    Engine::Mesh _edge;
    Engine::Mesh _stars;
    GalaxyMarks::Mark _name;
};

} // namespace Galaxy
