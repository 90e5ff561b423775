#include "constructor/ship/ShipTools.h"
#include "constructor/stats/ShipSpecification.h"
#include "services/text/Localization.h"
#include "world/battle/model/BattleSummary.h"
#include "world/battle/model/CombatReward.h"
#include "world/game/battle/TestBattle.h"
#include "world/player/items/ItemTypeFactory.h"
#include "world/player/loot/LootGenerator.h"
#include "world/player/MotherShip.h"

#include <gtest/gtest.h>

using namespace Game;
using Player::Product;

namespace {

Player::Reward RewardOf(TestBattle& battle) {
    auto& world = battle.World;
    return CombatReward(*battle.Model, world.Skills, world.Get<Player::LootGenerator>(),
                        world.Get<Player::MotherShip>().CurrentStar());
}

Product Credits(TestBattle& battle, int amount) {
    return Product::Create(battle.World.Get<Player::ItemTypeFactory>().CreateCurrencyItem(Common::Currency::Credits),
                           amount);
}

TEST(CombatModel, SkillsStrengthenThePlayersShipsAloneAndOnlyWhereTheRulesAllow) {
    for (const bool isDisabled : {false, true}) {
        TestBattle battle(isDisabled ? R"("DisableSkillBonuses": true)" : R"("DisableSkillBonuses": false)");
        battle.World.Learn(Player::SkillType::ShipAttack, 2);
        battle.Begin(1, 1);
        const auto damage = [](const ShipInfo& ship) {
            return ship.ShipSpecification().Stats.Bonuses.DamageMultiplier.Value();
        };
        ASSERT_GT(battle.World.Skills.AttackMultiplier(), 1);
        EXPECT_FLOAT_EQ(damage(battle.Own(0)) / damage(battle.Enemy(0)),
                        isDisabled ? 1 : battle.World.Skills.AttackMultiplier());
    }
}

TEST(CombatModel, EachShipLearnsFromWhatTheEnemyLostWhileItWasOnTheField) {
    TestBattle battle;
    battle.World.Learn(Player::SkillType::ShipExperience, 2);
    battle.Begin(3, 1);
    battle.Run(0.1f);
    battle.Damage(battle.Enemy(0), 0.6f);
    battle.Damage(battle.Own(0), 1);
    battle.Run(3.1f);
    battle.Damage(battle.Enemy(0), 1);

    const auto reward = RewardOf(battle);
    const auto& hull = *battle.Own(0).ShipData();
    const double whole = static_cast<double>(Constructor::TotalExpForShip(hull)) *
                         battle.World.Skills.ExperienceMultiplier() / (1 + hull.Model().Layout().CellCount() / 100.0);
    ASSERT_EQ(reward.Experience.size(), 2u);
    EXPECT_EQ(reward.Experience[1].Ship, battle.Own(1).ShipData());
    EXPECT_NEAR(static_cast<double>(reward.Experience[0].Gain()), 0.6 * whole, 0.01 * whole);
    EXPECT_NEAR(static_cast<double>(reward.Experience[1].Gain()), 0.4 * whole, 0.01 * whole);

    const auto total = reward.Experience[0].Gain() + reward.Experience[1].Gain();
    EXPECT_EQ(reward.PlayerExperience.Gain(), total / (battle.World.Skills.Experience().Level() + 25) + 50);
}

TEST(CombatModel, TheRulesSayWhatADefeatAndAVictoryEarn) {
    const struct {
        const char* Rules;
        bool IsWon, HasItems, HasExperience;
    } cases[] = {
        {R"("LootCondition": 0)", true, true, true},
        {R"("LootCondition": 0)", false, false, false},
        {R"("LootCondition": 1, "ExpCondition": 2)", false, true, false},
        {R"("LootCondition": 2, "ExpCondition": 1)", false, false, true},
        {R"("LootCondition": 2, "ExpCondition": 2)", true, false, false},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.Rules);
        TestBattle battle(std::string(R"("ShipSelection": 2, )") + expected.Rules);
        battle.Setup.SpecialRewards = {Credits(battle, 5)};
        battle.Begin(1, 2);
        battle.Run(0.1f);
        battle.Damage(battle.Enemy(0), 1);
        expected.IsWon ? battle.Manager().KillAllEnemies() : battle.Manager().Surrender();

        const auto reward = RewardOf(battle);
        EXPECT_EQ(!reward.Items.empty(), expected.HasItems);
        EXPECT_EQ(!reward.Experience.empty(), expected.HasExperience);
        EXPECT_EQ(reward.PlayerExperience.Gain() > 0, expected.HasExperience);
    }
}

