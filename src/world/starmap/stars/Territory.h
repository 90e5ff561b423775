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

    const GalaxyMarks::Mark& Name() const { return _name; }
    Common::Color Color() const { return _color; }
    // These are in world units, from the home star.
    Common::Vector2 Home() const { return _home; }
    const Engine::Shape& Surface() const { return _surface; }
    const Engine::Shape& Stars() const { return _stars; }

private:
    Common::Vector2 _home;
    Common::Color _color;
    Engine::Shape _surface;
    Engine::Shape _stars;
    GalaxyMarks::Mark _name;
};

} // namespace Galaxy
