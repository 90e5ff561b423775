#include "editor/Workshop.h"

using namespace ShipEditor;
using GameDatabase::CellType;

namespace {

class ShipLayoutModelTest : public Workshop {
protected:
    std::shared_ptr<Constructor::CommonShip> Ship = MakeShip();
    ComponentTracker Tracker{*Ship};
    ShipLayoutModel Layout{Ship->Model(), Tracker};
};

TEST_F(ShipLayoutModelTest, AComponentNeedsFreeCellsOfItsKindAndAWeaponABarrelOfItsClass) {
    Layout.InstallComponent({3, 1}, Info(Plate), {});
    const struct {
        int Part;
        Cell Position;
        bool Fits;
    } cases[] = {
        {GunA, {0, 0}, true},    {GunA, {3, 0}, false},   {GunA, {1, 1}, false},   {AnyGun, {1, 1}, true},
        {AnyGun, {2, 1}, false}, {Plate, {2, 3}, true},   {Plate, {3, 1}, false},  {Plate, {1, 0}, false},
        {Plate, {9, -9}, false}, {Corner, {-1, 1}, true}, {Corner, {0, 1}, false},
    };
    for (const auto& [part, position, fits] : cases)
        EXPECT_EQ(Layout.IsSuitableLocation(position, Data(part)), fits) << part << "@" << position.X << position.Y;
}

TEST_F(ShipLayoutModelTest, TheLastComponentMovesIntoTheGapOfARemovedOne) {
    const auto first = Layout.InstallComponent({-1, 1}, Info(Corner), {});
    const auto second = Layout.InstallComponent({2, 1}, Info(Plate), {});
    const auto third = Layout.InstallComponent({3, 1}, Info(Plate), {});
    EXPECT_EQ(Layout.ComponentAt({1, 3}), first);

    Layout.RemoveComponent(*first);
    EXPECT_EQ(Layout.Components(), (std::vector{third, second}));
    EXPECT_TRUE(Layout.HasComponent(*third));
    EXPECT_EQ(Layout.ComponentAt({1, 3}), nullptr);
    EXPECT_THROW(Layout.RemoveComponent(*first), std::logic_error);
    EXPECT_THROW(Layout.UpdateComponent(*first, {}), std::logic_error);
}

TEST_F(ShipLayoutModelTest, LimitsCountKindsAndTags) {
    const auto unique = Layout.InstallComponent({0, 2}, Info(Unique), {});
    const auto tagged = Layout.InstallComponent({1, 2}, Info(TaggedOne), {});
    EXPECT_TRUE(Tracker.IsCompatible(Data(TaggedOne)));
    Layout.InstallComponent({2, 2}, Info(TaggedTwo), {});
    for (const int part : {Unique, TaggedOne, TaggedTwo}) EXPECT_FALSE(Tracker.IsCompatible(Data(part))) << part;

    Layout.RemoveComponent(*unique);
    Layout.RemoveComponent(*tagged);
    for (const int part : {Unique, TaggedOne, TaggedTwo}) EXPECT_TRUE(Tracker.IsCompatible(Data(part))) << part;
}

TEST_F(ShipLayoutModelTest, AKindKeepsItsKeyAndANewKindGetsTheLowestFreeOne) {
    Layout.InstallComponent({0, 2}, Info(Plate), {});
    EXPECT_EQ(Tracker.GetDefaultKey(Data(GunA)), 0);

    const auto gun = Layout.InstallComponent({0, 0}, Info(GunA), {});
    EXPECT_EQ(Tracker.GetDefaultKey(Data(AnyGun)), 1);
    Layout.UpdateComponent(*gun, {.KeyBinding = 4});
    EXPECT_EQ(Tracker.GetDefaultKey(Data(GunA)), 4);
    EXPECT_EQ(Tracker.GetDefaultKey(Data(AnyGun)), 0);
    Layout.RemoveComponent(*gun);
    EXPECT_EQ(Tracker.GetDefaultKey(Data(GunA)), 0);

    const auto first = Layout.InstallComponent({0, 0}, Info(AnyGun), {});
    Layout.InstallComponent({1, 1}, Info(AnyGun), {});
    Layout.RemoveComponent(*first);
    EXPECT_EQ(Tracker.GetDefaultKey(Data(GunA)), 1) << "The other one still has its key";
}

TEST(BarrelMapTest, AnAddedWeaponCellJoinsTheFirstBarrelBesideItAndLeadsNoFurther) {
    const GameDatabase::Layout hull("404440001");
    Constructor::ShipLayout layout(hull, true);
    ASSERT_TRUE(layout.TryAddCell(1, 0, CellType::Weapon));
    const BarrelMap barrels(layout, 2);

    EXPECT_EQ(barrels.BarrelCount(), 2);
    EXPECT_EQ((barrels[{1, 1}]), 0);
    EXPECT_EQ((barrels[{1, 0}]), 0);
    EXPECT_EQ((barrels[{2, 0}]), 1);
    EXPECT_EQ((barrels[{2, 2}]), BarrelMap::NoBarrel);
}

} // namespace
