#include "engine/platform/Files.h"
#include "support/TextDatabase.h"
#include "world/galaxy/PlanetType.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/game/RandomGenerator.h"
#include "world/starmap/GalaxyFilter.h"
#include "world/TestWorld.h"

#include <gmock/gmock.h>

#include <map>

using namespace Galaxy;
using Type = StarObjectType;
using GameDatabase::Faction;
using testing::ElementsAre;
namespace StarLayout = Session::StarLayout;

namespace {

// The numbers for the default seed were worked out apart from the game. They are part of every saved game.
class GalaxyTest : public testing::Test {
protected:
    Region& FirstTerritory() {
        int star = 0;
        while (_regions.GetStarRegion(star).Size() == 0) ++star;
        return _regions.GetStarRegion(star);
    }

    TestWorld _world;
    StarData& _stars = _world.Get<StarData>();
    StarMap& _map = _world.Get<StarMap>();
    RegionMap& _regions = _world.Get<RegionMap>();
};

TEST_F(GalaxyTest, TheTableOfNumbersFollowsTheGamesSeed) {
    const auto& random = _world.Get<Game::RandomGenerator>();
    const std::pair<int, int> entries[] = {{0, 4722}, {-1, 2174}, {10'002, 4784}, {9999, 9874}, {INT32_MIN, 4722}};
    for (const auto& [index, number] : entries) EXPECT_EQ(random.RandomInt(index), number);
    EXPECT_EQ(random.RandomInt(0, -25, 25), -25 + 4722 % 51);
    EXPECT_EQ(random.RandomInt(0, 3, 2), 3);
    _world.NewGame(1);
    EXPECT_NE(random.RandomInt(0), 4722);
    EXPECT_EQ(random.CreateRandom(INT32_MAX).Next(), Common::Random(INT32_MIN).Next());
}

TEST_F(GalaxyTest, EveryKindOfAdventureLiesNearHome) {
    const std::pair<int, StarObjectType> dealt[] = {
        {0, Type::StarBase}, {17, Type::Ruins}, {1, Type::BlackMarket}, {2, Type::Challenge}, {18, Type::Boss},
        {7, Type::Event},    {22, Type::Event}, {16, Type::Event},      {12, Type::Survival}, {10, Type::Wormhole}};
    for (const auto& [star, object] : dealt) EXPECT_THAT(_stars.GetObjects(star).ToList(), ElementsAre(object)) << star;
    EXPECT_EQ(_stars.GetObjects(14), StarObjects());
    _world.SetDate(2024, 12, 24);
    _world.SaveAndLoad();
    EXPECT_EQ(_stars.GetObjects(14), StarObjects{Type::Xmas});
}

TEST_F(GalaxyTest, RegionsAndContentsFollowFromTheSeed) {
    _world.SetDate(2024, 12, 24);
    std::int64_t regionChecksum = 0;
    std::map<StarObjectType, int> counts;
    for (int star = 0; star < 61 * 61; ++star) {
        regionChecksum += std::int64_t(star) * _stars.GetRegion(star).Id();
        for (const auto object : _stars.GetObjects(star).ToList()) counts[object] += star > 23;
    }
    EXPECT_EQ(regionChecksum, 430391891);
    const std::map<StarObjectType, int> expected{{Type::StarBase, 72},    {Type::Survival, 47}, {Type::Boss, 120},
                                                 {Type::Wormhole, 89},    {Type::Arena, 45},    {Type::Challenge, 70},
                                                 {Type::BlackMarket, 54}, {Type::Ruins, 38},    {Type::Military, 34},
                                                 {Type::Event, 191},      {Type::Xmas, 35},     {Type::Hive, 83}};
    EXPECT_EQ(counts, expected);
}

TEST_F(GalaxyTest, ARegionRemembersWhatThePlayerDidThere) {
    int changes = 0;
    const auto subscription = _world.Get<BaseCapturedSignal>().Subscribe([&](Region&) { ++changes; });
    auto& region = FirstTerritory();
    const int id = region.Id(), defense = region.BaseDefensePower();
    const auto& settings = _world.Database.Settings<GameDatabase::FactionsSettings>();
    const auto& invader = *_world.Database.All<Faction>().back();
    region.OnFleetDefeated();
    EXPECT_EQ(region.BaseDefensePower(), defense - settings.DefenseLossPerEnemyDefeated);
    region.SetBaseDefensePower(-5);
    EXPECT_EQ(region.Relations(), 0);
    for (int repeats = 0; repeats < 2; ++repeats) {
        region.SetFaction(invader);
        region.SetCaptured(true);
    }
    EXPECT_EQ(changes, 2);

    _world.SaveAndLoad();
    EXPECT_EQ(&_regions[id].Faction(), &invader);
    EXPECT_EQ(_regions[id].Relations(), 100);
    EXPECT_EQ(_regions[id].BaseDefensePower(), settings.StarbaseMinDefense);
    _world.NewGame();
    EXPECT_FALSE(_regions[id].IsCaptured());
}

TEST_F(GalaxyTest, APirateBaseStaysWithTheFactionThatThePlayerGaveItTo) {
    int id = Region::PlayerHomeRegionId + 1;
    while (_regions[id].IsUnoccupied() || !_regions[id].IsPirateBase()) ++id;
    _world.SaveAndLoad();
    EXPECT_TRUE(_regions[id].IsPirateBase());

    const auto& owner = *_world.Database.All<Faction>().back();
    _regions[id].SetFaction(owner);
    _world.SaveAndLoad();
    EXPECT_FALSE(_regions[id].IsPirateBase());
    EXPECT_EQ(&_regions[id].Faction(), &owner);
}

TEST_F(GalaxyTest, UnoccupiedSpaceNeverChanges) {
    auto& space = _regions.GetStarRegion(1);
    space.SetFaction(*_world.Database.All<Faction>()[0]);
    space.SetCaptured(false);
    space.SetBaseDefensePower(70);
    EXPECT_EQ(&space.Faction(), &Faction::Empty());
    EXPECT_TRUE(space.IsCaptured());
    EXPECT_TRUE(_world.Session->Regions.DiscoveredRegions().empty());
}

TEST_F(GalaxyTest, KnownRegionsAreFoundByDistanceAlsoAfterALoad) {
    std::vector<int> expected;
    for (int id = 60; id > 0; --id) {
        if (&_regions[id].Faction() == &Faction::Empty()) continue;
        const int distance = StarLayout::Distance(_regions[id].HomeStar(), 3);
        if (distance >= 8 && distance <= 16) expected.push_back(id);
    }
    ASSERT_FALSE(expected.empty());
    _world.SaveAndLoad();
    for (const int level : {30, 60, 90, 120, 150}) _regions.GetRegionAhead(3, level);
    std::vector<int> found;
    for (const auto* region : _regions.GetAdjacentRegions(3, 8, 16)) found.push_back(region->Id());
    EXPECT_EQ(found, expected);

    EXPECT_EQ(_regions.GetNearestRegion(3).Id(), Region::PlayerHomeRegionId);
    EXPECT_TRUE(_regions.IsStarReachable(3, 2));
    EXPECT_FALSE(_regions.IsStarReachable(3, 1));
    EXPECT_TRUE(_regions.IsRegionReachable(Session::RegionLayout::PositionToId(1, 1)));
}

TEST_F(GalaxyTest, TheGalaxyViewShowsVisitedStarsByItsFilters) {
    auto& filter = _world.Get<Galaxy::GalaxyFilter>();
    const auto shown = [&] {
        std::vector<int> ids;
        for (const auto star : filter.GetVisibleStars({-2.2f, -1.5f}, {2.2f, 1.5f})) ids.push_back(star.Id());
        return ids;
    };
    EXPECT_EQ(_map.GetVisibleStars({0.1f, -0.2f}, {0.2f, -0.1f}).size(), 4u);
    filter.ShowStores = true;
    EXPECT_THAT(shown(), ElementsAre(0));
    for (int star = 0; star < 25; ++star) _stars.SetVisited(star);
    _stars.SetBookmark(23, "Come back");
    EXPECT_THAT(shown(), testing::IsSupersetOf({0, 1}));
    EXPECT_THAT(shown(), testing::Each(testing::Not(testing::AnyOf(18, 23))));
    filter.ShowBosses = filter.ShowBookmarks = true;
    EXPECT_THAT(shown(), testing::IsSupersetOf({18, 23}));
}

TEST_F(GalaxyTest, TheWayBackLeadsToTheNearestVisitedStar) {
    const int star = StarLayout::PositionToId(9, 0), outpost = StarLayout::PositionToId(7, 0);
    _stars.SetVisited(star);
    _stars.SetVisited(outpost);
    EXPECT_EQ(_map.GetNearestVisited(star, false), outpost);
    EXPECT_EQ(_map.GetNearestVisited(star, true), 0);
    EXPECT_EQ(_map.GetNearestVisited(StarLayout::PositionToId(10, 0), true), -1);
}

TEST_F(GalaxyTest, EveryPlanetHasAPicture) {
    for (int type = 0; type <= static_cast<int>(PlanetType::Infected); ++type)
        for (const int seed : {0, 1, 2, -7, INT32_MIN})
            EXPECT_TRUE(_world.Get<Engine::Assets>().Find(GetPlanetImage(PlanetType{type}, seed).Id)) << type;
}

TEST(Galaxy, WithoutAFactionForItsLevelARegionIsNeutralForNow) {
    TextDatabase database({R"({"ItemType": 14, "Id": 1, "HomeStarDistance": 900})"});
    TestWorld world(database);
    for (int id = 0; id < 20; ++id) EXPECT_EQ(&world.Get<RegionMap>()[id].Faction(), &Faction::Empty());
    EXPECT_EQ(world.Session->Regions.ExploredRegionCount(), 0);
}

} // namespace
