#pragma once

#include "engine/controls/interactive/Button.h"
#include "screens/starmap/PlanetInfo.h"

namespace Screens {

// One of a star's planets, as a row of the information panel. It is a button where a ship can land.
struct PlanetItem : Gui::Widget {
    using Widget::Widget;

    Engine::Button Button{*this, "Planet"};
    PlanetInfo Info{*this, "PlanetInfo"};
};

} // namespace Screens
