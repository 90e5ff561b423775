#include "world/player/markets/InventoryFactory.h"

#include "constructor/ship/ShipTools.h"
#include "support/RecordingLog.h"
#include "support/TextDatabase.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/items/ItemTypeFactory.h"
#include "world/player/markets/ProductFactory.h"
#include "world/player/ProductTexts.h"
#include "world/TestWorld.h"

#include <gmock/gmock.h>

using namespace Player;
using Common::Currency;
using Common::Price;
using GameDatabase::SizeClass;

namespace {

constexpr int FarStar = 30'000;

class MarketsTest : public testing::Test {
protected:
    Products HomeStore() { return _markets.CreateFactionInventory(_world.Get<Galaxy::RegionMap>()[1])->Items(); }
    Products BlackMarket() { return _markets.CreateBlackMarketInventory(FarStar)->Items(); }

    TestWorld _world;
    PlayerResources& _resources = _world.Resources;
    const ItemTypeFactory& _items = _world.Get<ItemTypeFactory>();
    const InventoryFactory& _markets = _world.Get<InventoryFactory>();
};

TEST_F(MarketsTest, NoTradeTakesWithoutGiving) {
    RecordingLog log;
    _resources.SetMoney(1000);
    _resources.SetFuel(90);
    _resources.SetStars(1);
    const auto& products = _world.Get<ProductFactory>();
    const auto alloys = _items.CreateArtifactItem(_world.Database.Find<GameDatabase::QuestItem>(13));
    const auto shelf = products.CreateRenewableMarketProduct(alloys, 3, 7, 0, 1);
    const auto stars = _markets.CreateBlackMarketPlayerInventory()->Items().at(0);
    _resources.SetStars(0);

    EXPECT_FALSE(shelf.Buy(4));
    EXPECT_FALSE(WithId(HomeStore(), "f").Buy(11)); // The tank has room for ten.
    EXPECT_FALSE(shelf.Sell(1));
    EXPECT_FALSE(stars.Sell(1)); // They were spent after the list was made.
    EXPECT_FALSE(stars.Buy(1));
    EXPECT_FALSE(products.CreateMarketProduct(alloys, 3, 1000).Buy(3));
    EXPECT_EQ(log.Take(), "Item can't be purchases\nItem can't be purchases\nItem can't be sold\nItem can't be sold\n"
                          "Not enough money\nNot enough money\n");
    EXPECT_EQ(_resources.Money(), 1000);
    EXPECT_EQ(shelf.Quantity(), 3);
    EXPECT_EQ(alloys.MaxItemsToTake(), 0);

    const auto loot = Product::Create(alloys, 3);
    EXPECT_TRUE(loot.Buy(5));
    EXPECT_EQ(loot.Quantity(), -2);
}

TEST_F(MarketsTest, WhatWasBoughtComesBackInItsTime) {
    _resources.SetMoney(10'000'000);
    _resources.SetStars(1000);
    _world.PassHours(5);
    const auto before = BlackMarket();
    const auto stars = WithId(before, "star");
    const auto ship = OfKind(before, ItemKind::MarketShip).at(0);
    const auto components = OfKind(before, ItemKind::Component);
    EXPECT_EQ(Listed(BlackMarket()), Listed(before));

    const int stock = stars.Quantity();
    EXPECT_TRUE(stars.Buy(3));
    EXPECT_EQ(_resources.Money(), 10'000'000 - 3 * 30'000);
    EXPECT_TRUE(ship.Buy(1));
    EXPECT_TRUE(components[0].Buy(1));
    EXPECT_EQ(_resources.Stars(), 1003 - ship.Price().Amount - components[0].Price().Amount);
    _world.SaveAndLoad();
    EXPECT_EQ(_world.Fleet.Ships.Count(), 1);

    _world.PassHours(24);
    EXPECT_EQ(WithId(BlackMarket(), "star").Quantity(), stock - 2);
    EXPECT_EQ(Listed(OfKind(BlackMarket(), ItemKind::Component)), Listed({components.begin() + 1, components.end()}));

    _world.PassHours(48);
    EXPECT_EQ(WithId(BlackMarket(), "star").Quantity(), stock);
    EXPECT_NE(OfKind(BlackMarket(), ItemKind::Component)[0].Type().Id(), components[0].Type().Id());
    EXPECT_EQ(BlackMarket().size(), before.size() - 1); // The ship is gone for good.
}

TEST_F(MarketsTest, TradersPayLessAndMasterTradersSeeMore) {
    EXPECT_EQ(OfKind(HomeStore(), ItemKind::MarketShip).size(), 7u);
    EXPECT_EQ(OfKind(HomeStore(), ItemKind::Component).size(), 5u);
    EXPECT_EQ(OfKind(BlackMarket(), ItemKind::Component).back().Price().Currency, Currency::Stars);

    _world.Learn(SkillType::MasterTrader);
    _world.Learn(SkillType::Trading, 5);
    EXPECT_EQ(OfKind(HomeStore(), ItemKind::MarketShip).size(), 9u);
    EXPECT_EQ(WithId(HomeStore(), "f").Quantity(), 200);
    EXPECT_EQ(WithId(BlackMarket(), "star").Price(), Price::Common(22'500));
    EXPECT_EQ(WithId(BlackMarket(), "f").Price(), Price::Common(4)); // 3.75, rounded up
    EXPECT_EQ(OfKind(BlackMarket(), ItemKind::Component).back().Price().Currency, Currency::Credits);
}

TEST_F(MarketsTest, EveryKindOfMarketHasGoodsThatCanBeBought) {
    _world.SetDate(2024, 12, 24);
    for (const auto currency : {Currency::Credits, Currency::Stars, Currency::Tokens, Currency::Snowflakes})
        _resources.SetBalance(currency, 100'000'000);
    auto& regions = _world.Get<Galaxy::RegionMap>();
    int star = FarStar;
    while (regions.GetStarRegion(star).Size() == 0) ++star;

    const auto arena = _markets.CreateArenaInventory(_world.Get<Galaxy::StarMap>().GetStarById(star));
    const auto santa = _markets.CreateSantaInventory(star);
    for (const auto& market : {_markets.CreateBlackMarketInventory(FarStar - 1),
                               _markets.CreateFactionInventory(regions.GetStarRegion(star)),
                               _markets.CreateMerchantInventory(star, 80), arena, santa}) {
        EXPECT_GE(market->Items().size(), 4u);
        for (const auto& product : market->Items()) {
            EXPECT_NE(product.Type().Kind(), ItemKind::Unknown);
            const auto balance = _resources.Balance(product.Price().Currency);
            EXPECT_TRUE(product.Buy(1));
            EXPECT_LT(_resources.Balance(product.Price().Currency), balance);
        }
    }
    for (const auto& product : arena->Items())
        EXPECT_EQ(product.Price(),
                  Price::Tokens(product.Type().As<Constructor::ComponentInfo>()->Data().Level * 10 + 10));
    EXPECT_EQ(OfKind(santa->Items(), ItemKind::Blueprint).size(), 7u);
    santa->Refresh();
    EXPECT_EQ(OfKind(santa->Items(), ItemKind::Blueprint).size(), 0u);
    EXPECT_EQ(WithId(_markets.CreateSpecialStoreInventory()->Items(), "xmasbox").Price(), Price::Premium(6));
}

TEST_F(MarketsTest, ThePlayerSellsAllButTheHangarsShips) {
    const auto* satellite = _world.Database.All<GameDatabase::Satellite>()[0];
    const auto price = _items.CreateSatelliteItem(satellite).Price();
    _world.Inventory.Satellites.Add(satellite, 4);
    _world.Fleet.ActiveShipGroup.Add(_world.AddShip(SizeClass::Frigate));
    const auto spare = _world.AddShip(SizeClass::Destroyer);
    spare->SetSecondSatellite(
        std::make_shared<Constructor::CommonSatellite>(*satellite, Constructor::SharedComponents()));

    _resources.SetSnowflakes(3);
    _resources.Pay({3, Common::Currency::Snowflakes}); // What is spent is not listed.

    const auto hold = _markets.CreateCargoHoldInventory();
    ASSERT_EQ(hold->Items().size(), 2u);
    EXPECT_EQ(_markets.CreatePlayerInventory()->Items()[0].Price(), price / 2);
    EXPECT_TRUE(hold->Items()[0].Sell(3));
    EXPECT_TRUE(hold->Items()[1].Sell(1));
    EXPECT_EQ(_resources.Money(), price.Amount / 5 * 3 + GetPrice(*spare) / 2);
    EXPECT_EQ(Listed(hold->Items()), "sat" + std::to_string(satellite->Id.Value) + "*2");
}

TEST_F(MarketsTest, AQuestTraderIsBoughtOutForGood) {
    _resources.SetMoney(4);
    const auto trader = _markets.CreateQuestInventory({{_items.CreateFuelItem(), 2}});
    EXPECT_TRUE(trader->Items().at(0).Buy(1));
    EXPECT_TRUE(trader->Items().at(0).Buy(1));
    trader->Refresh();
    EXPECT_TRUE(trader->Items().empty());
    EXPECT_EQ(_resources.Money(), 0);
}

TEST(Markets, AModWithoutShipsOrComponentsLeavesTheShelvesBare) {
    TextDatabase database({});
    TestWorld world(database);
    const auto& markets = world.Get<InventoryFactory>();
    EXPECT_EQ(Listed(markets.CreateFactionInventory(world.Get<Galaxy::RegionMap>()[1])->Items()), "f*100");
    EXPECT_EQ(OfKind(markets.CreateSantaInventory(5)->Items(), ItemKind::Unknown).size(), 0u);
}

} // namespace
