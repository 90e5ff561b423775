#include "session/containers/ObservableBitset.h"
#include "session/containers/ObservableInventory.h"
#include "session/containers/ObservableList.h"
#include "session/containers/ObservableSet.h"

#include <gmock/gmock.h>

#include <random>
#include <set>

using namespace Common;
using namespace Session;
using testing::ElementsAre;
using testing::Pair;

namespace {

struct Owner final : IDataChangedCallback {
    int Notices = 0;
    void OnDataChanged() override { ++Notices; }
};

constexpr auto Never = [](auto&&...) { return false; };

TEST(Containers, TellTheirOwnerOnceAboutEachChange) {
    Owner owner;
    int told = 0;
    const auto expect = [&](int notices, const char* what) {
        EXPECT_EQ(owner.Notices - told, notices) << what;
        told = owner.Notices;
    };

    ObservableMap<int, int> map(&owner);
    map.Add(1, 10);
    expect(1, "add");
    EXPECT_THROW(map.Add(1, 11), std::invalid_argument);
    EXPECT_FALSE(map.TryAdd(1, 12));
    map.SetValue(1, 10, std::equal_to<>());
    EXPECT_FALSE(map.Remove(2));
    expect(0, "nothing changed");
    map.SetValue(1, 10);
    expect(1, "set to the same value");
    map.SetValue(2, 20, std::equal_to<>());
    expect(1, "compare with nothing");
    map.Clear();
    map.Clear();
    expect(2, "clear, also when empty");

    ObservableSet<int> set(&owner);
    EXPECT_TRUE(set.Add(1));
    EXPECT_FALSE(set.Add(1));
    EXPECT_TRUE(set.Remove(1));
    EXPECT_FALSE(set.Remove(1));
    expect(2, "set");

    ObservableList<int> list({1, 2, 3}, &owner);
    list.Assign(std::vector{1, 2, 3}, std::equal_to<>());
    list.SetValue(0, 1, std::equal_to<>());
    list.QuickRemove(3);
    EXPECT_THROW(list.RemoveAt(3), std::out_of_range);
    expect(0, "list stays");
    list.Assign(std::vector{1, 5}, std::equal_to<>());
    EXPECT_THAT(list, ElementsAre(1, 5));
    list.Assign(std::vector{1, 5, 6}, std::equal_to<>());
    list.QuickRemove(0);
    EXPECT_THAT(list, ElementsAre(6, 5));
    expect(3, "list changes");

    ObservableInventory<int> inventory(&owner);
    inventory.Add(7, 3);
    inventory.Add(7, 0);
    inventory.Add(7, -5);
    EXPECT_EQ(inventory.Remove(8, 1), 0);
    expect(1, "inventory");
    EXPECT_EQ(inventory.Remove(7, 2), 2);
    EXPECT_EQ(inventory.Remove(7, 5), 1);
    EXPECT_EQ(inventory.Count(), 0);
    inventory.SetValue(7, 0);
    EXPECT_THAT(inventory, ElementsAre(Pair(7, 0)));
    expect(3, "inventory changes");
}

// The order of entries in a saved game.
TEST(Containers, GiveTheSlotThatWasFreedLastToTheNextEntry) {
    ObservableMap<int, int> map;
    ObservableSet<int> set;
    for (int key : {1, 2, 3}) map.Add(key, 0), set.Add(key);
    map.Remove(2);
    map.Add(4, 0);
    EXPECT_THAT(map.Keys(), ElementsAre(1, 4, 3));
    ObservableMap<int, int> copy;
    copy.Assign(map);
    EXPECT_THAT(copy.Keys(), ElementsAre(1, 4, 3));
    EXPECT_EQ(copy, map);

    for (int key : {1, 4, 3}) map.Remove(key);
    for (int key : {1, 2, 3}) set.Remove(key);
    for (int key : {5, 6}) map.Add(key, 0), set.Add(key);
    EXPECT_THAT(map.Keys(), ElementsAre(6, 5));
    EXPECT_THAT(set, ElementsAre(5, 6));
}

TEST(Containers, AreHandlesThatMayOutliveTheirOwner) {
    Owner viewer;
    auto owner = std::make_unique<Owner>();
    ObservableMap<int, ObservableMap<int, int>> nested(owner.get());
    nested.Add(1, ObservableMap<int, int>(owner.get()));
    auto inner = nested[1];
    inner.Add(2, 3);
    EXPECT_EQ(nested[1][2], 3);
    EXPECT_EQ(owner->Notices, 2);

    ObservableMap<int, int> view(inner, &viewer);
    view.Add(4, 5);
    EXPECT_EQ(inner[4], 5);
    EXPECT_EQ(owner->Notices, 2);
    EXPECT_EQ(viewer.Notices, 1);
    EXPECT_TRUE(inner.Equals(view, Never)); // the same table needs no comparison

    owner.reset();
    inner.Add(6, 7);
    EXPECT_EQ(view.Count(), 3);
}

TEST(Containers, EndAWalkThatChangesThem) {
    ObservableList<int> list({1, 2}, nullptr);
    ObservableMap<int, int> map;
    map.Add(1, 1);
    EXPECT_THROW(for (int value : list) list.Add(value), std::logic_error);
    EXPECT_THROW(for (const auto& entry : map) map.Remove(entry.first), std::logic_error);
}

TEST(Bitset, KeepsBoundariesOfRuns) {
    ObservableBitset set;
    for (int key : {9, 3, 4}) EXPECT_TRUE(set.Add(key));
    EXPECT_EQ(set.ToString(), "3.2.4.1.");
    ByteWriter bytes;
    SessionDataWriter writer(bytes);
    set.Serialize(writer, EncodingType::EliasGamma);
    writer.Finish();
    EXPECT_THAT(bytes.Written(), ElementsAre(0xA1, 0xA4, 0x68, 0x00));

    set.Clear();
    set.Add(0);
    set.Add(1);
    EXPECT_EQ(set.ToString(), "2.");
    EXPECT_THROW(set.Add(UINT32_MAX), std::out_of_range);
    EXPECT_THAT(set, ElementsAre(0, 1));
}

TEST(Bitset, AgreesWithAPlainSet) {
    Owner owner;
    ObservableBitset set(&owner);
    std::set<std::uint32_t> expected;
    std::mt19937 random(1);
    for (int i = 0; i < 3000; ++i) {
        const auto key = random() % 24;
        const bool add = random() % 2;
        const int notices = owner.Notices;
        const bool changes = add ? expected.insert(key).second : expected.erase(key) > 0;
        ASSERT_EQ(set.Set(key, add), changes);
        ASSERT_EQ(owner.Notices - notices, changes ? 1 : 0);
        ASSERT_TRUE(std::ranges::equal(set, expected)) << set.ToString();
        ASSERT_EQ(set.LastIndex(), expected.empty() ? -1 : static_cast<int>(*expected.rbegin()));

        ByteWriter bytes;
        SessionDataWriter writer(bytes);
        set.Serialize(writer, EncodingType::EliasGamma);
        writer.Finish();
        ByteReader source(bytes.Written());
        SessionDataReader reader(source);
        ASSERT_EQ(ObservableBitset(reader, EncodingType::EliasGamma, nullptr), set);
    }
}

} // namespace
