#include "editor/list/ComponentTree.h"

#include "editor/Workshop.h"
#include "support/ExpectedErrors.h"

using namespace ShipEditor;
using Constructor::ComponentInfo;

namespace {

class ComponentTreeTest : public Workshop {
protected:
    ComponentInfo Variant(int id, int level) const { return {&Data(id), nullptr, {}, level}; }

    // The rows of a group: the names of groups, then the ids of components.
    static std::string Rows(const ComponentNode& node) {
        std::string text;
        for (const auto* group : node.Nodes()) text += group->GetCaption().Name + " ";
        for (const auto& component : node.Components()) text += std::to_string(component.Data().Id.Value) + " ";
        return text;
    }

    ComponentTree Tree{Database.Settings<GameDatabase::WeaponSlots>(), [](const ComponentInfo&) { return 7; }};
};

TEST_F(ComponentTreeTest, AGroupOfFewerThanThreeIsListedInItsParent) {
    const std::pair<std::vector<ComponentInfo>, const char*> cases[] = {
        {{Info(Plate), Info(Unique), Variant(Plate, 1), Info(AnyGun)}, "$GroupSpecial 4 "},
        {{Info(Plate), Variant(Plate, 1), Variant(Plate, 2), Info(Unique)}, "Plate 5 "},
        {{Info(Plate), Variant(Plate, 1), Info(Plate)}, "1 1 "},
        {{}, ""},
    };
    for (const auto& [components, rows] : cases) {
        Tree.Assign(components);
        EXPECT_EQ(Rows(Tree.Root()), rows);
    }

    Tree.Assign(cases[1].first);
    const auto* plates = Tree.Root().Nodes().at(0);
    EXPECT_EQ(plates->GetVisibleParent(), &Tree.Root());
    EXPECT_EQ(plates->GetQuantity(Info(Plate)), 7);
}

TEST_F(ComponentTreeTest, AWeaponOfAnUnknownSlotGoesToTheLastGroup) {
    const ExpectedErrors errors{"Undefined weapon slot: A"};
    Tree.Assign(std::vector{Info(GunA), Info(AnyGun), Variant(AnyGun, 1)});
    EXPECT_EQ(Rows(Tree.Root()), "$GroupWeaponAny ");
}

TEST_F(ComponentTreeTest, SatellitesAndShipsAreGroupsHoweverLittleTheyHold) {
    Tree.AddSatellites(SatelliteLocation::Left).SetVisible(false);
    Tree.AddSatellites(SatelliteLocation::Right);
    const auto& ships = Tree.AddShips(std::vector{MakeShip({At(Plate, 0, 2), At(Plate, 1, 2)})}, false);
    Tree.Assign({});

    EXPECT_EQ(Rows(Tree.Root()), "$GroupShips $GroupRightSatellite ");
    EXPECT_EQ(Rows(ships), "$GroupShip|Skiff ");
    EXPECT_EQ(ships.Nodes().at(0)->GetQuantity(Info(Plate)), 2);
}

} // namespace
