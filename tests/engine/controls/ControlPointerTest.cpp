#include "engine/controls/ControlsFixture.h"
#include "engine/controls/display/Panel.h"
#include "engine/controls/interactive/Button.h"
#include "support/ExpectedErrors.h"

using namespace Engine;
using Common::Vector2;

namespace {

std::string events;

// Notes what reaches it, and takes drags if it is told to.
class Spy : public Control {
public:
    bool TakesDrags = false;
    bool TakesPresses = true;
    Spy* HandsDragsTo = nullptr;

protected:
    void Note(const char* what) { events += Name() + "." + what + " "; }

    void Created() override { Note("created"); }
    void Enabled() override { Note("enabled"); }
    void Disabled() override { Note("disabled"); }
    bool Hits(Vector2 point) const override { return Area().Contains(point); }
    bool PointerDown(PointerEvent&) override {
        if (TakesPresses) Note("down");
        return TakesPresses;
    }
    void PointerUp(PointerEvent&) override { Note("up"); }
    void PointerClick(PointerEvent&) override { Note("click"); }
    bool BeginDrag(PointerEvent& event) override {
        if (HandsDragsTo) event.DragTarget = HandsDragsTo;
        if (TakesDrags) Note("begin");
        return TakesDrags;
    }
    void Drag(PointerEvent&) override { Note("drag"); }
    void EndDrag(PointerEvent&) override { Note("end"); }
};

class ControlPointerTest : public ControlsFixture {
protected:
    // A list of 400 by 400 at the lower left with an item of 200 by 200 in its corner.
    ControlPointerTest() {
        Place(List, Tree, "list", 400);
        Place(Item, List, "item", 200);
        Frame();
        events.clear();
    }
    void Place(Spy& spy, Control& parent, const char* name, float size) {
        spy.SetName(name);
        spy.SetWidth(size);
        spy.SetHeight(size);
        spy.SetPivot({0, 0});
        parent.Attach(spy);
    }
    std::string Heard() { return std::exchange(events, ""); }

