#include "common/containers/SelectableItemsCollection.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::Pair;

TEST(SelectableItemsTest, GroupsCountWhatIsInNoSlot) {
    Common::SelectableItemsCollection<int> items(2);
    EXPECT_THROW(items.Select(0, 3), std::invalid_argument);
    for (const int item : {1, 2, 3, 3}) items.Add(item);
    items.Select(0, 3);

    EXPECT_THAT(items.Group(), ElementsAre(Pair(1, 1), Pair(2, 1), Pair(3, 0)));
    EXPECT_THAT(items.Group([](int a, int b) { return a % 2 == b % 2; }), ElementsAre(Pair(1, 1), Pair(2, 1)));
    EXPECT_FALSE(items[1]);
}
