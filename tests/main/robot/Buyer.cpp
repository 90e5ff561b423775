#include "main/robot/Buyer.h"

#include "engine/Context.h"
#include "main/robot/Fitter.h"
#include "main/robot/Report.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/items/Product.h"
#include "world/player/markets/InventoryFactory.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"

#include <algorithm>

namespace Robot {

using Player::ItemKind;

constexpr int ReputationForShop = 5;
constexpr int LongestDetour = 12; // in fuel, one way

void Buyer::Trade() {
    const auto star = _game.Get<Player::MotherShip>().CurrentStar();
    const auto market = MarketAt(star.Id());
    if (!market) return;
    _knownMarkets.insert(star.Id());

    // Smugglers buy no goods.
    if (star.HasStarBase()) Sell(*_game.Get<Player::InventoryFactory>().CreatePlayerInventory());
    Refuel(*market);
    for (auto ship = BestShip(*market); ship && ship->Buy(1); ship = BestShip(*market)) {
        ++_report.ShipsBought;
        _fitter.Refit();
    }
}

std::optional<int> Buyer::MarketWorthAVisit() const {
    const auto& motherShip = _game.Get<Player::MotherShip>();
    const int range = std::min(LongestDetour, _game.Get<Player::PlayerResources>().Fuel());
    for (const int star : _knownMarkets) {
        if (motherShip.CalculateRequiredFuel(motherShip.Position(), star) > range) continue;
        if (const auto market = MarketAt(star); market && BestShip(*market)) return star;
    }
    return std::nullopt;
}

Player::SharedInventory Buyer::MarketAt(int starId) const {
    const auto star = _game.Get<Galaxy::StarMap>().GetStarById(starId);
    const auto& inventories = _game.Get<Player::InventoryFactory>();
    if (star.Objects().Contain(Galaxy::StarObjectType::BlackMarket))
        return inventories.CreateBlackMarketInventory(starId);
    const auto& region = star.Region();
    if (star.HasStarBase() && (region.IsCaptured() || region.PlayerReputation() >= ReputationForShop))
        return inventories.CreateFactionInventory(region);
    return nullptr;
}

// The dearest one that it can pay and has a use for.
std::optional<Player::Product> Buyer::BestShip(Player::Inventory& market) const {
    std::optional<Player::Product> best;
    for (const auto& product : market.Items()) {
        const auto* ship = product.Type().As<Player::SharedShip>();
        if (!ship || product.Quantity() < 1 || !_game.Get<Player::PlayerResources>().IsEnough(product.Price()))
            continue;
        if (_fitter.WouldGetBerth(*ship) && (!best || product.Price().Amount > best->Price().Amount)) best = product;
    }
    return best;
}

// It keeps its ships, since a larger hangar will have room for them.
void Buyer::Sell(Player::Inventory& goods) {
    for (const auto& product : goods.Items()) {
        const int quantity = product.Quantity();
        if (product.Type().Kind() != ItemKind::PlayerShip && product.Sell(quantity)) _report.ItemsSold += quantity;
    }
}

void Buyer::Refuel(Player::Inventory& market) {
    for (const auto& product : market.Items()) {
        if (product.Type().Kind() != ItemKind::Fuel) continue;
        const int affordable = _game.Get<Player::PlayerResources>().TimesAffordable(product.Price());
        const int amount = std::min({product.Quantity(), product.Type().MaxItemsToGive(), affordable});
        if (amount > 0) product.Buy(amount);
    }
}

} // namespace Robot
