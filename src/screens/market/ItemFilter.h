#pragma once

#include "world/player/items/Product.h"

namespace Screens {

// The kinds of goods that a list can be narrowed to. The numbers are the places of their toggles.
enum class ItemFilter { All = -1, Resource, Ship, Weapon, Module, Other };

bool Passes(const Player::ItemType& item, ItemFilter filter);

// Puts goods into the order of a list: kind by kind, and each from the cheapest to the dearest.
void SortByKind(Player::Products& products);

// Junk is equipment of the lowest quality, which a market buys all at once. Commodities and quest items never are.
bool IsJunk(const Player::Product& product);

} // namespace Screens
