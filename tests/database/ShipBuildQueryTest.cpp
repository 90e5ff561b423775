/*
 * Checks the queries that narrow down ship builds. A query is a chain of steps that does its work
 * when All() is called, and does it again at each further call. The first tests compare the ids
 * left by single filters, the later ones fix when and how often a step reads its input and draws
 * random numbers. These draws are part of the behavior, because other code shares the same
 * generator.
 */
#include "database/ShipBuildQuery.h"
#include "database/records/All.h"
#include "support/TextDatabase.h"

#include <gtest/gtest.h>

using namespace GameDatabase;

namespace {

// Reads the query once. For a query with random steps, each call therefore draws anew.
std::string Ids(const ShipBuildQuery& query) {
    std::string ids;
    for (const auto* build : query.All()) ids += std::to_string(build->Id.Value);
    return ids;
}

class Query : public testing::Test {
protected:
    // Builds 1 and 2 share a hull but differ in faction and class. Build 3 has the rare, larger
    // hull, 4 the flagship and 5 the starbase, whose hull has no faction.
    const TextDatabase _database{{
        R"({"ItemType": 14, "Id": 1})",
        R"({"ItemType": 14, "Id": 2, "NoWanderingShips": true})",
        R"({"ItemType": 6, "Id": 1, "Faction": 1})",
        R"({"ItemType": 6, "Id": 2, "Faction": 1, "SizeClass": 2, "ShipRarity": 1})",
        R"({"ItemType": 6, "Id": 3, "Faction": 2, "ShipType": 4})",
        R"({"ItemType": 6, "Id": 4, "ShipType": 2})",
        R"({"ItemType": 8, "Id": 1, "ShipId": 1})",
        R"({"ItemType": 8, "Id": 2, "ShipId": 1, "DifficultyClass": 1, "BuildFaction": 2})",
        R"({"ItemType": 8, "Id": 3, "ShipId": 2, "DifficultyClass": 3, "AvailableForPlayer": false})",
        R"({"ItemType": 8, "Id": 4, "ShipId": 3, "DifficultyClass": 1, "AvailableForEnemy": false})",
        R"({"ItemType": 8, "Id": 5, "ShipId": 4})",
    }};
    // Must stay below _database, since members are initialized in the order of their declaration.
    const ShipBuildQuery _all = ShipBuildQuery::AllShips(_database);
};

TEST_F(Query, EachStepKeepsWhatItSays) {
    EXPECT_EQ(Ids(_all), "12345");
    EXPECT_EQ(Ids(ShipBuildQuery::EnemyShips(_database)), "123");
    EXPECT_EQ(Ids(ShipBuildQuery::PlayerShips(_database)), "124");
    EXPECT_EQ(Ids(ShipBuildQuery::Starbases(_database)), "5");
    EXPECT_EQ(Ids(ShipBuildQuery::Drones(_database)), "");
    // Flagships and starbases are not common ships, though their hulls name no rarity.
    EXPECT_EQ(Ids(_all.Common()), "12");
    EXPECT_EQ(Ids(_all.CommonAndRare()), "123");
    EXPECT_EQ(Ids(_all.Flagships()), "4");
    EXPECT_EQ(Ids(_all.WithSizeClass(SizeClass::Destroyer, SizeClass::Titan)), "3");
    // Build 2 belongs through its own faction, build 4 through that of its hull.
    EXPECT_EQ(Ids(_all.BelongToFaction(*_database.Find<Faction>(2))), "24");
    EXPECT_EQ(Ids(_all.WithMinDifficulty(DifficultyClass::Class1).WithDifficulty({}, DifficultyClass::Class2)), "24");
    // No build has Class2, so the best class below it is taken, which is Class1.
    EXPECT_EQ(Ids(_all.WithBestAvailableClass(DifficultyClass::Class2)), "24");
    const auto has = [](int id) { return [=](const ShipBuild& build) { return build.Id.Value == id; }; };
    EXPECT_EQ(Ids(_all.TryApplyFilter(has(3))), "3");
    // A filter that would leave nothing is dropped, and the list stays whole.
    EXPECT_EQ(Ids(_all.TryApplyFilter(has(7))), "12345");
    const auto* first = _database.Find<ShipBuild>(1);
    // Repeated builds are kept and null ones skipped: 1 and 2, then 1 again, then flagship 4.
    EXPECT_EQ(Ids(_all.Take(2).Append(first).Prepend(nullptr).Append(nullptr).Concat(_all.Flagships())), "1214");
}

TEST_F(Query, DistanceDecidesWhoShowsUp) {
    using enum ShipBuildQuery::FilterMode;
    const struct {
        int Distance;
        ShipBuildQuery::FilterMode Mode;
        const char* Builds;
    } cases[] = {
        {0, Faction, "135"},
        {1, Faction, "13"},
        {14, Size, "1245"},
        {15, Size, "12345"},
        {24, Difficulty, "15"},
        {49, Difficulty, "1245"},
        {50, Difficulty, "24"},
        {75, Difficulty, "234"},
        {14, SizeAndFaction, "1"},
        {75, All, "3"},
        {75, SizeAndDifficulty, "234"},
    };
    // Faction 2 has no wandering ships, which removes 2 and 4, and a build without a faction shows
    // up at distance 0 only. Size lets the destroyer in from 15 on. Combined modes keep what
    // passes each part: at 75 size leaves 12345, faction 13 and difficulty 234, so All gives 3.
    for (const auto& [distance, mode, builds] : cases)
        EXPECT_EQ(Ids(_all.FilterByStarDistance(distance, mode)), builds) << distance;
}

// An enemy fleet is chosen when somebody looks at it. What its factory has drawn before then comes first.
TEST_F(Query, RandomNumbersAreDrawnWhenTheBuildsAreRead) {
    Common::Random random(7);
    Common::Random same(7);
    // Building the chain draws nothing, so both generators still agree on the next line.
    const auto fleet = _all.SelectRandom(4, random).Shuffle(random);
    EXPECT_EQ(random.Next(), same.Next());

    // Repeats the work by hand with the second generator: first the draws that pick four builds,
    // then one key for each pick, then sorting by key. Mixing the two kinds of draws would give
    // another fleet.
    std::vector<std::pair<int, int>> expected;
    Common::RandomElements(_all.All(), 4, same,
                           [&](const ShipBuild* build) { expected.emplace_back(0, build->Id.Value); });
    for (auto& [key, id] : expected) key = same.Next();
    std::ranges::sort(expected);
    std::string ids;
    for (const auto& [key, id] : expected) ids += std::to_string(id);
    EXPECT_EQ(Ids(fleet), ids);
    // Equal again, so the query drew exactly as many numbers as the work by hand.
    EXPECT_EQ(random.Next(), same.Next());

    Ids(fleet); // once more, with new draws
    EXPECT_NE(random.Next(), same.Next());
}

TEST_F(Query, StepsReadTheirInputAsOftenAsTheyNeedIt) {
    int reads = 0;
    Common::Random random(1);
    // Lets its one build through and counts how often it is asked. An extra read would shift later
    // random numbers if a filter drew some.
    const auto input = _all.Take(1).Where([&](const ShipBuild&) { return ++reads > 0; });
    const auto readsOf = [&](const ShipBuildQuery& query) {
        query.All();
        return std::exchange(reads, 0);
    };
    EXPECT_EQ(readsOf(input.WithBestAvailableClass(DifficultyClass::Default)), 1);
    // One read finds the best class and another keeps its builds. For the lowest class there is
    // nothing to look for.
    EXPECT_EQ(readsOf(input.WithBestAvailableClass(DifficultyClass::Class1)), 2);
    EXPECT_EQ(readsOf(input.SelectRandom(1, random)), 2);
    // Nothing is wanted, so the input is not touched.
    EXPECT_EQ(readsOf(input.SelectRandom(0, random)), 0);
}

TEST_F(Query, PicksAreDifferentOnesOrNone) {
    Common::Random random(1);
    // Asking for more than there are gives each build once.
    EXPECT_EQ(Ids(_all.SelectUniqueRandom(9, random)), "12345");
    EXPECT_EQ(_all.SelectUniqueRandom(3, random).All().size(), 3u);
    EXPECT_EQ(_all.HiddenShips().Random(random), nullptr);
    EXPECT_EQ(_all.Flagships().Random(random), _database.Find<ShipBuild>(4));
}

// A random formula, such as a spawn distance, gives another list at each reading.
TEST_F(Query, ASecondReadingMayBeShorterOrLonger) {
    Common::Random random(1), chance(2);
    // A coin is thrown for each build at each reading, so a count taken in one pass may not fit
    // the next.
    const auto unsteady = _all.Where([&](const ShipBuild&) { return chance.Next(2) == 0; });
    const auto all = _all.All();
    for (int i = 0; i < 200; ++i) {
        const auto* build = unsteady.Random(random);
        // A pick that lies beyond the end of a shorter second reading may be null, but never
        // something else.
        EXPECT_TRUE(!build || std::ranges::count(all, build));
        EXPECT_LE(unsteady.SelectUniqueRandom(4, random).All().size(), 4u);
        EXPECT_LE(unsteady.SelectRandom(4, random).All().size(), 4u);
    }
}

} // namespace
