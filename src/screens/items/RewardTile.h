#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Toggle.h"
#include "gui/widgets/Widget.h"

#include <cstdint>
#include <string>

namespace Player {
class Product;
struct ExperienceData;
} // namespace Player

namespace Screens {

// One square of a list of rewards, laid out by "Shared/RewardTile": an icon, an amount, and the levels that were
// gained. A list shows the description of the tile that is selected.
class RewardTile : public Gui::Widget {
public:
    void Show(const Player::Product& product);
    // What goes beyond the limit, in points, is not counted.
    void ShowShipExperience(const Player::ExperienceData& data, std::int64_t limit);
    void ShowPlayerExperience(const Player::ExperienceData& data, std::int64_t limit); // It hides without a gain.

    void DescribeIn(Engine::Text& text); // It is deselected, and writes its description there whenever it is selected.

private:
    void ShowGain(std::int64_t points, int levels);

    std::string _description;
    Common::Color _color;
    Engine::Toggle _select{*this, "Select"};
    Engine::Picture _background{*this, "Background"};
    Engine::Picture _icon{*this, "Icon"};
    Engine::Text _amount{*this, "Amount"};
    Engine::Row _rankPanel{*this, "RankPanel"};
    Engine::Text _rank{*this, "Rank"};
};

} // namespace Screens