TEST(CombatModel, ADefeatIsExplainedByWhatThePlayerCanDoMostAbout) {
    using Do = void (*)(TestBattle&);
    const struct {
        const char* Advice;
        Do Happens;
        int Enemies = 1;
        BattleEnding Ending = BattleEnding::Defeat;
    } cases[] = {
        {"", [](TestBattle& battle) { battle.Manager().KillAllEnemies(); }, 1, BattleEnding::Victory},
        {"$DrawHint", [](TestBattle&) {}, 1, BattleEnding::Draw},
        {"$DefeatByStronger", [](TestBattle& battle) { battle.Damage(battle.Own(0), 1); }, 5},
        {"$DefeatWithoutEnergy",
         [](TestBattle& battle) {
             battle.Own(0).ShipUnit()->Stats().Energy.Take(1e9f);
             battle.Damage(battle.Own(0), 1);
         }},
        {"$DefeatByShields",
         [](TestBattle& battle) {
             battle.Enemy(0).ShipUnit()->Stats().Shield = Combat::ResourcePool::HitPoints(100);
             battle.Damage(battle.Own(0), 1);
         }},
        {"$DefeatNearly",
         [](TestBattle& battle) {
             battle.Enemy(0).ShipUnit()->Stats().Shield = Combat::ResourcePool::Empty();
             battle.Damage(battle.Enemy(0), 0.75f);
             battle.Damage(battle.Own(0), 1);
         }},
        {"$DefeatHint", [](TestBattle& battle) { battle.Manager().Surrender(); }},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.Advice);
        TestBattle battle;
        battle.Begin(1, expected.Enemies);
        battle.Run(0.1f);
        battle.Enemy(0).ShipUnit()->Stats().Shield = Combat::ResourcePool::Empty();
        expected.Happens(battle);

        const auto& texts = battle.World.Get<Services::Localization>();
        const auto summary = Summarize(*battle.Model, texts);
        EXPECT_EQ(summary.Ending, expected.Ending);
        EXPECT_EQ(summary.Advice, *expected.Advice ? texts.GetString(expected.Advice, 25) : "");
    }
}

TEST(CombatModel, ADefeatThatPaysTellsHowManyShipsFell) {
    TestBattle battle(R"("ShipSelection": 2, "LootCondition": 1)");
    battle.Begin(1, 5);
    battle.Run(0.1f);
    battle.Enemy(0).ShipUnit()->Stats().Shield = Combat::ResourcePool::Empty();
    battle.Damage(battle.Enemy(0), 1);
    battle.Damage(battle.Own(0), 1);
    const auto& texts = battle.World.Get<Services::Localization>();
    EXPECT_EQ(Summarize(*battle.Model, texts).Advice, texts.GetString("$DefeatHeldOut", 1));
}

TEST(CombatModel, NobodyLosesARoundOfPractice) {
    TestBattle battle(R"("TimeOutMode": 2, "ExpCondition": 1)");
    battle.Begin(1, 1);
    battle.Run(0.1f);
    EXPECT_EQ(EndingOf(*battle.Model), BattleEnding::Practice) << "when its time is up";
    battle.Manager().Surrender();
    EXPECT_EQ(EndingOf(*battle.Model), BattleEnding::Practice);
}

TEST(CombatModel, OnlyShipsThatWereShotLeaveWrecks) {
    TestBattle battle;
    battle.Begin(1, 1);
    battle.Run(0.1f);
    battle.Enemy(0).ShipUnit()->Stats().Shield = Combat::ResourcePool::Empty();
    battle.Damage(battle.Enemy(0), 1);
    battle.Manager().Surrender();
    const auto summary = Summarize(*battle.Model, battle.World.Get<Services::Localization>());
    const auto& hull = battle.Enemy(0).ShipData()->Model().OriginalShip();
    EXPECT_EQ(summary.Wrecks, std::vector{hull.ModelImage});
}

TEST(CombatModel, ItemsOfOneTypeAreMergedWhereTheFirstStood) {
    const auto items = [](const char* rules) {
        TestBattle battle(rules);
        const auto fuel = Product::Create(battle.World.Get<Player::ItemTypeFactory>().CreateFuelItem(), 1);
        battle.Setup.SpecialRewards = {Credits(battle, 5), fuel, Credits(battle, 7)};
        battle.Begin(1, 1);
        battle.Manager().KillAllEnemies();
        std::vector<int> quantities;
        for (const auto& item : RewardOf(battle).Items) quantities.push_back(item.Quantity());
        return quantities;
    };
    EXPECT_EQ(items(R"("DisableRandomLoot": true)"), (std::vector{12, 1}));
    EXPECT_GT(items(R"("DisableRandomLoot": false)").at(0), 12);
}

} // namespace
