#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "gui/widgets/Widget.h"

namespace Constructor {
class CommonShip;
}
namespace Player {
struct Facility;
struct ShipyardOffer;
} // namespace Player

namespace Screens {

// A line of what some work takes: a level or a price. Its mark, a tick or a currency's icon, shows that there is
// enough; otherwise the line says how much there is. Its layout is "StarMap/Requirement".
class RequirementLine : public Gui::Widget {
public:
    using Widget::Widget;

    void Show(const std::string& required, const std::string& present, bool isMet);
    void ShowUnknown(); // "???"

private:
    Engine::Text _amount{*this, "Amount"};
    Engine::Picture _mark{*this, "Mark"};
};

// The levels that some work on a ship takes. Its layout is "StarMap/RequiredLevels".
class RequiredLevels : public Gui::Widget {
public:
    using Widget::Widget;

    void Show(const Player::ShipyardOffer& offer, const Constructor::CommonShip& ship,
              const Player::Facility& shipyard);

private:
    RequirementLine _ship{*this, "ShipLevel"};
    RequirementLine _shipyard{*this, "ShipyardLevel"};
};

} // namespace Screens
