#include "world/player/skills/Skills.h"

#include "common/math/Geometry.h"
#include "constructor/ship/ShipTools.h"
#include "engine/platform/Files.h"
#include "services/text/Localization.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/TestWorld.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

using namespace Player;
using GameDatabase::SizeClass;

namespace {

int FirstNode(TestWorld& world, SkillType type) {
    return std::ranges::find(world.Get<Skills>().All(), type, &SkillInfo::Type)->Id;
}

// The points that it takes to learn each node. The way through a condition is shut unless `passConditions` is set.
std::map<int, int> Costs(const Skills& skills, bool passConditions) {
    std::map<int, int> costs{{Skills::RootId, 0}};
    std::vector<int> queue{Skills::RootId};
    for (std::size_t i = 0; i < queue.size(); ++i)
        for (const int id : skills[queue[i]].Neighbours) {
            const bool isCommon = IsCommonSkill(skills[id].Type);
            if ((isCommon || passConditions) && costs.emplace(id, costs[queue[i]] + isCommon).second)
                queue.push_back(id);
        }
    return costs;
}

TEST(SkillGraph, LeadsToEverySkillAndToLargerBerthsInTheirTime) {
    TestWorld world;
    const auto& skills = world.Get<Skills>();
    const auto costs = Costs(skills, true);
    ASSERT_EQ(costs.size(), skills.All().size());

    std::map<SkillType, int> cheapest;
    for (const auto& [id, cost] : costs) {
        auto& known = cheapest.emplace(skills[id].Type, cost).first->second;
        known = std::min(known, cost);
    }
    EXPECT_EQ(cheapest.size(), static_cast<std::size_t>(SkillType::ExceedTheLimits) + 1);
    EXPECT_LE(cheapest[SkillType::HangarSlot3], 5);
    EXPECT_NEAR(cheapest[SkillType::HangarSlot4], 15, 2);
    EXPECT_NEAR(cheapest[SkillType::HangarSlot5], 35, 2);
    EXPECT_FALSE(Costs(skills, false).contains(FirstNode(world, SkillType::ExceedTheLimits)));

    for (const auto& first : skills.All())
        for (const auto& second : skills.All())
            ASSERT_TRUE(first.Id == second.Id || Common::Distance(first.Position, second.Position) > 85) << first.Id;
}

TEST(SkillGraph, ANodeHasEachNeighbourOnceAndDropsThoseThatTheGraphLacks) {
    TestWorld world;
    SkillInfo node;
    for (const int neighbour : {1, 2, 1, -5}) node.AddLink(neighbour);
    node.ValidateLinks(world.Get<Skills>());
    EXPECT_EQ(node.Neighbours, (std::vector{1, 2}));
    node.RemoveLink(1);
    EXPECT_EQ(node.Neighbours, std::vector{2});
    node.ClearLinks();
    EXPECT_TRUE(node.Neighbours.empty());
}

TEST(SkillGraph, NeverEnlargesABerthThatThePlayerLacks) {
    TestWorld world;
    const auto& skills = world.Get<Skills>();
    std::multimap<int, int> byCost;
    for (const auto& [id, cost] : Costs(skills, true)) byCost.emplace(cost, id);

    world.Skills.SetExperience(INT64_MAX);
    for (const auto& [cost, id] : byCost) {
        world.Skills.TryAdd(id);
        for (const auto size : {SizeClass::Frigate, SizeClass::Destroyer, SizeClass::Cruiser, SizeClass::Battleship})
            ASSERT_GE(world.Skills.HangarSlotsOfSize(size), 0) << id;
    }
    EXPECT_EQ(world.Skills.PointsSpent(), skills.TotalSkills());
    EXPECT_EQ(world.Skills.AvailablePoints(), 0);
    EXPECT_GT(world.Skills.PriceScale(), 0.5f); // Markets buy for half the price.
    EXPECT_LT(world.Skills.HeatResistance(), 1);
    EXPECT_EQ(world.Skills.MaxShipExperience(), 800'000'000);
}

TEST(SkillGraph, EveryNodeHasItsIconAndTexts) {
    TestWorld world;
    const auto& texts = world.Get<Services::Localization>();
    const auto& settings = world.Database.Settings<GameDatabase::SkillSettings>();
    for (const auto& node : world.Get<Skills>().All()) {
        EXPECT_TRUE(world.Get<Engine::Assets>().Find("Sprites/GuiIcon/" + SkillIcon(node.Type).Id)) << node.Id;
        const auto text = GetName(node.Type, texts) + GetDescription(node.Type, texts, settings, node.Multiplier);
        EXPECT_EQ(text.empty(), node.Id == Skills::RootId);
        EXPECT_EQ(text.find('$'), text.npos) << text;
    }
    EXPECT_EQ(GetDescription(SkillType::MainFuelCapacity, texts, settings, 2),
              "The mother ship carries 100 more fuel.");
    EXPECT_EQ(GetDescription(SkillType::ShipExperience, texts, settings, 1),
              "Your ships learn 10% more from every battle.");
    EXPECT_EQ(ToPercentage(0.125f), 12);
    EXPECT_EQ(ToPercentage(0.035f), 4);
}

TEST(PlayerSkills, EachLevelBuysOneNodeUntilAReset) {
    TestWorld world;
    auto& skills = world.Skills;
    const int attack = FirstNode(world, SkillType::ShipAttack), defense = FirstNode(world, SkillType::ShipDefense);
    skills.SetExperience(399);
    EXPECT_FALSE(skills.TryAdd(FirstNode(world, SkillType::RequirementMaxLevel)));
    EXPECT_FALSE(skills.TryAdd(99999));
    EXPECT_TRUE(skills.TryAdd(attack));
    EXPECT_FALSE(skills.TryAdd(defense));

    skills.SetExperience(450);
    EXPECT_EQ(skills.Experience().ExpFromLastLevel(), 50);
    EXPECT_EQ(skills.Experience().NextLevelCost(), 500);
    EXPECT_FALSE(skills.TryAdd(attack));

    world.Session->Upgrades.AddSkill(99999); // from another graph
    world.SaveAndLoad();
    EXPECT_EQ(skills.AvailablePoints(), 1);
    EXPECT_FLOAT_EQ(skills.AttackMultiplier(), 1.2f);

    skills.Reset();
    EXPECT_EQ(skills.AvailablePoints(), 2);
    EXPECT_FLOAT_EQ(skills.AttackMultiplier(), 1);
}

TEST(PlayerSkills, ConditionsAreMetByDeeds) {
    TestWorld world;
    const int veteran = FirstNode(world, SkillType::RequirementMaxLevel);
    const int conqueror = FirstNode(world, SkillType::RequirementBeatAllEnemies);
    EXPECT_TRUE(world.Skills.HasSkill(Skills::RootId));
    EXPECT_FALSE(world.Skills.HasSkill(veteran));
    SetLevel(*world.AddShip(SizeClass::Frigate), 100);
    world.Save();
    EXPECT_TRUE(world.Skills.HasSkill(veteran));

    auto& regions = world.Get<Galaxy::RegionMap>();
    int region = 2;
    for (const auto* faction : world.Database.All<GameDatabase::Faction>()) {
        if (faction->NoTerritories) continue;
        EXPECT_FALSE(world.Skills.HasSkill(conqueror));
        do ++region;
        while (regions[region].IsUnoccupied() || regions[region].IsPirateBase());
        world.Session->Regions.SetRegionFactionId(region, faction->Id);
        regions[region].SetCaptured(true);
    }
    EXPECT_TRUE(world.Skills.HasSkill(conqueror));

    world.Session->Achievements.Gained.Clear();
    EXPECT_TRUE(world.Skills.HasSkill(conqueror)) << "as in a game of an older version";
    regions[region].SetCaptured(false);
    EXPECT_TRUE(world.Skills.HasSkill(conqueror)) << "A base that was set free has been taken all the same";
}

TEST(PlayerSkills, AMissingGraphCostsNoExperience) {
    TestWorld world;
    const TemporaryFolder empty;
    Engine::Assets noAssets(empty.Path);
    Engine::Context broken(&world.Context());
    broken.Refer(noAssets);
    broken.Add<Skills>();
    broken.Add<PlayerSkills>();
    broken.Initialize();

    world.Skills.SetExperience(5000);
    world.SaveAndLoad();
    EXPECT_EQ(broken.Get<Skills>().TotalSkills(), 0);
    EXPECT_EQ(world.Session->Upgrades.PlayerExperience(), 5000);
}

} // namespace
