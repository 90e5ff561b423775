#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "gui/widgets/Widget.h"

namespace Common {
class Money;
}
namespace GameDatabase {
struct Faction;
}
namespace Player {
struct CraftingPrice;
}

namespace Screens {

// A price in credits, stars and a faction's research points. It marks each part of which the player has too little.
class CraftPricePanel : public Gui::Widget {
public:
    using Widget::Widget;

    void Show(const Player::CraftingPrice& price, const Player::CraftingPrice& funds,
              const GameDatabase::Faction& faction);

private:
    struct Part : Form {
        using Form::Form;
        Engine::Picture Icon{*this, "Icon"};
        Engine::Text Amount{*this, "Amount"};
    };

    void ShowPart(Part& part, Common::Money amount, Common::Money funds, int maxDigits, Common::Color color) const;

    Part _credits{*this, "Credits"};
    Part _stars{*this, "Stars"};
    Part _techs{*this, "Techs"};
};

} // namespace Screens
