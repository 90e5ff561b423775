#pragma once

#include "world/player/items/ItemType.h"
#include "world/player/items/Stock.h"
#include "world/player/items/Tariff.h"

#include <vector>

namespace Player {

class ItemTypeFactory;

// What a market, a reward or a wreck puts before the player: an item, a quantity and a price. Copies are the same
// offer, so what is bought through one is gone from all.
class Product {
public:
    Product(ItemType type, Stock stock, Tariff tariff)
        : _type(std::move(type)),
          _stock(std::move(stock)),
          _tariff(tariff) {}
    static Product Create(ItemType type, int quantity = 1); // for free

    const ItemType& Type() const { return _type; }
    int Quantity() const { return _stock.Quantity(); }
    Common::Price Price() const { return _tariff.Price(); } // of one unit

    // A trade happens whole or not at all. One that is refused is logged, so screens check first.
    bool Buy(int amount) const;
    bool Sell(int amount) const;

    // These give or take units without payment, at most the quantity. An amount below 1 stands for all of them.
    void Give(int amount = 0) const { _type.Give(AtMost(amount)); }
    void Take(int amount = 0) const { _type.Take(AtMost(amount)); }
    bool IsInPlayerInventory() const { return _type.MaxItemsToTake() >= Quantity(); }

private:
    int AtMost(int amount) const { return amount < 1 || amount > Quantity() ? Quantity() : amount; }

    ItemType _type;
    Stock _stock;
    Tariff _tariff;
};

using Products = std::vector<Product>;

void Give(const Products& products); // The player gets all of them.
std::vector<LootItem> ToLoot(const Products& products);
Products ToProducts(const std::vector<LootItem>& loot);
Product GetProduct(const Common::Price& price, const ItemTypeFactory& items); // that amount of the currency

} // namespace Player
