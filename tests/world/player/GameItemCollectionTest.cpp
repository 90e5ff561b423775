#include "world/player/fleet/GameItemCollection.h"

#include <gmock/gmock.h>

#include <climits>

using namespace Player;
using testing::ElementsAre;
using testing::Pair;

namespace {

TEST(GameItemCollection, IsDirtyAfterEveryChange) {
    GameItemCollection<int> items;
    int changes = 0;
    const auto subscription = items.CollectionChangedEvent.Subscribe([&] {
        EXPECT_TRUE(items.IsDirty());
        ++changes;
    });
    items.Clear();
    EXPECT_EQ(items.Remove(1, 5), 0);
    EXPECT_EQ(changes, 0);

    items.Add(1, 0);
    EXPECT_EQ(items.Count(), 1);
    items.Add(1, 3);
    EXPECT_EQ(items.Remove(1, 0), 0);
    EXPECT_EQ(items.Remove(1, 5), 3);
    EXPECT_EQ(items.Count(), 0);
    EXPECT_EQ(changes, 4);

    items.SetDirty(false);
    items.Assign(std::vector<std::pair<int, int>>{{4, -1}, {2, 5}});
    EXPECT_THAT(items, ElementsAre(Pair(4, -1), Pair(2, 5)));
    EXPECT_EQ(changes, 5);
}

} // namespace
