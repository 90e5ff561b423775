#include "world/player/loot/LootGenerator.h"

#include "constructor/ship/ShipTools.h"
#include "database/ShipBuildQuery.h"
#include "support/TextDatabase.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/player/loot/Reward.h"
#include "world/player/ProductTexts.h"
#include "world/TestWorld.h"

#include <gmock/gmock.h>

#include <map>

using namespace Player;
using Galaxy::PlanetType;
using GameDatabase::Faction;

namespace {

using Table = std::function<Products(int seed)>;

// All that a table gives for 200 seeds, added up by the ids of the items.
std::string Total(const Table& table) {
    std::map<std::string, int> amounts;
    for (int i = 1; i <= 200; ++i)
        for (const auto& product : table(i * i * i * 131)) amounts[product.Type().Id()] += product.Quantity();
    std::string text;
    for (const auto& [id, amount] : amounts) text += (text.empty() ? "" : " ") + id + "*" + std::to_string(amount);
    return text;
}

// The totals were worked out apart from the game. A draw that is added, dropped or moved changes them, and with them
// the loot of every saved game.
TEST(Loot, TablesKeepTheirDraws) {
    std::vector<std::string> records{R"({"ItemType": 14, "Id": 1})",
                                     R"({"ItemType": 101, "AbandonedStarbaseFaction": 1})",
                                     R"({"ItemType": 6, "Id": 1, "Layout": ")" + std::string(49, '1') + "\"}"};
    for (const int id : {5, 6, 7, 11, 12, 13, 14, 16})
        records.push_back(R"({"ItemType": 20, "Id": )" + std::to_string(id) + "}");
    TextDatabase database(records);
    TestWorld world(database);
    world.Learn(SkillType::PlanetaryScanner, 2);
    world.SetDate(2024, 12, 24);

    const auto& loot = world.Get<LootGenerator>();
    const auto& faction = *database.Find<Faction>(1);
    const auto hull = std::make_shared<Constructor::ShipModel>(*database.Find<GameDatabase::Ship>(1), &database);
    const std::vector enemies(3, std::make_shared<Constructor::CommonShip>(hull, Constructor::SharedComponents()));
    const std::pair<Table, const char*> cases[] = {
        {[&](int seed) { return loot.GetContainerLoot(faction, 10, seed); }, "a13*426 a16*23 a7*457 m*15340"},
        {[&](int seed) { return loot.GetShipWreckLoot(faction, 10, seed); }, "a13*426 a6*2965 a7*457 f*77 r1*53"},
        {[&](int seed) { return loot.GetOutpostLoot(faction, 100, seed); }, "a6*1254 r1*58 star*321"},
        {[&](int seed) { return loot.GetPlanetRareResources(PlanetType::Terran, seed); }, "a11*1254 a12*14 a14*29"},
        {[&](int seed) { return loot.GetPlanetResources(PlanetType::Gas, seed); }, "a5*5833 f*132"},
        {[&](int seed) { return loot.GetHiveLoot(100, seed); }, "a16*403 star*323"},
        {[&](int seed) { return loot.GetRuinsRewards(20, seed); }, "f*1894 m*140000 r1*200 star*206"},
        {[&](int seed) { return loot.GetXmasRewards(60, seed); }, "*60 snowflake*6902"},
        {[&](int seed) { return loot.GetSpaceWormLoot(100, seed); }, "a16*5467 star*1186"},
        {[&](int seed) { return loot.GetCommonReward(enemies, 10, faction, seed); },
         "a5*531 a6*4869 m*72000 snowflake*63"},
    };
    for (const auto& [table, expected] : cases) EXPECT_EQ(Total(table), expected);
}

class LootTest : public testing::Test {
protected:
    TestWorld _world;
    const LootGenerator& _loot = _world.Get<LootGenerator>();
};

TEST_F(LootTest, RareFindsTurnUpAndTheContentHasThemAll) {
    const auto& faction =
        (*_world.Research.GetAvailableTechs().Where([](const Technology& tech) { return tech.Price < 11; }).begin())
            ->Faction();
    EXPECT_THAT(Total([&](int seed) { return _loot.GetOutpostLoot(faction, 50, seed); }),
                testing::HasSubstr("blueprint_"));
    EXPECT_THAT(Total([&](int seed) { return _loot.GetHiveLoot(150, seed); }), testing::HasSubstr(" sh"));
    EXPECT_THAT(Total([&](int seed) { return _loot.GetRuinsRewards(50, seed); }), testing::HasSubstr(" sat"));
    EXPECT_EQ(_loot.GetRandomDamagedShip(60, 1).Kind(), ItemKind::DamagedShip);
    for (int seed = 0; seed < 40; ++seed)
        EXPECT_TRUE(OfKind(_loot.GetXmasRewards(150, seed * 7919), ItemKind::Unknown).empty());
}

