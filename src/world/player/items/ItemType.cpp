#include "world/player/items/ItemType.h"

#include "constructor/ship/CommonShip.h"

#include <stdexcept>

namespace Player {

ItemType::ItemType() : ItemType(Definition{.Name = [] { return "???"; }, .Give = [](int) {}, .Take = [](int) {}}) {}

ItemType::ItemType(Definition definition) : _item(std::make_shared<const Definition>(std::move(definition))) {}

int ItemType::Rank() const {
    const auto* ship = As<SharedShip>();
    return ship ? (*ship)->Experience().Level() : 0;
}

void ItemType::Give(int amount) const {
    const auto item = _item; // A listener may drop the list that holds this item.
    if (!item->Give) throw std::logic_error("The player can't be given the item " + Id());
    item->Give(amount);
}

void ItemType::Take(int amount) const {
    const auto item = _item;
    if (!item->Take) throw std::logic_error("The player can't give away the item " + Id());
    item->Take(amount);
}

int ItemType::MaxItemsToGive() const {
    if (!_item->Give) return 0;
    return _item->MaxItemsToGive ? _item->MaxItemsToGive() : INT32_MAX;
}

int ItemType::MaxItemsToTake() const {
    if (!_item->Take) return 0;
    return _item->MaxItemsToTake ? _item->MaxItemsToTake() : INT32_MAX;
}

std::vector<LootItem> ItemType::Contents() const {
    return _item->Contents ? _item->Contents() : std::vector<LootItem>();
}

} // namespace Player
