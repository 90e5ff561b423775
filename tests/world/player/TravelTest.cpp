#include "world/encounters/QuestEvent.h"
#include "world/encounters/StarMapManager.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/MotherShip.h"
#include "world/TestWorld.h"

#include <gtest/gtest.h>

using namespace Player;
using Session::Occupant;

namespace {

TEST(MotherShip, FliesFartherWithFuelAndEnginesAndCreepsWithout) {
    TestWorld world;
    auto& ship = world.Get<MotherShip>();
    constexpr int TwoStepsAway = 11;
    world.Learn(SkillType::MainEnginePower, 11);
    EXPECT_FLOAT_EQ(ship.FlightSpeed(), 0.1f);
    EXPECT_FALSE(ship.IsStarReachable(TwoStepsAway));
    EXPECT_EQ(ship.CalculateRequiredFuel(0, 0), 1);

    world.Resources.SetFuel(1);
    EXPECT_TRUE(ship.IsStarReachable(TwoStepsAway));
    EXPECT_FLOAT_EQ(ship.CalculateFlightTime(0, 131),
                    world.Get<Galaxy::StarMap>().Distance(0, 131) / world.Skills.MainEnginePower());

    ship.SetPosition(131);
    EXPECT_TRUE(ship.IsStarReachable(131));
    EXPECT_FALSE(ship.IsStarReachable(Session::StarLayout::GetAdjacentStars(131, 1)[3])); // Its guardians bar the way.

    const auto& changes = world.Count<Services::EventType::ViewModeChanged>();
    ship.SetViewMode(ViewMode::GalaxyMap);
    ship.SetViewMode(ViewMode::GalaxyMap);
    EXPECT_EQ(changes, 1);
}

TEST(StarMapManager, AnArrivalCountsOnceTheStarIsSafe) {
    TestWorld world;
    std::string events;
    const auto subscription = world.Get<Quests::QuestEventSignal>().Subscribe([&](const Quests::QuestEvent& event) {
        events += (event.Type == Quests::QuestEventType::ArrivedAtStarSystem ? "arrived " : "secured ") +
                  std::to_string(event.StarId) + ";";
    });
    auto& ship = world.Get<MotherShip>();
    world.Learn(SkillType::SpaceScanner, 2);

    ship.SetPosition(500);
    EXPECT_EQ(events, "");
    world.Session->StarMap.SetEnemy(500, Occupant::Passive);
    for (const int distance : {1, 2, 3})
        for (const int id : Session::StarLayout::GetAdjacentStars(500, distance))
            EXPECT_EQ(world.Session->StarMap.IsVisited(id), distance <= 2);
    ship.SetPosition(0);
    EXPECT_EQ(std::exchange(events, ""), "arrived 500;secured 500;arrived 0;");

    world.NewGame();
    EXPECT_EQ(events, "arrived 0;secured 0;");
}

TEST(StarMapManager, AFactionIsKnownFromTheFirstVictoryOverIt) {
    TestWorld world;
    const auto& manager = world.Get<StarMapManager>();
    auto& regions = world.Get<Galaxy::RegionMap>();
    int id = 2;
    while (regions[id].Size() == 0) ++id;
    const auto& faction = regions[id].Faction();
    EXPECT_TRUE(manager.IsFactionDiscovered(GameDatabase::Faction::Empty()));
    EXPECT_FALSE(manager.IsFactionDiscovered(faction));

    regions[id].OnFleetDefeated();
    EXPECT_TRUE(manager.IsFactionDiscovered(faction));
    const auto saved = world.Save();
    world.NewGame();
    EXPECT_FALSE(manager.IsFactionDiscovered(faction));
    world.Load(saved);
    EXPECT_TRUE(manager.IsFactionDiscovered(faction));
}

} // namespace
