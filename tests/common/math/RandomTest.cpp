#include "common/math/Random.h"
#include "common/math/PcgRandom.h"

#include <gmock/gmock.h>

#include <vector>

using namespace Common;
using testing::ElementsAre;

namespace {

// How many numbers `draw` took: the next one is found again in an untouched sequence.
template <class Draw> int Draws(Draw draw) {
    Random random(1);
    draw(random);
    const int next = random.Next();
    Random untouched(1);
    for (int count = 0; count < 1000; ++count)
        if (untouched.Next() == next) return count;
    return -1;
}

TEST(Random, RepeatsItsSequenceForEver) {
    Random random(0);
    EXPECT_EQ(random.Next(), 1559595546);
    EXPECT_EQ(random.Next(), 1755192844);
    EXPECT_EQ(random.Next(), 1649316166);
    EXPECT_EQ(Random(-7).Next(), Random(7).Next());
    EXPECT_EQ(Random(INT32_MIN).Next(), Random(INT32_MAX).Next());

    random = Random(2000000000); // so large that the seeding wraps
    EXPECT_EQ(random.Next(), 224431583);
    EXPECT_EQ(random.Next(-2000000000, 2000000000), 1994889974); // wider than one draw
    EXPECT_EQ(random.Next2(1000), 537);
    EXPECT_EQ(random.SquareRange(1000, 10), 85);
    const std::vector<int> items = {1, 2, 3, 4, 5, 6};
    std::vector<int> shuffled = items, unique, repeated;
    EXPECT_THAT(Shuffle(shuffled, random), ElementsAre(1, 3, 6, 5, 2, 4));
    RandomUniqueElements(items, 3, random, [&](int item) { unique.push_back(item); });
    EXPECT_THAT(unique, ElementsAre(2, 4, 5));
    RandomElements(items, 4, random, [&](int item) { repeated.push_back(item); });
    EXPECT_THAT(repeated, ElementsAre(1, 3, 5, 6));

    EXPECT_THROW(RandomUniqueNumbers(0, INT32_MAX, 1, random, [](int) {}), std::out_of_range);
    EXPECT_THROW(random.Next(-1), std::out_of_range);
    EXPECT_THROW(random.Next(2, 1), std::out_of_range);
}

TEST(Random, TakesAFixedNumberOfDraws) {
    const std::vector<int> none, one = {7}, five = {1, 2, 3, 4, 5};
    const auto ignore = [](int) {};
    const struct {
        int Expected;
        std::function<void(Random&)> Draw;
    } cases[] = {
        {0, [](auto& random) { EXPECT_FALSE(random.Percentage(-1)); }},
        {1, [](auto& random) { EXPECT_FALSE(random.Percentage(0)); }},
        {1, [](auto& random) { EXPECT_TRUE(random.Percentage(100)); }},
        {0, [](auto& random) { EXPECT_TRUE(random.Percentage(101)); }},
        {0, [](auto& random) { EXPECT_TRUE(random.Percentage(1.0f)); }},
        {1, [](auto& random) { EXPECT_FALSE(random.Percentage(0.0f)); }},
        {1, [](auto& random) { EXPECT_EQ(random.Next(5, 5), 5); }},
        {2, [](auto& random) { EXPECT_EQ(random.Next2(0), 0); }},
        {2, [](auto& random) { EXPECT_EQ(random.SquareRange(3, 3), 3); }},
        {0, [&](auto& random) { EXPECT_EQ(RandomElement(none, random), 0); }},
        {1, [&](auto& random) { EXPECT_EQ(RandomElement(one, random), 7); }},
        {3, [&](auto& random) { RandomElements(one, 3, random, ignore); }},
        {0, [&](auto& random) { RandomElements(five, 0, random, ignore); }},
        {5, [&](auto& random) { RandomUniqueElements(five, 9, random, ignore); }},
        {1, [&](auto& random) { RandomUniqueElements(five, 5, random, [](int) { return false; }); }},
        {3, [&](auto& random) { RandomUniqueNumbers(1, 3, 5, random, ignore); }},
        {0, [&](auto& random) { RandomUniqueNumbers(5, 4, 2, random, ignore); }},
        {5,
         [&](auto& random) {
             auto list = five;
             Shuffle(list, random);
         }},
    };
    for (std::size_t i = 0; i < std::size(cases); ++i) EXPECT_EQ(Draws(cases[i].Draw), cases[i].Expected) << i;
}

TEST(Random, PicksInOrderAndAsManyAsAsked) {
    const std::vector<int> items = {1, 2, 3, 4, 5, 6};
    Random random(3);
    for (int i = 0; i < 200; ++i) {
        std::vector<int> unique, repeated;
        RandomUniqueElements(items, 3, random, [&](int item) {
            unique.push_back(item);
            random.Next(); // a draw in between takes nothing from the picks
        });
        RandomElements(items, 4, random, [&](int item) { repeated.push_back(item); });
        ASSERT_EQ(unique.size(), 3u);
        ASSERT_EQ(std::ranges::adjacent_find(unique, std::greater_equal<>()), unique.end());
        ASSERT_EQ(repeated.size(), 4u);
        ASSERT_TRUE(std::ranges::is_sorted(repeated));
        const int value = random.Range(5, 2);
        ASSERT_TRUE(value >= 2 && value <= 5);
    }
}

TEST(PcgRandom, FollowsThePublishedSequence) {
    PcgRandom random(42, 54);
    std::vector<std::uint32_t> numbers;
    for (int i = 0; i < 6; ++i) numbers.push_back(random.NextUint());
    EXPECT_THAT(numbers, ElementsAre(0xa15c02b7, 0x7b47f409, 0xba1d3330, 0x83d2f293, 0xbfa4784b, 0xcbed606e));
    EXPECT_EQ(random.Sequence(), 54u);
    EXPECT_EQ(PcgRandom(0).State(), 0x1A08EE1184BA6D32u);
    EXPECT_NE(PcgRandom(-1).State(), PcgRandom(0).State());
}

} // namespace
