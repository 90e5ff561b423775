#include "world/game/battle/TestBattle.h"

#include <gtest/gtest.h>

using namespace Game;
using enum ShipStatus;

namespace {

TEST(CombatManager, ShipsComeInTheirOrderThreeSecondsAfterEachLossUntilASideHasNone) {
    TestBattle battle;
    const int& counts = battle.World.Count<Services::EventType::EnemyShipCountChanged>();
    battle.Begin(2, 2);
    battle.Run(0.1f);
    EXPECT_EQ(battle.Own(0).Status(), Active);
    EXPECT_EQ(battle.Enemy(0).Status(), Active);

    for (auto* fleet : {&battle.Model->EnemyFleet, &battle.Model->PlayerFleet}) {
        battle.Damage(fleet->Ships()[0], 1);
        battle.Run(2.8f);
        EXPECT_EQ(fleet->Ships()[1].Status(), Ready);
        battle.Run(0.3f);
        EXPECT_EQ(fleet->Ships()[1].Status(), Active);
    }
    EXPECT_EQ(counts, 2);
    EXPECT_EQ(battle.Selections, 0);

    battle.Damage(battle.Enemy(1), 1);
    battle.Run(10);
    EXPECT_EQ(battle.Exits, 1);
    EXPECT_TRUE(battle.Model->IsVictory());
}

TEST(CombatManager, ABattleWithAnEmptyFleetEndsAtOnce) {
    for (const auto& [own, enemies] : {std::pair{0, 0}, {1, 0}, {0, 1}}) {
        TestBattle battle(R"("ShipSelection": 0)");
        battle.Begin(own, enemies);
        battle.Run(0.1f);
        EXPECT_EQ(battle.Exits, 1);
        EXPECT_TRUE(battle.Model->IsCompleted());
        EXPECT_EQ(battle.Model->IsVictory(), own > 0);
    }
}

TEST(CombatManager, SeveralEnemiesMayBeginAndNoMoreThanTheRulesAllowAreCalled) {
    TestBattle battle(R"("InitialEnemyShips": "3", "MaxEnemyShips": "4")");
    battle.Begin(1, 6);
    EXPECT_EQ(battle.Enemy(0).Status(), Ready);
    EXPECT_EQ(battle.Enemy(2).Status(), Active);
    battle.Run(0.1f);
    EXPECT_EQ(battle.Model->EnemyFleet.Count(Active), 3);

    battle.Manager().CallNextEnemy();
    battle.Manager().CallNextEnemy();
    EXPECT_EQ(battle.Model->EnemyFleet.Count(Active), 4);
    EXPECT_FALSE(battle.Manager().CanCallNextEnemy());
}

TEST(CombatManager, TheLastShipMayBeChosenAtAnyMoment) {
    TestBattle battle(R"("ShipSelection": 0)");
    battle.Begin(1, 1);
    while (battle.Selections == 0) battle.Run(0.02f);
    battle.Run(2.98f);
    battle.Manager().CreateShip(battle.Own(0));
    battle.Run(1);
    EXPECT_EQ(battle.Exits, 0);
    EXPECT_EQ(battle.Selections, 1);
}

TEST(CombatManager, UnderTheRuleOfOneShipItsLossEndsTheBattle) {
    TestBattle battle(R"("ShipSelection": 1)");
    battle.Begin(3, 1);
    battle.Run(0.1f);
    battle.Manager().CreateShip(battle.Own(1));
    battle.Run(0.1f);
    EXPECT_FALSE(battle.Manager().CanChangeShip());
    battle.Damage(battle.Own(1), 1);
    battle.Run(3.1f);
    EXPECT_EQ(battle.Exits, 1);
    EXPECT_FALSE(battle.Model->IsVictory());
}

TEST(CombatManager, AShipThatWithdrawsComesBackWithItsDamage) {
    TestBattle battle(R"("ShipSelection": 0)");
    battle.World.Learn(Player::SkillType::MainRescueUnit);
    battle.Begin(2, 1);
    battle.Run(0.1f);
    battle.Manager().CreateShip(battle.Own(0));
    battle.Damage(battle.Own(0), 0.3f);
    ASSERT_TRUE(battle.Manager().CanChangeShip());

    battle.Manager().ChangeShip();
    battle.Manager().ChangeShip();
    EXPECT_EQ(battle.Own(0).ShipUnit()->Effects().size(), 1u);
    battle.Run(6.9f);
    EXPECT_EQ(battle.Own(0).Status(), Active);
    battle.Run(3.3f);
    EXPECT_EQ(battle.Own(0).Status(), Ready);
    EXPECT_EQ(battle.Selections, 2);

    battle.Manager().CreateShip(battle.Own(0));
    EXPECT_EQ(battle.Own(0).Status(), Active);
    EXPECT_NEAR(battle.Own(0).Condition(), 0.7f, 0.001f);
}

TEST(CombatManager, NothingHappensAfterASurrender) {
    TestBattle battle(R"("ShipSelection": 0, "TimeLimit": "2")");
    battle.Begin(2, 3);
    battle.Run(0.1f);
    battle.Manager().Surrender();
    battle.Manager().Surrender();
    battle.Manager().KillAllEnemies();
    battle.Manager().CallNextEnemy();
    battle.Run(7);
    EXPECT_EQ(battle.Exits, 1);
    EXPECT_EQ(battle.Selections, 1);
    EXPECT_EQ(battle.Model->EnemyFleet.Count(Ready), 2);
    EXPECT_FALSE(battle.Model->PlayerFleet.IsAnyShipAlive());
}

} // namespace
