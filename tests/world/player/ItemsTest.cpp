#include "world/player/items/ItemTypeFactory.h"
#include "world/player/loot/LootGenerator.h"

#include "constructor/ship/ShipTools.h"
#include "database/ShipBuildQuery.h"
#include "engine/platform/Files.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/items/Product.h"
#include "world/TestWorld.h"

#include <gmock/gmock.h>

using namespace Player;
using Common::Currency;
using Common::Price;
using GameDatabase::SizeClass;

namespace {

class ItemsTest : public testing::Test {
protected:
    template <class Record> const Record* First() { return _world.Database.All<Record>()[0]; }
    const GameDatabase::ShipBuild* Build(SizeClass size) {
        return GameDatabase::ShipBuildQuery::PlayerShips(_world.Database)
            .Common()
            .WithSizeClass(size, size)
            .All()
            .at(0);
    }

    TestWorld _world;
    const ItemTypeFactory& _items = _world.Get<ItemTypeFactory>();
};

TEST_F(ItemsTest, WhatIsCountedCanBeGivenSavedAndTakenBack) {
    const auto* faction = First<GameDatabase::Faction>();
    const auto* satellite = First<GameDatabase::Satellite>();
    const auto* build = Build(SizeClass::Frigate);
    const Constructor::ComponentInfo component(*_world.Database.Find<GameDatabase::Component>(96));
    const std::pair<ItemType, std::string> cases[] = {
        {_items.CreateCurrencyItem(Currency::Credits), "m"},
        {_items.CreateCurrencyItem(Currency::Stars), "star"},
        {_items.CreateCurrencyItem(Currency::Tokens), "token"},
        {_items.CreateCurrencyItem(Currency::Snowflakes), "snowflake"},
        {_items.CreateFuelItem(), "f"},
        {_items.CreateResearchItem(faction), "r" + std::to_string(faction->Id.Value)},
        {_items.CreateArtifactItem(_world.Database.Find<GameDatabase::QuestItem>(13)), "a13"},
        {_items.CreateComponentItem(component, true), "c" + std::to_string(96LL << 32)},
        {_items.CreateSatelliteItem(satellite), "sat" + std::to_string(satellite->Id.Value)},
        {_items.CreateQuestShipItem(build), "sh" + std::to_string(build->Ship->Id.Value)},
    };
    for (const auto& [item, id] : cases) {
        SCOPED_TRACE(id);
        EXPECT_EQ(item.Id(), id);
        EXPECT_THAT(item.Name(), testing::MatchesRegex("[^$]+"));
        if (item.Icon().Category == Common::SpriteId::Type::Default) {
            EXPECT_TRUE(_world.Get<Engine::Assets>().Find(item.Icon().Id));
        }
        item.Give(5);
        _world.SaveAndLoad();
        item.Take(2);
        EXPECT_EQ(item.MaxItemsToTake(), 3);
        item.Take(INT32_MAX);
        EXPECT_EQ(item.MaxItemsToTake(), 0);
    }
    EXPECT_THROW(_items.CreateCurrencyItem(Currency::Money), std::invalid_argument);
    EXPECT_EQ(_items.CreateComponentItem({}).Name(), "???");
}

TEST_F(ItemsTest, ShipsThatAreGivenTogetherShareNothing) {
    const auto offer = std::make_shared<Constructor::CommonShip>(*Build(SizeClass::Cruiser), _world.Database);
    SetLevel(*offer, 7);
    const auto item = _items.CreateMarketShipItem(offer, true);
    EXPECT_EQ(item.Description(), "Level 7");
    EXPECT_EQ(item.Price(), Price::Premium(offer->Model().Layout().CellCount() / 5));
    EXPECT_THROW(item.Take(1), std::logic_error);
    item.Give(2);
    _items.CreateEmptyShipItem(offer->SharedModel()).Give(2);

    const auto& ships = _world.Fleet.Ships;
    ships[0]->Model().Modifications.Add({});
    ships[2]->Model().Modifications.Add({});
    Unlock(*ships[0]);
    EXPECT_EQ(ships[1]->Experience().Level(), 7);
    EXPECT_TRUE(ships[1]->Components[0]->Locked);
    for (const auto& untouched : {offer, ships[1], ships[3]}) EXPECT_EQ(untouched->Model().Modifications.Count(), 0);
    EXPECT_EQ(ships[3]->Components.Count(), 0);
}

TEST_F(ItemsTest, AShipOnOfferShowsNoSatellitesBecauseItComesWithoutAny) {
    const auto builds = _world.Database.All<GameDatabase::ShipBuild>();
    const auto* build = *std::ranges::find_if(builds, [](const auto* ship) { return ship->LeftSatelliteBuild; });
    for (const auto& item : {_items.CreateMarketShipItem(build), _items.CreateQuestShipItem(build)})
        EXPECT_EQ((*item.As<SharedShip>())->FirstSatellite(), nullptr);
}

TEST_F(ItemsTest, AQuestTakesTheLeastExperiencedShipsAndLeavesTheirFreeParts) {
    const auto* build = Build(SizeClass::Frigate);
    for (const int level : {5, 3, 4}) SetLevel(*_world.AddShip(*build), level);
    const auto freed = _world.Fleet.Ships[1]->Components[0];
    freed->Locked = false;
    const auto* satellite = _world.Database.All<GameDatabase::Satellite>()[0];
    const auto mounted = std::make_shared<Constructor::IntegratedComponent>(*freed);
    _world.Fleet.Ships[1]->SetFirstSatellite(
        std::make_shared<Constructor::CommonSatellite>(*satellite, Constructor::SharedComponents{mounted}));
    _world.Fleet.ActiveShipGroup.Add(_world.Fleet.Ships[1]);

    _items.CreateQuestShipItem(build->Ship).Take(2);
    ASSERT_EQ(_world.Fleet.Ships.Count(), 1);
    EXPECT_EQ(_world.Fleet.Ships[0]->Experience().Level(), 5);
    EXPECT_THAT(_world.Inventory.Components, testing::ElementsAre(testing::Pair(freed->Info, 2)));
    EXPECT_EQ(_world.Inventory.Satellites[satellite], 1);
    EXPECT_TRUE(_world.Fleet.GetAllHangarShips().empty());
}

TEST_F(ItemsTest, ASmallWreckKeepsItsFirstComponent) {
    const auto isSmall = [](const auto& build) { return build.Ship->Layout.CellCount() < 56; };
    const auto* build = GameDatabase::ShipBuildQuery::PlayerShips(_world.Database).Where(isSmall).All().at(0);
    for (int seed = 0; seed < 8; ++seed) _items.CreateDamagedShipItem(build, seed).Give(1);
    for (const auto& ship : _world.Fleet.Ships) {
        ASSERT_EQ(ship->Components.Count(), 1);
        EXPECT_EQ(&ship->Components[0]->Info.Data(), build->Components[0].Component);
        EXPECT_FALSE(ship->Components[0]->Locked);
    }
}

TEST_F(ItemsTest, AMapShowsTheStarsAroundItsOwn) {
    const auto& map = _world.Get<Galaxy::StarMap>();
    const auto& changes = _world.Count<Services::EventType::StarMapContentChanged>();
    EXPECT_EQ(_items.CreateStarMapItem(0).Price(), Price::Common(102));
    _items.CreateStarMapItem(500).Give(1);
    EXPECT_EQ(changes, 1);
    for (int id = 1; id < 1200; ++id) ASSERT_EQ(map.GetStarById(id).IsVisited(), map.Distance(id, 500) <= 3.2f) << id;

    int star = 2000;
    while (!_items.TryCreateFactionMapItem(star)) ++star;
    _items.TryCreateFactionMapItem(star)->Give(1);
    EXPECT_FALSE(_items.TryCreateFactionMapItem(star));
}

TEST_F(ItemsTest, AChristmasBoxShowsAndGivesItsGiftsOnlyAtChristmas) {
    EXPECT_TRUE(_world.Get<LootGenerator>().CreateXmasBoxItem(1).Contents().empty());

    _world.SetDate(2024, 12, 24);
    int seed = 1;
    while (Common::Random(seed).Next(100) != 3) ++seed;
    const auto box = _world.Get<LootGenerator>().CreateXmasBoxItem(seed);
    box.Give(1);
    std::vector<int> gifts;
    for (const auto& [component, count] : _world.Inventory.Components) gifts.push_back(component.Data().Id.Value);
    EXPECT_THAT(gifts, testing::ElementsAre(215, 220, 213));
    EXPECT_EQ(box.Contents().at(3).Quantity, _world.Resources.Snowflakes());
}

} // namespace