    Spy List, Item;
};

TEST_F(ControlPointerTest, ADragOfTheListTakesBackThePressOfItsItem) {
    List.TakesDrags = true;
    Press({100, 100});
    Move({105, 100});
    Lift({105, 100});
    EXPECT_EQ(Heard(), "item.down item.up item.click ");

    Press({100, 100});
    EXPECT_TRUE(Tree.Holds(Pointer::Mouse));
    Move({115, 100});
    Move({120, 100});
    Lift({100, 100});
    EXPECT_EQ(Heard(), "item.down list.begin item.up list.drag list.drag list.end ");

    Press({100, 100});
    Lift({300, 300});
    EXPECT_EQ(Heard(), "item.down item.up ");

    Item.TakesPresses = false;
    Press({100, 100});
    Lift({100, 100});
    EXPECT_EQ(Heard(), "list.down list.up list.click ");

    Press({1000, 100});
    EXPECT_FALSE(Tree.Holds(Pointer::Mouse));
}

TEST_F(ControlPointerTest, WhoeverBeginsADragMayHandItOver) {
    Item.TakesDrags = true;
    Item.HandsDragsTo = &List;
    Press({100, 100});
    Move({100, 150});
    Lift({100, 150});
    EXPECT_EQ(Heard(), "item.down item.begin item.up list.drag list.end ");
}

TEST_F(ControlPointerTest, FingersKeepTheirNumbersAndGoUpWithTheFocus) {
    auto finger = [&](Uint32 type, SDL_FingerID id, float x, float y) {
        SDL_Event event = {};
        event.type = type;
        event.tfinger.fingerId = id;
        event.tfinger.x = x;
        event.tfinger.y = y;
        Send(event);
    };
    finger(SDL_FINGERDOWN, 900, 0.1f, 0.9f); // on the item
    finger(SDL_FINGERDOWN, 17, 0.2f, 0.75f); // on the list
    EXPECT_EQ(Devices.Pointers()[1].Id, 2);
    EXPECT_EQ(Devices.Pointers()[1].Position, (Vector2{320, 225}));
    finger(SDL_FINGERUP, 900, 0.1f, 0.9f);
    EXPECT_EQ(Devices.Pointers()[0].Id, 2);
    EXPECT_EQ(Heard(), "item.down list.down item.up item.click ");

    SDL_Event away = {};
    away.type = SDL_WINDOWEVENT;
    away.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    Send(away);
    finger(SDL_FINGERUP, 17, 0.2f, 0.75f);
    EXPECT_EQ(Heard(), "list.up ");
    EXPECT_TRUE(Devices.Pointers().empty());

    SDL_Event mouse = {}; // a phone reports it a second time
    mouse.type = SDL_FINGERDOWN;
    mouse.tfinger.touchId = SDL_MOUSE_TOUCHID;
    Send(mouse);
    EXPECT_TRUE(Devices.Pointers().empty());
}

TEST_F(ControlPointerTest, HiddenControlsLoseTheirFingersAndRemovedOnesAreGone) {
    Press({100, 100});
    Item.SetActive(false);
    Lift({100, 100});
    EXPECT_EQ(Heard(), "item.down item.disabled ");
    Item.SetActive(true);
    EXPECT_EQ(Heard(), "item.enabled ");

    // A button may close the window that it stands in.
    auto& window = Tree.Add<Panel>();
    auto& button = window.Add<Button>();
    button.OnClick = [&] { window.Remove(); };
    Frame();
    Click(button);
    EXPECT_EQ(Tree.Children().size(), 1u);
    EXPECT_TRUE(Tree.IsOver({100, 100}));
    List.SetPointers(false);
    EXPECT_FALSE(Tree.IsOver({100, 100}));
}

TEST_F(ControlPointerTest, HalfOfADoubleTapClicksNothingThatHasComeToLight) {
    int answers = 0;
    auto& answer = Tree.Add<Button>();
    answer.SetHeight(900);
    answer.OnClick = [&] {
        ++answers;
        answer.SetActive(false);
    };
    const auto tap = [this](Vector2 place) {
        Press(place);
        Lift(place);
        return Heard();
    };
    Frame();
    EXPECT_EQ(tap({100, 100}), "");
    EXPECT_EQ(tap({110, 90}), "item.down item.up ");
    EXPECT_EQ(tap({100, 100}), "item.down item.up item.click ") << "no double tap has three halves";

    Frame(0.3f);
    for (int i = 0; i < 2; ++i) {
        answer.SetActive(true); // to the next question
        tap({100, 100});
    }
    EXPECT_EQ(answers, 2);

    for (const auto& [pause, place] : {std::pair(0.3f, Vector2{100, 100}), {0.0f, Vector2{180, 100}}}) {
        Frame(0.3f);
        answer.SetActive(true);
        tap({100, 100});
        Frame(pause);
        EXPECT_EQ(tap(place), "item.down item.up item.click ") << "another tap, after " << pause << " s";
    }
}

TEST_F(ControlPointerTest, OnlyWhatCanBePressedIsClicked) {
    const ExpectedErrors errors{"Engine::Button: expected by the test"};
    auto& window = Tree.Add<Panel>();
    auto& button = window.Add<Button>();
    int clicks = 0;
    button.OnClick = [&] { ++clicks; };
    Frame();
    Click(button);
    window.SetInteractable(false);
    Click(button);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(button.Opacity(), 1); // behind another window it looks as before
    button.SetInteractable(false);
    EXPECT_LT(button.Opacity(), 0.5f);
    button.OnClick = [] { throw std::runtime_error("expected by the test"); };
    button.SetInteractable(true);
    window.SetInteractable(true);
    Click(button); // is logged, and the frame goes on
}

TEST_F(ControlPointerTest, AFormMayEndUnderTheMouse) {
    struct Card : Form {
        Button Buy{*this, "buy"};
        Panel Frame{*this, "frame"}; // ends before what stands in it
    };
    auto card = std::make_unique<Card>();
    Layout::Parse(R"(<form><panel name="frame"><button name="buy"/></panel></form>)", "card.xml")
        .Build(*card, Tree.Vocabulary());
    Tree.Attach(*card);
    Frame();
    Press({100, 100});
    card.reset();
    Lift({100, 100});
    EXPECT_EQ(Heard(), "");
}

} // namespace
