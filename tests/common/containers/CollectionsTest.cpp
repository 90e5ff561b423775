#include "common/containers/ObservableCollection.h"
#include "common/containers/Sequences.h"
#include "common/containers/SimpleInventory.h"
#include "common/Lazy.h"

#include <gmock/gmock.h>

#include <climits>

using namespace Common;
using testing::ElementsAre;
using testing::Pair;

namespace {

TEST(ObservableCollection, TellsWhatComesAndGoes) {
    ObservableCollection<int> list({1, 2, 2});
    std::string heard;
    Subscriptions all;
    all += list.ItemAddedEvent.Subscribe([&](int item) { heard += "+" + std::to_string(item); });
    all += list.ItemRemovedEvent.Subscribe([&](int item) { heard += "-" + std::to_string(item); });
    all += list.EntireCollectionChangedEvent.Subscribe([&] { heard += "*"; });
    all += list.DataChangedEvent.Subscribe([&] { heard += "."; });
    const auto expect = [&](const char* events) {
        EXPECT_EQ(heard, events);
        heard.clear();
    };

    EXPECT_TRUE(list.Remove(2));
    EXPECT_FALSE(list.Remove(9));
    expect("-2.");
    list.SetValue(0, 1);
    expect("-1.+1.");
    list.Insert(2, 3);
    EXPECT_THAT(list, ElementsAre(1, 2, 3));
    expect("+3.");
    EXPECT_THROW(list.RemoveAt(3), std::out_of_range);
    EXPECT_THROW(list.Insert(4, 0), std::out_of_range);
    list.Clear();
    list.Clear();
    expect("*.*.");
}

TEST(SimpleInventory, GivesNoMoreThanItHas) {
    SimpleInventory<int> items;
    items.Add(1, 0);
    EXPECT_EQ(items.Remove(1, 1), 0);
    EXPECT_FALSE(items.IsDirty);
    items.Add(1, 3);
    EXPECT_EQ(items.Remove(1, 2), 2);
    EXPECT_EQ(items.Remove(1, 2), 1);
    EXPECT_TRUE(items.Items().empty());
}

TEST(Lazy, TriesAgainAfterAFailure) {
    int calls = 0;
    Lazy<int> value([&] { return ++calls == 1 ? throw std::runtime_error("expected by the test") : calls; });
    EXPECT_THROW(value.Value(), std::runtime_error);
    EXPECT_FALSE(value.HasValue());
    EXPECT_EQ(value.Value(), 2);
    value.Reset();
    const int again = value;
    EXPECT_EQ(again, 3);
}

TEST(Sequences, AskForEachKeyOnce) {
    int calls = 0;
    const std::vector<std::pair<int, char>> items = {{3, 'a'}, {1, 'b'}, {1, 'c'}};
    const auto smallest = MinValue(items, [&](const auto& item) {
        ++calls;
        return item.first;
    });
    EXPECT_EQ(smallest.second, 'b');
    EXPECT_EQ(calls, 3);
    EXPECT_EQ(BoundedSum(std::vector{INT_MAX, 1, -5}, -5, 5), 5);
    EXPECT_EQ(BoundedSum(std::vector{INT_MIN, -1}, -5, 5), -5);
    EXPECT_EQ(BoundedSum(std::vector{3, 4}, 0, 5), 7);
}

} // namespace
