#include "world/player/markets/InventoryFactory.h"

#include "constructor/ship/ShipTools.h"
#include "database/Database.h"
#include "database/records/Quests.h"
#include "world/galaxy/regions/Region.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/player/items/ItemTypeFactory.h"
#include "world/player/markets/MarketStocks.h"
#include "world/player/markets/ProductFactory.h"
#include "world/player/skills/PlayerSkills.h"

namespace Player {
namespace {

using enum Inventory::Restock;

// The player gets an item's price divided by one of these.
constexpr int HalfPrice = 2;
constexpr int FifthOfPrice = 5;

SharedInventory Make(Inventory::Restock restock, std::function<Products()> build) {
    return std::make_shared<Inventory>(restock, std::move(build));
}

} // namespace

InventoryFactory::InventoryFactory(Engine::Context& context)
    : _database(context),
      _items(context),
      _products(context),
      _stocks(context),
      _resources(context),
      _inventory(context),
      _fleet(context),
      _skills(context) {}

SharedInventory InventoryFactory::CreateBlackMarketInventory(int starId) const {
    return Make(AfterRefresh, [=, this] { return _stocks.BlackMarket(starId); });
}

SharedInventory InventoryFactory::CreateFactionInventory(const Galaxy::Region& region) const {
    return Make(AfterRefresh, [this, starId = region.HomeStar(), faction = &region.Faction()] {
        return _stocks.FactionStore(starId, *faction);
    });
}

SharedInventory InventoryFactory::CreateSantaInventory(int starId) const {
    return Make(AfterRefresh, [=, this] { return _stocks.ChristmasStore(starId); });
}

SharedInventory InventoryFactory::CreateArenaInventory(Galaxy::Star star) const {
    return Make(AfterRefresh, [=, this] { return _stocks.ArenaStore(star.Id()); });
}

SharedInventory InventoryFactory::CreateMerchantInventory(int starId, int level) const {
    return Make(AfterRefresh, [=, this] { return _stocks.Merchant(starId, level); });
}

SharedInventory InventoryFactory::CreateSpecialStoreInventory() const {
    return Make(OnEveryRead, [this] { return _stocks.SpecialOffers(); });
}

// Nothing records what is bought from a quest's trader, so the list is never built again.
SharedInventory InventoryFactory::CreateQuestInventory(std::vector<LootItem> goods) const {
    return Make(Never, [this, goods = std::move(goods)] {
        Products products;
        for (const auto& item : goods)
            products.push_back(_products.CreateMarketProduct(item.Type, item.Quantity, _skills.PriceScale() * 2));
        return products;
    });
}

SharedInventory InventoryFactory::CreateInventory(Products products) const {
    return Make(OnEveryRead, [products = std::move(products)] { return products; });
}

SharedInventory InventoryFactory::CreatePlayerInventory() const {
    return Make(OnEveryRead, [this] { return PlayerGoods(HalfPrice, false); });
}

SharedInventory InventoryFactory::CreateCargoHoldInventory() const {
    return Make(OnEveryRead, [this] { return PlayerGoods(FifthOfPrice, true); });
}

SharedInventory InventoryFactory::CreateBlackMarketPlayerInventory() const {
    return Make(OnEveryRead, [this]() -> Products {
        const auto stars = _items.CreateCurrencyItem(Common::Currency::Stars);
        if (stars.MaxItemsToTake() < 1) return {};
        return {_products.CreatePlayerProduct(stars, stars.MaxItemsToTake(), HalfPrice)};
    });
}

Products InventoryFactory::PlayerGoods(int inversedPriceScale, bool withWorthlessItems) const {
    Products goods;
    const auto offer = [&](const ItemType& type, int quantity) {
        // Snowflakes keep their entry when the last one is spent.
        if (quantity > 0) goods.push_back(_products.CreatePlayerProduct(type, quantity, inversedPriceScale));
    };
    for (const auto id : _resources.Resources()) {
        const auto* questItem = _database.Find(id);
        if (questItem && (withWorthlessItems || questItem->Price > 0))
            offer(_items.CreateArtifactItem(questItem), _resources.GetResource(id));
    }
    for (const auto& [component, count] : _inventory.Components) offer(_items.CreateComponentItem(component), count);
    for (const auto& [satellite, count] : _inventory.Satellites) offer(_items.CreateSatelliteItem(satellite), count);
    for (const auto& ship : _fleet.Ships)
        if (CanBeSold(*ship) && !_fleet.ActiveShipGroup.Contains(ship))
            goods.push_back(_products.CreatePlayerProduct(_items.CreatePlayerShipItem(ship), 1, HalfPrice));
    return goods;
}

} // namespace Player
