#include "world/battle/fleets/Fleets.h"

#include "constructor/Distance.h"
#include "constructor/ship/CommonShip.h"
#include "database/records/Builds.h"
#include "database/records/Factions.h"
#include "database/ShipBuildQuery.h"
#include "support/TextDatabase.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/TestWorld.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace Galaxy;
using GameDatabase::DifficultyClass;
using GameDatabase::Faction;
using GameDatabase::ShipBuildQuery;
using GameDatabase::ShipType;

namespace {

std::vector<std::pair<int, int>> HullsAndLevels(const Fleet& fleet) {
    std::vector<std::pair<int, int>> ships;
    for (const auto& ship : fleet.Ships) ships.emplace_back(ship->Id().Value, ship->Experience().Level());
    return ships;
}

auto Count(const Fleet& fleet, ShipType type) {
    return std::ranges::count_if(fleet.Ships, [=](const auto& ship) { return ship->Model().ShipType() == type; });
}

TEST(Fleets, TheSizeIsDrawnFirstThenTheFleetsSeedAndOnlyThenItsShips) {
    constexpr int distance = 60;
    Common::Random random(7);
    const int size = Constructor::Distance::FleetSize(distance, random);
    const int seed = random.Next();
    const auto builds = ShipBuildQuery::EnemyShips(Content())
                            .Common()
                            .FilterByStarDistance(distance, ShipBuildQuery::FilterMode::All)
                            .SelectRandom(size, random)
                            .Shuffle(random);

    const auto fleet = Fleets::Common(distance, 7, Content());
    EXPECT_EQ(std::ssize(fleet.Ships), size);
    EXPECT_EQ(HullsAndLevels(fleet), HullsAndLevels(CommonFleet(Content(), builds.All(), distance, seed)));
    EXPECT_EQ(fleet.AiLevel, 120);
}

TEST(Fleets, TheContentHasShipsForEveryKindNearAndFar) {
    for (const int distance : {1, 10, 30, 50, 51, 120, 400}) {
        SCOPED_TRACE(distance);
        EXPECT_GT(Fleets::Common(distance, 1, Content()).Power(), 0);
        EXPECT_EQ(Fleets::Arena(distance, 1, Content()).Ships.size(), 1u);
        EXPECT_FALSE(Fleets::Xmas(distance, 1, Content()).Ships.empty());
        if (distance < 10) continue;
        EXPECT_FALSE(Fleets::Ruins(distance, 1, Content()).Ships.empty());
        for (const auto* faction : Content().FactionsWithEmpty()) {
            const auto boss = Fleets::Boss(distance, *faction, 1, Content());
            ASSERT_EQ(Count(boss, ShipType::Flagship), 1);
            EXPECT_EQ(boss.Ships.front()->Model().ShipType(), ShipType::Flagship);
            EXPECT_LE(boss.Ships.front()->ExtraThreatLevel(),
                      distance <= 50 ? DifficultyClass::Class1 : DifficultyClass::Class2);
        }
    }
    EXPECT_EQ(Fleets::Tutorial(Content()).Ships.size(), 3u);
}

TEST(Fleets, ADatabaseWithoutShipsGivesEmptyFleets) {
    const TextDatabase database({});
    EXPECT_TRUE(Fleets::Boss(60, Faction::Empty(), 1, database).Ships.empty());
    EXPECT_TRUE(Fleets::Ruins(60, 1, database).Ships.empty());
    EXPECT_TRUE(Fleets::Xmas(60, 1, database).Ships.empty());
    EXPECT_TRUE(Fleets::Survival(60, Faction::Empty(), 1, database).Ships.empty());
}

TEST(Fleets, ACapitalGrowsWithItsDefense) {
    TestWorld world;
    auto& regions = world.Get<RegionMap>();
    int id = 30;
    while (regions[id].IsUnoccupied()) ++id;
    auto& region = regions[id];
    region.SetFaction(*ShipBuildQuery::EnemyShips(Content()).Flagships().All().front()->Faction());
    for (const auto& [defense, flagships, escorts] : {std::array{199, 1, 7}, {200, 2, 8}}) {
        region.SetBaseDefensePower(defense);
        const auto fleet = Fleets::Capital(region, Content());
        EXPECT_EQ(fleet.Ships.at(0)->Model().ShipType(), ShipType::Starbase);
        EXPECT_EQ(Count(fleet, ShipType::Flagship), flagships);
        EXPECT_EQ(Count(fleet, ShipType::Common), escorts);
    }
    const auto defenders = Fleets::FactionDefenders(region, 1, Content());
    EXPECT_GT(Count(defenders, ShipType::Common), 0);
}

TEST(Fleets, FourteenGuardFleetsBringABaseFarOutWithinReach) {
    TestWorld world;
    auto& region = world.Get<RegionMap>().GetRegionAhead(5000, 100);
    ASSERT_GE(region.HomeStarLevel(), 100);
    EXPECT_GT(Fleets::Capital(region, Content()).Ships.size(), 30u);
    for (int fleets = 0; fleets < 14; ++fleets) region.OnFleetDefeated();
    EXPECT_LE(Fleets::Capital(region, Content()).Ships.size(), 12u);
}

TEST(Fleets, SurvivalWavesGrowInSizeAndLevel) {
    const auto ships = Fleets::Survival(30, Faction::Empty(), 1, Content()).Ships;
    ASSERT_EQ(ships.size(), 100u);
    for (std::size_t i = 1; i < ships.size(); ++i)
        EXPECT_GT(ships[i]->Model().Layout().CellCount() + 20, ships[i - 1]->Model().Layout().CellCount());
    EXPECT_GT(ships.back()->Experience().Level(), ships.front()->Experience().Level() + 40);
}

TEST(Fleets, WithAnEmptyHangarTheMotherShipFights) {
    TestWorld world;
    const auto ship = world.AddShip(GameDatabase::SizeClass::Frigate);
    const auto standIn = Fleets::Player(world.Fleet, world.Database).Ships;
    ASSERT_EQ(standIn.size(), 1u);
    EXPECT_NE(standIn[0], ship);

    world.Fleet.ActiveShipGroup.Add(ship);
    EXPECT_EQ(Fleets::Player(world.Fleet, world.Database).Ships, std::vector{ship});
}

} // namespace
