#include "world/exploration/ExplorationData.h"

#include "constructor/ship/CommonShip.h"
#include "constructor/stats/ShipSpecification.h"
#include "database/records/All.h"
#include "support/TextDatabase.h"
#include "world/player/loot/LootGenerator.h"
#include "world/TestWorld.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <set>
#include <string>

using namespace Galaxy;
using GameDatabase::Faction;
using GameDatabase::ShipType;

namespace {

struct ExplorationDataTest : testing::Test {
    TestWorld World;

    Planet MakePlanet(PlanetType type, int level, int seed = 42) {
        auto planet = World.Get<Planet::Factory>().Create(7, 0);
        planet.Type = type;
        planet.Level = level;
        planet.Seed = seed;
        planet.Faction = &Faction::Empty();
        planet.TotalObjectives = 16;
        return planet;
    }
    ExplorationData Explore(const Planet& planet) {
        return {planet, World.Database, World.Get<Player::LootGenerator>()};
    }
};

int CountOf(const Constructor::SharedComponents& components, int id) {
    return static_cast<int>(
        std::ranges::count(components, id, [](const auto& component) { return component->Info.Data().Id.Value; }));
}

// Saved games hold only the indices of objectives. The seed 42 draws 66, 14, 12, 52, 16, 26, 72, 51, 17, 76, 23, 25,
// 50, 32, 38 and 26.
TEST_F(ExplorationDataTest, TheSameSeedHoldsTheSameObjectivesForEver) {
    const struct {
        PlanetType Type;
        int Level;
        std::string_view Objectives;
    } cases[] = {
        {PlanetType::Gas, 5, "MSSCSSMCSMSSCRRS"},      {PlanetType::Barren, 5, "CSSWSSMWSMSSWRRS"},
        {PlanetType::Terran, 10, "WSSMSSWMSCSSMSSS"},  {PlanetType::Terran, 11, "OWSSMSSWMSCSSMSS"},
        {PlanetType::Infected, 5, "HWSSMSSWMSCSSMSS"},
    };
    for (const auto& [type, level, expected] : cases) {
        const auto data = Explore(MakePlanet(type, level));
        std::string letters; // container, wreck, outpost, stone, minerals, rare minerals, hive
        for (const auto& objective : data.Objectives()) letters += "CWOSMRH"[static_cast<int>(objective.Type)];
        EXPECT_EQ(letters, expected);
    }
    EXPECT_THROW(Explore(MakePlanet(PlanetType::Asteroids, 5)), std::invalid_argument);
}

TEST_F(ExplorationDataTest, WhatWasCompletedIsSaved) {
    const auto planet = MakePlanet(PlanetType::Barren, 5);
    Explore(planet).Complete(5);

    World.SaveAndLoad();
    const auto second = Explore(planet);
    for (const auto& objective : second.Objectives()) EXPECT_EQ(second.IsCompleted(objective), objective.Id == 5);
}

TEST_F(ExplorationDataTest, EnemiesGrowInNumberWithTheLevelAndBelongToThePlanet) {
    for (const auto& [level, count] : {std::pair(10, 10u), {60, 30u}, {300, 100u}})
        EXPECT_EQ(Explore(MakePlanet(PlanetType::Barren, level)).EnemyShips().size(), count);

    int satellites = 0;
    for (int seed = 0; seed < 10; ++seed) {
        for (const auto& builder : Explore(MakePlanet(PlanetType::Infected, 60, seed)).EnemyShips()) {
            const auto ship = builder.CreateShip();
            EXPECT_TRUE(ship->Model().IsBionic()) << ship->Name();
            satellites += ship->FirstSatellite() != nullptr;
        }
        for (const auto& builder : Explore(MakePlanet(PlanetType::Barren, 24, seed)).EnemyShips()) {
            const auto ship = builder.CreateShip();
            if (ship->Model().ShipType() == ShipType::Drone) continue;
            EXPECT_FALSE(ship->Model().OriginalShip().Faction->NoWanderingShips) << ship->Name();
            EXPECT_EQ(ship->ExtraThreatLevel(), GameDatabase::DifficultyClass::Default);
            EXPECT_EQ(ship->FirstSatellite(), nullptr);
        }
    }
    EXPECT_GT(satellites, 0);
}

TEST_F(ExplorationDataTest, EnemiesFarOutAreNoBetterThanTheBestFrigate) {
    const auto planet = MakePlanet(PlanetType::Barren, 130);
    const auto& loot = World.Get<Player::LootGenerator>();
    const auto best = [&](int frigateLevel) {
        int level = 0;
        for (const auto& builder : ExplorationData(planet, World.Database, loot, frigateLevel).EnemyShips())
            level = std::max(level, builder.CreateShip()->Experience().Level());
        return level;
    };
    EXPECT_EQ(best(0), 0);
    EXPECT_EQ(best(8), 8);
    EXPECT_GT(best(100), 40);
}

TEST_F(ExplorationDataTest, OutpostsAndTurretsAreArmedAtEveryLevelAndAlwaysTheSame) {
    for (const int level : {0, 11, 150}) {
        SCOPED_TRACE(level);
        const auto data = Explore(MakePlanet(PlanetType::Terran, level));
        Common::Random random(level);

        const auto outpost = data.GetOutpost(level).GetComponents(random);
        EXPECT_THAT(CountOf(outpost, 76), testing::AllOf(testing::Ge(8), testing::Le(10)));
        EXPECT_GE(CountOf(outpost, 52), 1);
        EXPECT_TRUE(std::ranges::any_of(outpost, [](const auto& part) { return part->Info.Data().DroneBay; }));

        const auto turret = data.GetTurret(level).GetComponents(random);
        EXPECT_NE(turret.back()->Info.Data().Weapon, nullptr);
        EXPECT_EQ(turret.back()->BarrelId, 0);

        const auto armor = [&](int seed) { return data.GetOutpost(seed).CreateSpecification().Stats.ArmorPoints(); };
        EXPECT_EQ(armor(3), armor(3));
        EXPECT_GT(std::set({armor(1), armor(2), armor(3), armor(4)}).size(), 1u);
    }
}

TEST_F(ExplorationDataTest, WhatADatabaseLacksIsReplacedOrLeftOut) {
    const auto planet = MakePlanet(PlanetType::Infected, 60);
    const auto& loot = World.Get<Player::LootGenerator>();
    Common::Random random(1);

    const TextDatabase nothing({});
    const ExplorationData empty(planet, nothing, loot);
    EXPECT_TRUE(empty.EnemyShips().empty());
    EXPECT_FALSE(empty.GetHiveGuardian(random));
    EXPECT_EQ(empty.GetShipWreck(1), nullptr);
    EXPECT_TRUE(empty.GetOutpost(1).GetComponents(random).empty());
    EXPECT_TRUE(empty.GetTurret(1).GetComponents(random).empty());
    EXPECT_THROW(empty.GetHive(1).CreateSpecification(), std::runtime_error);

    const TextDatabase oneFrigate(
        {R"({"ItemType": 6, "Id": 1, "Layout": "1"})", R"({"ItemType": 8, "Id": 1, "ShipId": 1})"});
    EXPECT_EQ(ExplorationData(planet, oneFrigate, loot).EnemyShips().size(), 30u);
}

} // namespace
