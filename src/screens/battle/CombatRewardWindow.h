#pragma once

#include "engine/controls/scrolling/List.h"
#include "gui/widgets/DriftingScroll.h"
#include "gui/windows/Screen.h"
#include "screens/items/RewardTile.h"

namespace Player {
class PlayerSkills;
}

namespace Screens {

// Shows the loot and the experience that a battle has earned. Its argument is the `Player::Reward`.
class CombatRewardWindow : public Gui::Screen {
public:
    explicit CombatRewardWindow(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    using Tiles = Engine::List<RewardTile, Engine::Row>;

    const Player::PlayerSkills& _skills;
    Gui::DriftingScroll _scroll{*this, "Scroll"};
    Tiles _playerExperience{*this, "PlayerExperience"};
    Tiles _items{*this, "Items"};
    Tiles _shipExperience{*this, "ShipExperience"};
    Text _description{*this, "Description"};
};

} // namespace Screens