TEST_F(LootTest, AFlagshipAlwaysLeavesAComponentAndAnEliteOneAStar) {
    auto build = *GameDatabase::ShipBuildQuery::EnemyShips(_world.Database).Flagships().All().at(0);
    for (const auto difficulty : {GameDatabase::DifficultyClass::Class1, GameDatabase::DifficultyClass::Class2}) {
        build.DifficultyClass = difficulty;
        const bool isElite = difficulty == GameDatabase::DifficultyClass::Class2;
        const auto reward = _loot.GetCommonReward(
            std::vector{Constructor::CommonShip::CreateEnemy(build, _world.Database)}, 0, Faction::Empty(), 5);
        EXPECT_EQ(reward.at(0).Type().Kind(), ItemKind::Component);
        EXPECT_EQ(reward.at(1).Type().Id(), isElite ? "star" : "m");
        EXPECT_EQ(OfKind(reward, ItemKind::Component).size() > 1, isElite);
    }
}

TEST_F(LootTest, TheDailyRewardGoesByTheNumberOfItsDay) {
    const std::pair<int, const char*> cases[] = {{0, ""},
                                                 {1, "m.100"},
                                                 {2, "m.200 f.10"},
                                                 {3, "m.300 r[-0-9]+.1"},
                                                 {4, "m.400 f.20 c[0-9]+.1"},
                                                 {5, "m.500 star.1 c[0-9]+.1"},
                                                 {7, "m.700 c[0-9]+.1"},
                                                 {15, "m.1000 r[-0-9]+.5 c[0-9]+.1"},
                                                 {INT32_MAX - 1, "m.1000 f.30 c[0-9]+.1"}};
    for (const auto& [day, expected] : cases)
        EXPECT_THAT(Listed(_loot.GetDailyReward(day, 40, 9)), testing::MatchesRegex(expected)) << day;
}

TEST_F(LootTest, OnlyAPirateBasePaysMoreThanResearchPoints) {
    auto& regions = _world.Get<Galaxy::RegionMap>();
    int id = 30'000;
    while (regions[id].Size() == 0) ++id;
    regions[id].SetBaseDefensePower(1000);
    EXPECT_EQ(Listed(_loot.GetStarBaseSpecialReward(regions[id])),
              "r" + std::to_string(regions[id].Faction().Id.Value) + "*5");

    while (regions[id].Size() > 0 || regions[id].IsUnoccupied()) ++id;
    regions[id].SetBaseDefensePower(1000);
    EXPECT_THAT(Listed(_loot.GetStarBaseSpecialReward(regions[id])),
                testing::MatchesRegex("r[-0-9]+.5 star.10( r[-0-9]+.10){4}( blueprint.*)?"));
}

TEST_F(LootTest, ARewardAddsItsGainsUpToTheLimits) {
    const auto young = _world.AddShip(GameDatabase::SizeClass::Frigate),
               veteran = _world.AddShip(GameDatabase::SizeClass::Frigate),
               legend = _world.AddShip(GameDatabase::SizeClass::Frigate); // from the time before a reset of skills
    young->SetExperience(500);
    SetLevel(*veteran, 100);
    SetLevel(*legend, 150);
    Reward reward{.PlayerExperience = {0, Experience::ConvertCombatExperience(1000, 15)}};
    EXPECT_FALSE(reward.Any());
    reward.Items = _loot.GetSocialShareReward();
    reward.Experience = {{young, 200}, {veteran, 200}, {legend, 200}};

    young->SetExperience(600);
    reward.Give(_world.Skills);
    EXPECT_EQ(young->Experience(), 800);
    EXPECT_EQ(veteran->Experience(), _world.Skills.MaxShipExperience());
    EXPECT_EQ(legend->Experience().Level(), 150);
    EXPECT_EQ(_world.Skills.Experience(), 75);
    EXPECT_EQ(_world.Resources.Stars(), 10);
}

} // namespace
