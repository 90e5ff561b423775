#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "gui/widgets/Widget.h"

namespace Galaxy {
class Planet;
}
namespace Game {
class RandomGenerator;
}

namespace Screens {

// A planet's picture, name and type, with a tick when nothing is left to find there. Its layout is "Shared/PlanetInfo".
class PlanetInfo : public Gui::Widget {
public:
    using Widget::Widget;

    void UpdatePlanet(const Galaxy::Planet& planet, const Game::RandomGenerator& random);

private:
    Engine::Control _globe{*this, "Globe"};
    Engine::Picture _icon{*this, "Icon"};
    Engine::Picture _shade{*this, "Shade"};
    Engine::Picture _mask{*this, "Mask"}; // the star's light on the day side
    Engine::Text _name{*this, "PlanetName"};
    Engine::Text _type{*this, "PlanetType"};
    Engine::Picture _exploredMark{*this, "ExploredMark"};
};

} // namespace Screens
