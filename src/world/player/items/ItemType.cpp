#include "world/player/items/ItemType.h"

#include "constructor/ship/CommonShip.h"

#include <stdexcept>

namespace Player {

ItemType::ItemType()
    : ItemType(Definition{.Name = [] { return "???"; }, .Consume = [](int) {}, .Withdraw = [](int) {}}) {}

ItemType::ItemType(Definition definition) : _item(std::make_shared<const Definition>(std::move(definition))) {}

int ItemType::Rank() const {
    const auto* ship = As<SharedShip>();
    return ship ? (*ship)->Experience().Level() : 0;
}

void ItemType::Consume(int amount) const {
    const auto item = _item; // A listener may drop the list that holds this item.
    if (!item->Consume) throw std::logic_error("The player can't be given the item " + Id());
    item->Consume(amount);
}

void ItemType::Withdraw(int amount) const {
    const auto item = _item;
    if (!item->Withdraw) throw std::logic_error("The player can't give away the item " + Id());
    item->Withdraw(amount);
}

int ItemType::MaxItemsToConsume() const {
    if (!_item->Consume) return 0;
    return _item->MaxItemsToConsume ? _item->MaxItemsToConsume() : INT32_MAX;
}

int ItemType::MaxItemsToWithdraw() const {
    if (!_item->Withdraw) return 0;
    return _item->MaxItemsToWithdraw ? _item->MaxItemsToWithdraw() : INT32_MAX;
}

} // namespace Player
