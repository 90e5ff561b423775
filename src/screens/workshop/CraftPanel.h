#pragma once

#include "engine/controls/interactive/Button.h"
#include "screens/workshop/CraftPricePanel.h"
#include "world/player/research/Technology.h"

namespace Player {
class Workshop;
}

namespace Screens {

// The terms on which the workshop makes the chosen item in one quality.
class CraftPanel : public Gui::Widget {
public:
    CraftPanel(Form& form, std::string_view name, Player::CraftItemQuality quality)
        : Widget(form, name),
          Quality(quality) {}

    const Player::CraftItemQuality Quality;
    Engine::Button CreateButton{*this, "CreateButton"};

    void Show(const Player::Technology* technology, int workshopLevel, const Player::Workshop& workshop); // or none

private:
    Engine::Row _requiredLevel{*this, "RequiredLevel"};
    Engine::Text _level{*this, "Level"};
    Engine::Text _notAvailable{*this, "NotAvailable"};
    CraftPricePanel _price{*this, "CraftPrice"};
};

} // namespace Screens
