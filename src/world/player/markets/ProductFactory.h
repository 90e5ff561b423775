#pragma once

#include "engine/Context.h"
#include "world/player/items/Product.h"
#include "world/player/research/Technology.h"

#include <optional>

namespace Player {

// A place on a market's shelf for one random component.
struct ComponentSlot {
    int MarketId = 0;
    int Index = 0;
    int Level = 0;
    Constructor::ComponentQuality MaxQuality = Constructor::ComponentQuality::P3;
    const GameDatabase::Faction* Faction = nullptr; // none: any
    bool AllowRare = false;
    std::int64_t RenewalTime = 0;
    bool Premium = false;
    float PriceScale = 1;
};

// Joins items with the stock and the price that each kind of offer has.
class ProductFactory : public Engine::Service {
public:
    explicit ProductFactory(Engine::Context& context);

    Product CreateLootItem(ItemType type, int quantity) const { return Product::Create(std::move(type), quantity); }

    // The player's own goods can only be sold, for their price divided by `inversedPriceScale`.
    Product CreatePlayerProduct(const ItemType& type, int quantity, int inversedPriceScale) const;
    Product CreateCargoHoldProduct(const ItemType& type, int quantity) const {
        return CreatePlayerProduct(type, quantity, 2);
    }

    Product CreateMarketProduct(const ItemType& type, int quantity, float priceScale) const;
    Product CreateRenewableMarketProduct(const ItemType& type, int quantity, int marketId, std::int64_t renewalTime,
                                         float priceScale) const;

    // One unit is shown, and it can be bought again and again.
    Product CreateSpecial(const ItemType& type, Common::Price price) const;
    Product CreateArenaProduct(const ItemType& type, Common::Price price) const { return CreateSpecial(type, price); }

    // A slot shows the same component until that is bought. It gives none when no component suits it.
    std::optional<Product> TryCreateRandomComponentProduct(const ComponentSlot& slot) const;

    // What a workshop makes, for free: its caller takes the crafting price. Satellites come in the common quality only.
    Product CreateCraftedProduct(const Technology& technology, CraftItemQuality quality, Common::Random& random) const;

private:
    const GameDatabase::Database& _database;
    Session::SessionData& _session;
    PlayerResources& _resources;
    const ItemTypeFactory& _items;
};

} // namespace Player
