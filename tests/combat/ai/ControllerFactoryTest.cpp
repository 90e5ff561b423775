/*
 * Checks which pilot ControllerFactory hands out for a ship: its own behavior tree, the tree of
 * its role, or a classic pilot. A small text database supplies the trees and the settings that tie
 * them to roles, and the battlefield is built on it, so the factory reads these instead of the
 * game's content. A test runs a maker on the hull, and then tells the controller by its type or by
 * the name that its tree has logged.
 */
#include "combat/ai/ControllerFactory.h"
#include "combat/ai/classic/Computer.h"
#include "combat/ai/classic/Drone.h"
#include "combat/ai/tree/BehaviorTreeController.h"
#include "combat/ai/tree/TreeText.h"
#include "combat/Battlefield.h"
#include "support/RecordingLog.h"
#include "support/TextDatabase.h"

#include <gtest/gtest.h>

using namespace Combat;
using namespace TreeText;
using Constructor::DroneBehaviour;

namespace {

// The settings name a tree for each role. Each tree logs its name when it runs.
struct ControllerFactoryTest : testing::Test {
    static std::vector<std::string> Records() {
        const auto announce = [](const char* name) { return Leaf(Kind::DebugLog, {{"Text", name}}); };
        // This group lacks the three children that its kind requires, so tree 2 can be looked up
        // but not built.
        std::vector records{TreeRecord(1, announce("own")), TreeRecord(2, Group(Kind::IfThenElse, {}))};
        Json settings{{"ItemType", GameDatabase::ItemType::CombatSettings}};
        for (const char* role :
             {"EnemyAI", "AutopilotAI", "CloneAI", "DefensiveDroneAI", "OffensiveDroneAI", "StarbaseAI"}) {
            // Ids 1 and 2 are taken, so EnemyAI gets 3 and StarbaseAI gets 8.
            const int id = static_cast<int>(records.size()) + 1;
            records.push_back(TreeRecord(id, announce(role)));
            settings[role] = id;
        }
        records.push_back(settings.dump());
        return records;
    }

    template <class Pilot> bool Makes(const ControllerMaker& maker) { return dynamic_cast<Pilot*>(maker(*Hull).get()); }

    TextDatabase Database{Records()};
    Battlefield Field{{.Seed = 1}, Database};
    ControllerFactory& Factory = Field.Context.Get<ControllerFactory>();
    std::shared_ptr<Ship> Hull = Field.AddHull(UnitSide::Enemy, {1, 0});
    const GameDatabase::BehaviorTreeModel* Own = Database.Find<GameDatabase::BehaviorTreeModel>(1);
    RecordingLog Log;
};

TEST_F(ControllerFactoryTest, AShipsOwnTreeComesBeforeThatOfItsRole) {
    const std::pair<ControllerMaker, std::string> cases[] = {
        {Factory.CreateDefaultAiController(0, nullptr), "EnemyAI"},
        {Factory.CreateDefaultAiController(0, Own), "own"},
        {Factory.CreateCloneController(nullptr), "CloneAI"},
        {Factory.CreateCloneController(Own), "own"},
        {Factory.CreateStarbaseController(nullptr, true), "StarbaseAI"},
        {Factory.CreateStarbaseController(Own, true), "own"},
        {Factory.CreateDroneController(DroneBehaviour::Defensive, 10, false, nullptr), "DefensiveDroneAI"},
        {Factory.CreateDroneController(DroneBehaviour::Aggressive, 10, false, nullptr), "OffensiveDroneAI"},
        {Factory.CreateDroneController(DroneBehaviour::Aggressive, 10, true, Own), "own"},
        {Factory.CreateAutopilotController(), "AutopilotAI"},
    };
    for (const auto& [maker, tree] : cases) {
        maker(*Hull)->Update(0.02f, {});
        // Take also empties the log, or the second case would still find the name from the first.
        EXPECT_EQ(Log.Take(), tree + "\n");
    }
    // At level -1 the ship gets an empty controller even though it has a tree of its own.
    EXPECT_TRUE(Makes<EmptyController>(Factory.CreateDefaultAiController(-1, Own)));
    // The flag that is true here keeps the role's tree out, while in the table above it leaves the
    // ship's own tree in force.
    EXPECT_TRUE(Makes<Classic::Drone>(Factory.CreateDroneController(DroneBehaviour::Defensive, 10, true, nullptr)));
}

TEST_F(ControllerFactoryTest, AShipWhoseTreeIsBrokenGetsTheClassicPilot) {
    const auto* broken = Database.Find<GameDatabase::BehaviorTreeModel>(2);
    // The ship doesn't fall back on the EnemyAI tree, although the settings name one.
    EXPECT_TRUE(Makes<Classic::Computer>(Factory.CreateDefaultAiController(50, broken)));
    EXPECT_EQ(Log.Take(), "Behavior tree 2: IfThenElse node requires 3 child nodes\n");
}

} // namespace
