#pragma once

#include "engine/Context.h"
#include "world/galaxy/stars/Star.h"
#include "world/player/markets/Inventory.h"

namespace Player {

class MarketStocks;
class PlayerFleet;
class PlayerInventory;
class PlayerSkills;
class ProductFactory;

// Makes both sides of every market.
class InventoryFactory : public Engine::Service {
public:
    explicit InventoryFactory(Engine::Context& context);

    // What the player can buy
    SharedInventory CreateBlackMarketInventory(int starId) const;
    SharedInventory CreateFactionInventory(const Galaxy::Region& region) const;
    SharedInventory CreateSantaInventory(int starId) const;
    SharedInventory CreateArenaInventory(Galaxy::Star star) const;
    SharedInventory CreateMerchantInventory(int starId, int level) const;
    SharedInventory CreateSpecialStoreInventory() const;
    SharedInventory CreateQuestInventory(std::vector<LootItem> goods) const;
    SharedInventory CreateInventory(Products products) const;

    // What the player can sell
    SharedInventory CreatePlayerInventory() const;            // for half the price
    SharedInventory CreateCargoHoldInventory() const;         // anywhere, for a fifth of it
    SharedInventory CreateBlackMarketPlayerInventory() const; // stars

private:
    Products PlayerGoods(int inversedPriceScale, bool withWorthlessItems) const;

    const GameDatabase::Database& _database;
    const ItemTypeFactory& _items;
    const ProductFactory& _products;
    const MarketStocks& _stocks;
    const PlayerResources& _resources;
    const PlayerInventory& _inventory;
    const PlayerFleet& _fleet;
    const PlayerSkills& _skills;
};

} // namespace Player
