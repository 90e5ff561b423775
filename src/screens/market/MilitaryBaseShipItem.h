#pragma once

#include "engine/controls/interactive/Toggle.h"
#include "gui/widgets/PricePanel.h"
#include "screens/fleet/ExperienceBar.h"
#include "screens/fleet/ShipEntry.h"

namespace Screens {

// A ship at a military base, with the price of its next level. The player selects it.
class MilitaryBaseShipItem : public ShipEntry {
public:
    Engine::Toggle Select{*this, "Select"};

    void Show(const Constructor::CommonShip& ship, const Common::Price& price, bool isAffordable, bool canLearn);

private:
    Engine::Picture _icon{*this, "Icon"};
    Engine::Text _name{*this, "Name"};
    Engine::Text _class{*this, "Class"};
    ExperienceBar _experience{*this, "Experience"};
    Gui::PricePanel _price{*this, "Price"};
    Engine::Text _maxLevel{*this, "MaxLevel"};
};

} // namespace Screens
