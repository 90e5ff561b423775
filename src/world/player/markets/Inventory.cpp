#include "world/player/markets/Inventory.h"

namespace Player {

Products Inventory::Items() {
    if (_restock == Restock::OnEveryRead) return _build();
    if (!_kept) _kept = _build();
    std::erase_if(*_kept, [](const Product& product) { return product.Quantity() < 1; });
    return *_kept;
}

void Inventory::Refresh() {
    if (_restock == Restock::AfterRefresh) _kept.reset();
}

} // namespace Player
