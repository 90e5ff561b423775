#pragma once

#include "engine/controls/scrolling/List.h"
#include "gui/widgets/DriftingScroll.h"
#include "gui/windows/Screen.h"
#include "screens/items/RewardTile.h"

namespace Screens {

// Shows the day's gift, which the player has been granted already. Each of its arguments is one product.
class DailyRewardDialog : public Gui::Screen {
public:
    using Screen::Screen;

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    Gui::DriftingScroll _scroll{*this, "Scroll"};
    Engine::List<RewardTile, Engine::Row> _gifts{*this, "Gifts"};
    Text _description{*this, "Description"};
};

} // namespace Screens
