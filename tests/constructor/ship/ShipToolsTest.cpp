/*
 * Checks the helpers around ships: experience levels, threat, the making of enemies, copies,
 * flight and arena rules, the editor and signed numbers. Most ship tests take a build from the
 * built-in content, make a ship of it and ask the helpers about it. The editor test loads a
 * database of its own, because an edited ship writes back to its build record.
 */
#include "constructor/ship/ShipTools.h"
#include "constructor/ship/ShipValidator.h"
#include "constructor/SignedNumbers.h"
#include "constructor/Threat.h"
#include "support/BuiltInContent.h"
#include "support/ProjectFolder.h"
#include "support/RecordingLog.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace Constructor;

namespace {

using GameDatabase::DifficultyClass;

const GameDatabase::ShipBuild& FindBuild(GameDatabase::ShipType type, DifficultyClass difficulty) {
    for (const auto* build : Content().All<GameDatabase::ShipBuild>())
        if (build->Ship->ShipType == type && build->DifficultyClass == difficulty) return *build;
    throw std::logic_error("The content has no such ship");
}

TEST(Experience, ReachesALevelAtItsCube) {
    // Level n begins at 100 * n^3 points: 2700 is 100 * 27 and starts level 3, and 6399 is one
    // short of level 4. Negative points count as level 0.
    const std::pair<std::int64_t, int> levels[] = {{-5, 0},   {0, 0},    {100, 1},         {2699, 2},
                                                   {2700, 3}, {6399, 3}, {100000000, 100}, {INT64_MAX, 451817}};
    for (const auto& [points, level] : levels) EXPECT_EQ(Experience(points).Level(), level) << points;
    EXPECT_EQ(Experience(900).ExpFromLastLevel(), 100);
    // The cost is the whole step from one level to the next, 2700 - 800, and not the 1800 points
    // still missing.
    EXPECT_EQ(Experience(900).NextLevelCost(), 1900);
    // The start of the next level, 100 * 451818^3, no longer fits into 64 bits, so the cost must
    // not be found by subtracting two such totals.
    EXPECT_EQ(Experience(INT64_MAX).NextLevelCost(), 61241715991900); // as a damaged save may hold it
}

TEST(Threat, ComparesPowers) {
    using enum Threat::Level;
    // The first power is that of the side asking: five times the enemy's strength makes the fight
    // very easy.
    EXPECT_EQ(Threat::GetLevel(5, 1), VeryEasy);
    EXPECT_EQ(Threat::GetLevel(1, 1), Average);
    // Two powers of zero give no ratio to judge by, and the answer is the hardest level.
    EXPECT_EQ(Threat::GetLevel(0, 0), VeryHard);
}

TEST(ShipTools, MakeTheSameEnemiesFromTheSameSeed) {
    const auto& raider = FindBuild(GameDatabase::ShipType::Common, DifficultyClass::Class1);
    const auto& station = FindBuild(GameDatabase::ShipType::Starbase, DifficultyClass::Default);
    // The null entry is logged and left out, so six entries give five enemies and the station
    // moves up to index 1. The message appears twice because the list is used for two calls.
    const std::vector<const GameDatabase::ShipBuild*> builds = {&raider, nullptr, &station, &raider, &raider, &raider};
    RecordingLog log;
    // Two generators with one seed: each call gets its own, and equal draws must lead to equal
    // ships.
    Common::Random first(3), second(3);
    const auto enemies = CreateEnemies(builds, 100, first, Content());
    const auto same = CreateEnemies(builds, 100, second, Content());
    EXPECT_EQ(log.Lines(), "Invalid build:  \nInvalid build:  \n");
    ASSERT_EQ(enemies.size(), 5u);

    int satellites = 0;
    for (std::size_t i = 0; i < enemies.size(); ++i) {
        EXPECT_EQ(enemies[i]->Experience(), same[i]->Experience());
        EXPECT_EQ(Threat::GetShipPower(*enemies[i]), Threat::GetShipPower(*same[i]));
        satellites += (enemies[i]->FirstSatellite() != nullptr) + (enemies[i]->SecondSatellite() != nullptr);
    }
    EXPECT_GT(satellites, 0);
    // The station gets no satellites, and the size check agrees that this one would not suit it.
    EXPECT_FALSE(enemies[1]->FirstSatellite());
    EXPECT_FALSE(IsSuitableSatelliteSize(*enemies[1], *Content().All<GameDatabase::Satellite>()[0]));
    EXPECT_FALSE(IsAvailableForPlayer(*enemies[0]));
}

TEST(ShipTools, CopiesShareTheirComponents) {
    CommonShip ship(FindBuild(GameDatabase::ShipType::Common, DifficultyClass::Default), Content());
    // The copy has its own list but points to the same components. Unlocking the original
    // therefore shows in the copy, while clearing the copy leaves the original's list alone.
    const auto copy = CreateCopy(ship);
    Unlock(ship);
    EXPECT_FALSE(copy->Components[0]->Locked);
    copy->Components.Clear();
    EXPECT_GT(ship.Components.Count(), 0);
    EXPECT_FALSE(IsShipViable(*copy, Content().Settings<GameDatabase::ShipSettings>())); // nothing to fight with
    EXPECT_TRUE(IsAllowedOnArena(ship, Content().Settings<GameDatabase::ShipSettings>()));
}

TEST(ShipTools, AShipFliesWithAnEngineOrATeleporter) {
    const auto& settings = Content().Settings<GameDatabase::ShipSettings>();
    CommonShip ship(FindBuild(GameDatabase::ShipType::Common, DifficultyClass::Default), Content());
    EXPECT_TRUE(CanFly(ship, settings));
    // The ship loses its engines with the rest of its parts, so the teleporter added below is all
    // it has to fly with.
    ship.Components.Clear();
    EXPECT_FALSE(CanFly(ship, settings));
    const auto* teleporter = *std::ranges::find_if(Content().All<GameDatabase::Component>(), [](const auto* part) {
        return part->Device && part->Device->Stats.DeviceClass == GameDatabase::DeviceClass::Teleporter;
    });
    ship.Components.Add(std::make_shared<IntegratedComponent>(IntegratedComponent{ComponentInfo(*teleporter)}));
    EXPECT_TRUE(CanFly(ship, settings));
}

TEST(ShipTools, EditedShipsChangeTheirBuild) {
    // The removal below changes a record of the database, which must not be the content the other
    // tests read.
    GameDatabase::Database database(std::make_unique<GameDatabase::BuiltInSource>(ProjectFolder() + "/assets/Database"),
                                    "");
    database.LoadDefault();
    const auto& build = *database.All<GameDatabase::ShipBuild>()[0];
    const auto count = build.Components.size();
    const auto ship = CommonShip::CreateForEditor(build, database);
    ship->SetName("Kestrel");
    // In the editor a ship goes by the id of its build, and setting a name has no effect.
    EXPECT_EQ(ship->Name(), build.Id.ToString());
    EXPECT_FALSE(ship->Components[0]->Locked);
    ship->Components.RemoveAt(0);
    // The reference still leads to the record in the database, so the shorter list shows that the
    // removal reached it.
    EXPECT_EQ(build.Components.size(), count - 1);
}

TEST(SignedNumbers, AlwaysHaveASign) {
    EXPECT_EQ(SignedPercent(0.3f), "+30%");
    EXPECT_EQ(SignedPercent(-0.25f), "-25%");
    // The number is rounded before its sign is chosen, so a tiny loss reads as +0% and not as -0%.
    EXPECT_EQ(SignedPercent(-0.001f), "+0%");
    EXPECT_EQ(SignedFloat(50), "+50");
    // Large numbers are written out without an exponent. Fractions keep two digits, and whole
    // numbers have no trailing zeros.
    EXPECT_EQ(SignedFloat(100000), "+100000");
    EXPECT_EQ(SignedFloat(-1.234f), "-1.23");
}

} // namespace
