#pragma once

#include "engine/controls/display/Picture.h"
#include "screens/items/RewardCard.h"

namespace Player {
class Product;
}

namespace Screens {

// A thing that the player has got, with what distinguishes it from others of its kind. Its layout is
// "Shared/RewardTile".
class RewardTile : public RewardCard {
public:
    void Show(const Player::Product& product);

private:
    Engine::Picture _icon{*this, "Icon"};
    Engine::Picture _glow{*this, "Glow"};
    Engine::Text _name{*this, "Name"};
    Engine::Text _details{*this, "Details"};
    Engine::Text _quantity{*this, "Quantity"};
};

} // namespace Screens
