#include "world/player/markets/ProductFactory.h"

#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "database/ShipBuildQuery.h"
#include "session/SessionData.h"
#include "world/player/items/ItemTypeFactory.h"

#include <stdexcept>

using Constructor::ComponentInfo;

namespace Player {
namespace {

// This keeps the seeds of a market's slots far apart.
constexpr std::int64_t SeedStepOfSlots = 123456789;

ComponentInfo CraftComponent(const GameDatabase::Component& component, CraftItemQuality quality,
                             Common::Random& random) {
    using enum GameDatabase::ModificationQuality;
    switch (quality) {
    case CraftItemQuality::Improved: return ComponentInfo::CreateRandomModification(component, random, P1, P1);
    case CraftItemQuality::Excellent: return ComponentInfo::CreateRandomModification(component, random, P2, P2);
    case CraftItemQuality::Superior: return ComponentInfo::CreateRandomModification(component, random, P2, P3);
    default: return ComponentInfo(component);
    }
}

// Each step of quality is one more slot for a modification.
SharedShip CraftShip(const GameDatabase::Ship& hull, CraftItemQuality quality, const GameDatabase::Database& database) {
    auto model = std::make_shared<Constructor::ShipModel>(hull, &database);
    model->Modifications.Assign(std::vector<Constructor::ShipModification>(static_cast<std::size_t>(quality)));

    const auto builds = GameDatabase::ShipBuildQuery::PlayerShips(database)
                            .Where([&](const GameDatabase::ShipBuild& build) { return build.Ship == &hull; })
                            .All();
    auto components =
        builds.empty() ? Constructor::SharedComponents() : Constructor::FromDatabase(builds[0]->Components, true);
    return std::make_shared<Constructor::CommonShip>(std::move(model), std::move(components));
}

} // namespace

ProductFactory::ProductFactory(Engine::Context& context)
    : _database(context),
      _session(context),
      _resources(context),
      _items(context) {}

Product ProductFactory::CreatePlayerProduct(const ItemType& type, int quantity, int inversedPriceScale) const {
    return {type, Stock::Plain(quantity), Tariff::SellOnly(_resources, type.Price() / inversedPriceScale)};
}

Product ProductFactory::CreateMarketProduct(const ItemType& type, int quantity, float priceScale) const {
    return {type, Stock::Plain(quantity), Tariff::Market(_resources, type.Price() * priceScale)};
}

Product ProductFactory::CreateRenewableMarketProduct(const ItemType& type, int quantity, int marketId,
                                                     std::int64_t renewalTime, float priceScale) const {
    return {type, Stock::Market(_session, marketId, type.Id(), quantity, renewalTime),
            Tariff::Market(_resources, type.Price() * priceScale)};
}

Product ProductFactory::CreateSpecial(const ItemType& type, Common::Price price) const {
    return {type, Stock::Constant(1), Tariff::Market(_resources, price)};
}

std::optional<Product> ProductFactory::TryCreateRandomComponentProduct(const ComponentSlot& slot) const {
    const auto key = "component" + std::to_string(slot.Index);
    const auto lastPurchase = _session->Shop.GetPurchase(slot.MarketId, key);
    Common::Random random(Common::Wrap(slot.Index * SeedStepOfSlots + slot.MarketId + lastPurchase.Time));
    const auto component = ComponentInfo::TryCreateRandomComponent(_database, slot.Level, slot.Faction, random,
                                                                   slot.AllowRare, slot.MaxQuality);
    if (!component) return std::nullopt;

    const auto type = _items.CreateComponentItem(component, slot.Premium);
    return Product(type, Stock::Market(_session, slot.MarketId, key, 1, slot.RenewalTime),
                   Tariff::Market(_resources, type.Price() * slot.PriceScale));
}

Product ProductFactory::CreateCraftedProduct(const Technology& technology, CraftItemQuality quality,
                                             Common::Random& random) const {
    const auto best = technology.Satellite() ? CraftItemQuality::Common : CraftItemQuality::Superior;
    if (quality < CraftItemQuality::Common || quality > best)
        throw std::invalid_argument("This is not made in that quality");

    if (const auto* component = technology.Component())
        return Product::Create(_items.CreateComponentItem(CraftComponent(*component, quality, random)));
    if (const auto* hull = technology.Ship())
        return Product::Create(_items.CreateMarketShipItem(CraftShip(*hull, quality, _database)));
    return Product::Create(_items.CreateSatelliteItem(technology.Satellite()));
}

} // namespace Player
