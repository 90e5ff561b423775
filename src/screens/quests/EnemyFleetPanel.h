#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/scrolling/List.h"
#include "gui/widgets/DriftingScroll.h"
#include "gui/widgets/Widget.h"

namespace Constructor {
class CommonShip;
}
namespace Galaxy {
struct Fleet;
}

namespace Screens {

// The ships that a dialog threatens with, and how they compare with the player's.
class EnemyFleetPanel : public Gui::Widget {
public:
    using Widget::Widget;

    void Show(const Galaxy::Fleet& enemy, float playerPower);

private:
    class ShipCell : public Gui::Widget {
    public:
        void Show(const Constructor::CommonShip& ship);

    private:
        Engine::Picture _icon{*this, "Icon"};
        Engine::Text _level{*this, "Level"};
        Engine::Text _class{*this, "Class"};
    };

    Gui::DriftingScroll _scroll{*this, "ShipScroll"};
    Engine::List<ShipCell, Engine::Row> _ships{*this, "Ships"};
    Engine::Row _threat{*this, "Threat"};
    Engine::Picture _threatIcon{*this, "ThreatIcon"};
    Engine::Text _threatText{*this, "ThreatText"};
};

} // namespace Screens
