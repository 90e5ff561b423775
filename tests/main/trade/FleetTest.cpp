#include "main/trade/Trader.h"

#include <gmock/gmock.h>

namespace {

// A new game has slots for a destroyer and two frigates.
class FleetTest : public testing::Test, protected Trader {
protected:
    FleetTest() {
        Fleet().ActiveShipGroup.Clear();
        Fleet().Ships.Clear();
    }

    Player::SharedShip InSlot(int slot) { return Fleet().ActiveShipGroup[slot]; }
    Common::Vector2 Slot(int slot) { return Find("Hangar")->Children().at(slot)->ScreenArea().Center(); }
    void ClickSlot(int slot) { Drag(Slot(slot), Slot(slot)); }
};

TEST_F(FleetTest, ButtonsSwapShipsThatFitAndLeadToTheEditorAndBack) {
    const auto old = AddShip(Kestrel, "Old"), fresh = AddShip(Kestrel, "Fresh"), huge = AddShip(Claymore, "Huge");
    Fleet().ActiveShipGroup.Add(old);
    Click("ShowFleet");

    Click("Huge");
    EXPECT_FALSE(CanPress("Install"));
    Click("Fresh");
    Click("Install");
    EXPECT_EQ(InSlot(0), fresh);

    ClickSlot(3);
    Click("Old");
    EXPECT_FALSE(CanPress("Install")) << "The slot is locked";
    ClickSlot(2);
    EXPECT_NE(Find("$EmptySlot0"), nullptr);
    Click("Old");
    Click("Install");
    EXPECT_EQ(InSlot(2), old);
    Click("Remove");
    EXPECT_EQ(InSlot(2), nullptr);

    ClickSlot(0);
    Click("Equip");
    WaitFor(*this, Game::StateType::ShipEditor);
    Wait(0.5f);
    Click("Exit");
    WaitFor(*this, Game::StateType::StarMap);
    Wait(0.5f);
    EXPECT_TRUE(IsOpen("ShipsPanel"));
}

TEST_F(FleetTest, EnterOnAChosenShipLeadsToReplace) {
    Fleet().ActiveShipGroup.Add(AddShip(Kestrel, "Old"));
    const auto fresh = AddShip(Kestrel, "Fresh");
    Click("ShowFleet");
    for (const auto key : {SDL_SCANCODE_DOWN, SDL_SCANCODE_LEFT}) Press(key);
    for (int i = 0; i < 3; ++i) Press(SDL_SCANCODE_RETURN);
    EXPECT_EQ(InSlot(0), fresh);
}

TEST_F(FleetTest, ADraggedShipLandsOnlyInASlotThatTakesIt) {
    const auto small = AddShip(Kestrel, "Small");
    AddShip(Claymore, "Huge");
    Click("ShowFleet");

    DragTo(PlaceOf("Huge"), Slot(0));
    EXPECT_NE(Find("Deny"), nullptr);
    EXPECT_EQ(Find("Allow"), nullptr);
    SendMouse(false, Slot(0));
    Frames(2);
    EXPECT_EQ(Find("Deny"), nullptr);
    DragTo(PlaceOf("Small"), Slot(3));
    EXPECT_EQ(Find("Allow"), nullptr) << "Only the slot under the pointer answers";
    SendMouse(false, Slot(3));
    Frames(2);
    Drag(PlaceOf("Small"), PlaceOf("SlotInfo"));
    EXPECT_THAT(Fleet().GetAllHangarShips(), testing::IsEmpty());

    Drag(PlaceOf("Small"), Slot(1));
    EXPECT_EQ(InSlot(1), small);
}

TEST_F(FleetTest, ShipsInTheWrongSlotsMoveOrLeaveTheSquad) {
    const auto small = AddShip(Kestrel);
    Fleet().ActiveShipGroup.Set(0, AddShip(Claymore, "Huge"));
    Fleet().ActiveShipGroup.Set(4, small);
    Click("ShowFleet");
    EXPECT_THAT(Fleet().GetAllHangarShips(), testing::ElementsAre(small));
    EXPECT_EQ(InSlot(1), small);
    EXPECT_NE(Find("Huge"), nullptr);
}

} // namespace
