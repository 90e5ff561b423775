#include "constructor/ship/CommonShip.h"
#include "database/ShipBuildQuery.h"
#include "support/ExpectedErrors.h"
#include "world/player/Regulations.h"
#include "world/TestWorld.h"

#include <gmock/gmock.h>

using namespace Player;
using Constructor::ComponentInfo;
using enum GameDatabase::SizeClass;
using Session::Model::ShipInfo;
using testing::ElementsAre;
using testing::Pair;

namespace {

TEST(PlayerFleet, EveryShipThatAPlayerCanOwnComesBackFromASaveUnchanged) {
    TestWorld world;
    const auto explorer = world.AddShip(Frigate);
    explorer->SetName("Wanderer");
    explorer->SetExperience(777);
    world.Fleet.SetExplorationShip(explorer);
    world.Fleet.ActiveShipGroup.Set(2, world.AddShip(Destroyer));
    for (const auto* build : GameDatabase::ShipBuildQuery::PlayerShips(world.Database).All()) world.AddShip(*build);
    const ComponentInfo part(*world.Database.All<GameDatabase::Component>()[3]);
    const auto* satellite = world.Database.All<GameDatabase::Satellite>()[0];
    world.Inventory.Components.Add(part, 7);
    world.Inventory.Satellites.Add(satellite, 2);

    std::vector<ShipInfo> before, after;
    for (const auto& ship : world.Fleet.Ships) before.push_back(ShipInfo::From(*ship));
    const auto saved = world.Save();
    world.NewGame();
    EXPECT_EQ(world.Fleet.Ships.Count() + world.Inventory.Components.Count(), 0);
    world.Load(saved);
    for (const auto& ship : world.Fleet.Ships) after.push_back(ShipInfo::From(*ship));

    EXPECT_TRUE(before == after);
    EXPECT_EQ(world.Fleet.ExplorationShip(), world.Fleet.Ships[0]);
    EXPECT_THAT(std::vector(world.Fleet.ActiveShipGroup.begin(), world.Fleet.ActiveShipGroup.end()),
                ElementsAre(nullptr, nullptr, world.Fleet.Ships[1]));
    EXPECT_THAT(world.Inventory.Components, ElementsAre(Pair(part, 7)));
    EXPECT_THAT(world.Inventory.Satellites, ElementsAre(Pair(satellite, 2)));
    EXPECT_TRUE(world.Session->Statistics.UnlockedShips.Contains(explorer->Id().Value));
    EXPECT_FALSE(world.Fleet.DataChanged());

    world.Fleet.Ships[1]->SetExperience(5);
    world.Fleet.Ships.RemoveAt(0);
    EXPECT_EQ(world.Fleet.ExplorationShip(), nullptr);
    world.SaveAndLoad();
    EXPECT_EQ(world.Fleet.ActiveShipGroup[2]->Experience(), 5);
}

TEST(PlayerFleet, ASaveThatNoLongerFitsLoadsWhatItCan) {
    TestWorld world;
    const auto good = ShipInfo::From(*world.AddShip(Frigate));
    auto bent = good;
    bent.Components[0].X = 500;
    const auto lost = bent.Components[0].ToIntegratedComponent(world.Database)->Info;

    auto& fleet = world.Session->Fleet;
    for (const auto& ship : {good, ShipInfo{.Id = 987654}, bent}) fleet.Ships().Add(ship);
    for (const auto [slot, ship] : {std::array{0, 1}, {1, 2}, {2, 3}, {-1, 0}, {INT32_MAX, 0}})
        fleet.Hangar().Add({slot, ship});
    fleet.SetExplorationShipId(44);
    world.Session->Inventory.Components.Add({.Id = 987654}, 1);
    world.Session->Inventory.Satellites.Add(987654, 1);

    const ExpectedErrors errors{"Unknown ship: 987654", "has no ship",       "has no slot",
                                "Invalid component",    "Unknown component", "Unknown module in inventory",
                                "Unknown satellite"};
    world.Load(world.Session.Serialize());
    ASSERT_EQ(world.Fleet.Ships.Count(), 2);
    EXPECT_THAT(world.Fleet.GetAllHangarShips(), ElementsAre(world.Fleet.Ships[1]));
    EXPECT_EQ(world.Fleet.ExplorationShip(), nullptr);
    EXPECT_EQ(world.Fleet.Ships[1]->Components.Count() + 1, world.Fleet.Ships[0]->Components.Count());
    EXPECT_THAT(world.Inventory.Components, ElementsAre(Pair(lost, 1)));

    world.SaveAndLoad(); // The repair is saved as a whole, so the part doesn't come back twice.
    EXPECT_THAT(world.Inventory.Components, ElementsAre(Pair(lost, 1)));
}

TEST(PlayerFleet, PartsOfAHullThatIsGoneComeBackOnce) {
    TestWorld world;
    const auto* satellite = world.Database.All<GameDatabase::Satellite>()[0];
    const ComponentInfo part(*world.Database.All<GameDatabase::Component>()[3]);
    const auto free = Session::Model::ShipComponentInfo::From({.Info = part});
    auto locked = free;
    locked.Locked = true;

    auto survivor = ShipInfo::From(*world.AddShip(Frigate));
    survivor.Satellite2 = {987654, {free, locked}};
    world.Session->Fleet.Ships().Add(survivor);
    world.Session->Fleet.Ships().Add(
        {.Id = 987654, .Components = {free, locked}, .Satellite1 = {satellite->Id.Value, {free}}});
    const ExpectedErrors errors{"Unknown ship: 987654", "Unknown satellite"};
    world.Load(world.Session.Serialize());
    world.Fleet.SetDataChanged(true);
    world.SaveAndLoad();
    EXPECT_EQ(world.Fleet.Ships.Count(), 1);
    EXPECT_THAT(world.Inventory.Components, ElementsAre(Pair(part, 4)));
    EXPECT_THAT(world.Inventory.Satellites, ElementsAre(Pair(satellite, 1)));
}

TEST(PlayerFleet, WhatNamesNothingLeavesTheSavedGameWithTheNextChange) {
    TestWorld world;
    auto& session = world.Session;
    for (const int id : {-1, 0, 987654}) {
        session->Fleet.Ships().Add({.Id = id});
        session->Inventory.Satellites.Add(id, 1);
        session->Inventory.Components.Add({.Id = static_cast<std::uint32_t>(id)}, 1);
    }
    const ExpectedErrors errors{"Unknown"};
    world.Load(session.Serialize());
    world.Fleet.SetDataChanged(true);
    world.Inventory.Satellites.SetDirty(true);
    world.Inventory.Components.SetDirty(true);
    world.SaveAndLoad();
    EXPECT_EQ(session->Fleet.Ships().Count(), 1);
    EXPECT_THAT(session->Inventory.Satellites.Keys(), ElementsAre(987654));
    EXPECT_EQ(session->Inventory.Components.Count(), 1);
}

TEST(PlayerFleet, AnUnsuitableModificationIsExchangedForOneOfTheSameQuality) {
    TestWorld world;
    const auto ship = world.AddShip(Frigate);
    const int partCount = ship->Components.Count();
    auto& installed = ship->Components[0]->Info;
    const auto& component = installed.Data();
    const auto* foreign =
        *std::ranges::find_if(world.Database.All<GameDatabase::ComponentMod>(), [&](const auto* modification) {
            return component.PossibleModifications.IndexOf(modification) < 0;
        });
    installed = {&component, foreign, GameDatabase::ModificationQuality::P2};
    world.Inventory.Components.Add(installed, 3);

    const ExpectedErrors errors{"Invalid modification"};
    world.SaveAndLoad();
    ASSERT_EQ(world.Fleet.Ships[0]->Components.Count(), partCount);
    const auto& [repaired, count] = *world.Inventory.Components.begin();
    EXPECT_EQ(count, 3);
    for (const auto& part : {repaired, world.Fleet.Ships[0]->Components[0]->Info}) {
        EXPECT_EQ(&part.Data(), &component);
        EXPECT_TRUE(part.HasModification() && part.IsValidModification());
        EXPECT_EQ(part.ModificationQuality(), GameDatabase::ModificationQuality::P2);
    }
}

TEST(ShipSquad, ShipsMoveToTheSmallestSlotsThatTheyFit) {
    TestWorld world;
    const auto frigate = world.AddShip(Frigate), cruiser = world.AddShip(Cruiser);
    ShipSquad squad;
    for (const auto& ship : {frigate, cruiser, frigate}) squad.Add(ship);
    EXPECT_EQ(squad.Count(), 2);
    EXPECT_THROW(squad.Set(-1, frigate), std::out_of_range);

    const std::vector order{Battleship, Titan, Destroyer, Destroyer};
    EXPECT_TRUE(squad.IsOrderValid(order));
    squad.Rearrange(order);
    EXPECT_THAT(std::vector(squad.begin(), squad.end()), ElementsAre(cruiser, nullptr, frigate));

    EXPECT_FALSE(squad.IsOrderValid(std::vector{Destroyer}));
    squad.Rearrange(std::vector{Destroyer});
    EXPECT_THAT(squad.Ships(), ElementsAre(frigate));
}

TEST(ShipSquad, ForgottenSkillsTakeTheirBerthsAlong) {
    TestWorld world;
    auto& squad = world.Fleet.ActiveShipGroup;
    for (const auto size : {Frigate, Frigate, Frigate, Destroyer}) squad.Add(world.AddShip(size));
    EXPECT_FALSE(squad.FitsIntoHangar(world.Skills));
    world.Learn(SkillType::HangarSlot1);
    EXPECT_TRUE(squad.FitsIntoHangar(world.Skills));

    const float power = world.Fleet.Power();
    world.Skills.Reset();
    EXPECT_EQ(squad.Ships().size(), 3u);
    EXPECT_EQ(squad[3], nullptr); // The third frigate has taken the destroyer's berth.
    EXPECT_LT(world.Fleet.Power(), power);
}

TEST(Companions, NeedAShipOfTwiceTheirSize) {
    GameDatabase::Satellite satellite;
    GameDatabase::Ship ship;
    satellite.ModelScale = 1.5f;
    ship.ModelScale = 3;
    EXPECT_TRUE(Regulations::Companions::IsSuitable(satellite, ship));
    ship.ModelScale = 2.99f;
    EXPECT_FALSE(Regulations::Companions::IsSuitable(satellite, ship));
}

} // namespace
