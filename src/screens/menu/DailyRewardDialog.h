#pragma once

#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/scrolling/List.h"
#include "gui/widgets/DriftingScroll.h"
#include "gui/widgets/Widget.h"
#include "gui/windows/Screen.h"

namespace Player {
class Product;
}

namespace Screens {

// Shows the day's gift, which the player has been granted already. Each of its arguments is one product.
class DailyRewardDialog : public Gui::Screen {
public:
    using Screen::Screen;

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    struct Gift : Gui::Widget {
        void Show(const Player::Product& product);

        Engine::Toggle Choice{*this, "Choice"};
        Engine::Picture Icon{*this, "Icon"};
        Engine::Text Quantity{*this, "Quantity"};
    };

    Gui::DriftingScroll _scroll{*this, "Scroll"};
    Engine::List<Gift, Engine::Row> _gifts{*this, "Gifts"};
    Text _description{*this, "Description"};
};

} // namespace Screens
