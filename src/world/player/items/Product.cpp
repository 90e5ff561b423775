#include "world/player/items/Product.h"

#include "common/Trace.h"
#include "world/player/items/ItemTypeFactory.h"

namespace Player {
namespace {

bool Refuse(const char* reason) {
    Common::Trace::LogError(reason);
    return false;
}

} // namespace

Product Product::Create(ItemType type, int quantity) {
    return {std::move(type), Stock::Plain(quantity), Tariff::Free()};
}

// A trade works on a copy, because a screen that hears of the payment may rebuild the list that holds this product.
bool Product::Buy(int amount) const {
    const auto offer = *this;
    if (!offer._stock.CanBuy(amount) || amount > offer._type.MaxItemsToGive()) return Refuse("Item can't be purchases");
    if (!offer._tariff.TryBuy(amount)) return Refuse("Not enough money");
    offer._stock.Take(amount);
    offer._type.Give(amount);
    return true;
}

bool Product::Sell(int amount) const {
    const auto offer = *this;
    if (!offer._stock.CanSell(amount) || amount > offer._type.MaxItemsToTake()) return Refuse("Item can't be sold");
    if (!offer._tariff.TrySell(amount)) return Refuse("Not enough money");
    offer._stock.Take(amount);
    offer._type.Take(amount);
    return true;
}

void Give(const Products& products) {
    for (const auto& product : products) product.Give();
}

std::vector<LootItem> ToLoot(const Products& products) {
    std::vector<LootItem> loot;
    for (const auto& product : products) loot.push_back({product.Type(), product.Quantity()});
    return loot;
}

Products ToProducts(const std::vector<LootItem>& loot) {
    Products products;
    for (const auto& item : loot) products.push_back(Product::Create(item.Type, item.Quantity));
    return products;
}

Product GetProduct(const Common::Price& price, const ItemTypeFactory& items) {
    return Product::Create(items.CreateCurrencyItem(price.Currency), static_cast<int>(price.Amount));
}

} // namespace Player
