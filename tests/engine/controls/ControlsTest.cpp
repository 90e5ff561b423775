#include "engine/controls/ControlsFixture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/interactive/Drawer.h"
#include "engine/controls/interactive/DropDown.h"
#include "engine/controls/interactive/Link.h"
#include "engine/controls/interactive/Slider.h"
#include "engine/controls/interactive/TextField.h"
#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/scrolling/ListScrollRect.h"
#include "engine/controls/Transition.h"

#include <gmock/gmock.h>

using namespace Engine;
using Common::Vector2;

namespace {

class ControlsTest : public ControlsFixture {
protected:
    std::string Heard() { return std::exchange(Events, ""); }
    template <class T> T& The(std::string_view name) { return dynamic_cast<T&>((*this)[name]); }
    void Type(const char* text) {
        SDL_Event event = {};
        event.type = SDL_TEXTINPUT;
        SDL_strlcpy(event.text.text, text, sizeof event.text.text);
        Send(event);
    }
    static SDL_Event KeyEvent(Uint32 type, SDL_Scancode code) {
        SDL_Event event = {};
        event.type = type;
        event.key.keysym.scancode = code;
        return event;
    }
    void Key(SDL_Scancode code) {
        Send(KeyEvent(SDL_KEYDOWN, code));
        Send(KeyEvent(SDL_KEYUP, code));
    }

    std::string Events;
};

TEST_F(ControlsTest, TheToggleThatGoesOffReportsBeforeTheOneThatComesOn) {
    Open(R"(<window><choice name="choice"><column>
        <toggle name="a" on="yes"/><toggle name="b"/><toggle name="c"/></column></choice></window>)");
    for (std::string name : {"a", "b", "c"})
        The<Toggle>(name).OnChanged = [=, this](bool on) { Events += name + (on ? "+ " : "- "); };
    auto& choice = The<ToggleGroup>("choice");
    choice.OnChanged = [&](int index) { Events += std::to_string(index) + " "; };
    Tree.Vocabulary().Play = [this](std::string_view sound) { Events.append(sound).append(" "); };

    Click(The<Toggle>("b"));
    EXPECT_EQ(Heard(), "click a- b+ 1 ");
    Click(The<Toggle>("b")); // one must be on
    The<Toggle>("b").Set(true);
    EXPECT_EQ(Heard(), "");
    choice.Set(2);
    EXPECT_EQ(Heard(), "click b- c+ 2 ");
    choice.SetSilently(0);
    EXPECT_EQ(Heard(), "");
    EXPECT_EQ(choice.Value(), 0);
    choice.SetAllowNone(true);
    Click(The<Toggle>("a"));
    EXPECT_EQ(Heard(), "a- -1 ");
    for (int i = 0; i < 2; ++i) Click(The<Toggle>("a"));
    EXPECT_EQ(Heard(), "click a+ 0 ") << "Half of a double click undoes nothing";
}

TEST_F(ControlsTest, ASliderFollowsTheFingerAndKeepsItsRange) {
    Open(R"(<window><slider name="s" anchor="top left" width="518" max="10" whole="yes"/></window>)");
    auto& slider = The<Slider>("s");
    slider.OnChanged = [&](float value) { Events += std::to_string(int(value)) + " "; };
    float y = slider.ScreenArea().Center().Y;
    Press({9 + 250, y});
    Move({9 + 310, y});
    Move({2000, y});
    Lift({2000, y});
    slider.Set(10);
    slider.Set(-3);
    slider.SetSilently(4);
    EXPECT_EQ(Heard(), "5 6 10 0 ");
}

TEST_F(ControlsTest, ASliderLeavesAFingerThatGoesUpOnlyToAListThatScrolls) {
    for (bool scrolls : {false, true}) {
        auto& form = Open(R"(<window><scroll name="list" anchor="top left" width="518" height="300"><column>
            <stack height="100"/><slider name="s"/><stack name="rest"/></column></scroll></window>)");
        (*this)["rest"].SetHeight(scrolls ? 900 : 0);
        Frame();
        auto& slider = The<Slider>("s");
        const auto start = slider.ScreenArea().Center();
        Press(start);
        Move(start + Vector2{0, 20});
        Move(start + Vector2{400, 40});
        Lift(start + Vector2{400, 40});
        EXPECT_EQ(slider.Value(), scrolls ? 0 : 1);
        EXPECT_EQ(The<ScrollView>("list").Position(Axis::Vertical) > 0, scrolls);
        form.Remove();
    }
}

TEST_F(ControlsTest, ATextFieldReportsThePlayerAndNotTheCode) {
    Open(R"(<window><field name="f" anchor="top left" width="300" max-length="6"/></window>)");
    auto& field = The<TextField>("f");
    field.OnChanged = [&](const std::string& text) { Events += text + "|"; };
    field.OnEndEdit = [&](const std::string& text) { Events += "end " + text; };
    field.Set("ab");
    Type("ignored without the focus");
    Click(field);
    Key(SDL_SCANCODE_END);
    Type("ё");
    Key(SDL_SCANCODE_LEFT);
    Key(SDL_SCANCODE_BACKSPACE);
    Type("12345\n");
    Key(SDL_SCANCODE_RETURN);
    EXPECT_EQ(Heard(), "abё|aё|a1234ё|end a1234ё");
    Type("x");
    EXPECT_EQ(field.Get(), "a1234ё");

    // A slow frame brings the last letter together with the click that ends the writing.
    Click(field);
    Key(SDL_SCANCODE_BACKSPACE);
    SDL_Event letter = {.type = SDL_TEXTINPUT};
    letter.text.text[0] = 'z';
    Devices.Handle(letter);
    Press({1000, 100});
    EXPECT_EQ(Tree.Focus(), nullptr);
    EXPECT_EQ(std::ranges::count(field.Get(), 'z'), 1) << field.Get();

    // A whole book from the clipboard is cut to what fits, without a wait.
    field.Set("");
    Click(field);
    std::string book;
    for (int i = 0; i < 500'000; ++i) book += "ё\n";
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0);
    SDL_SetClipboardText(book.c_str());
    Send(KeyEvent(SDL_KEYDOWN, SDL_SCANCODE_LCTRL));
    Key(SDL_SCANCODE_V);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    EXPECT_EQ(field.Get(), "ёёёёёё");

    Key(SDL_SCANCODE_ESCAPE);
    EXPECT_EQ(Tree.Focus(), nullptr);
}

TEST_F(ControlsTest, ADropDownOpensOverEverythingAndClosesWithWhateverComes) {
    auto& form = Open(R"(<window><dropdown name="d" anchor="bottom" /></window>)");
    auto& languages = The<DropDown>("d");
    languages.OnChanged = [&](int index) { Events += std::to_string(index) + " "; };
    languages.SetOptions({{"English", {}}, {"Deutsch", Sprite(Texture::Placeholder())}, {"Русский", {}}});
    EXPECT_EQ(languages.Value(), 0);

    Click(languages);
    ASSERT_TRUE(languages.IsOpen());
    ASSERT_EQ(Tree.Children().size(), 2u);
    EXPECT_EQ(Tree.Children().front(), &form); // the list lies over the windows
    Click(languages);                          // beside the list
    EXPECT_FALSE(languages.IsOpen());

    Click(languages);
    Frame();
    Press({800, languages.ScreenArea().Top() + 8 + 28});
    Lift({800, languages.ScreenArea().Top() + 8 + 28});
    EXPECT_FALSE(languages.IsOpen());
    EXPECT_EQ(Heard(), "2 ");
    languages.Set(1);
    languages.SetSilently(0);
    EXPECT_EQ(Heard(), "1 ");

    Click(languages);
    Devices.Handle(KeyEvent(SDL_KEYDOWN, SDL_SCANCODE_ESCAPE));
    Tree.Tick(0);
    EXPECT_FALSE(languages.IsOpen());
    EXPECT_FALSE(Devices.WasPressed(Input::Escape)); // no window closes with it
    Devices.BeginFrame();

    Click(languages);
    form.SetInteractable(false); // a dialog opens over its window
    Frame();
    EXPECT_FALSE(languages.IsOpen());
    form.SetInteractable(true);
    Click(languages);
    form.Remove();
    Frame();
    EXPECT_TRUE(Tree.Children().empty());
}

TEST_F(ControlsTest, AFingerThatStopsARunningListPressesNothingInIt) {
    Open(R"(<window><scroll name="s" anchor="top left" width="400" height="300">
        <column><button name="b" height="1500"/></column></scroll></window>)");
    int clicks = 0;
    The<Button>("b").OnClick = [&] { ++clicks; };
    const auto tap = [&] {
        for (const Uint32 type : {SDL_FINGERDOWN, SDL_FINGERUP})
            Send({.tfinger = {.type = type, .x = 0.1f, .y = 0.1f}});
    };
    The<ScrollView>("s").SetVelocity(Axis::Vertical, 500);
    tap();
    EXPECT_EQ(clicks, 0);
    tap();
    EXPECT_EQ(clicks, 1);
}

TEST_F(ControlsTest, ScrolledContentsFollowTheFingerRunOnAndSpringBack) {
    Open(R"(<window><scroll name="s" anchor="top left" width="400" height="300">
        <column><button name="top" height="600"/><stack height="900"/></column></scroll></window>)");
    auto& view = The<ScrollView>("s");
    auto position = [&] { return view.Position(Axis::Vertical); };
    Press({200, 650});
    Move({200, 665});
    for (int i = 1; i <= 5; ++i) Move({200, 665.0f + 20 * float(i)});
    EXPECT_FLOAT_EQ(position(), 115);
    Lift({200, 765});
    float left = position();
    for (int i = 0; i < 50; ++i) Frame();
    EXPECT_GT(position(), left + 100);

    view.SetPosition(Axis::Vertical, 100);
    view.SetVelocity(Axis::Vertical, 500);
    Press({200, 750}); // a finger stops it, also one that comes down on a button
    Lift({200, 750});
    EXPECT_EQ(position(), 100);

    view.SetShare(Axis::Vertical, 0);
    Press({200, 750});
    Move({200, 700});
    Move({200, 600});
    EXPECT_LT(position(), -30);
    EXPECT_GT(position(), -150); // less than the finger's way
    Lift({200, 610});
    for (int i = 0; i < 50; ++i) Frame();
    EXPECT_EQ(position(), 0);

    SDL_Event wheel = {};
    wheel.type = SDL_MOUSEWHEEL;
    wheel.wheel.preciseY = -1;
    Send(wheel);
    for (int i = 0; i < 50; ++i) Frame();
    EXPECT_GT(position(), 50);
    view.SetPosition(Axis::Vertical, 5000);
    EXPECT_EQ(position(), 1200);
}

struct NumberRow : Form {
    Text Number{*this, "number"};
};
struct Store : Form {
    LongList<NumberRow> Goods{*this, "goods"};
};

class LongListTest : public ControlsTest {
protected:
    void Show(int count, int heightStep = 0) {
        Goods().Show(count, [=, this](NumberRow& row, int index) {
            ++Filled;
            row.Number.Set(std::to_string(index));
            row.SetHeight(float(50 + index % 7 * heightStep));
        });
        Frame();
    }
    LongList<NumberRow>& Goods() { return _store.Goods; }
    // The rows in sight, each with its distance from the list's upper edge.
    std::string Rows() {
        std::map<int, int> rows;
        for (auto* row : Goods().Children().back()->Children())
            if (row->IsActive())
                rows[std::stoi(static_cast<NumberRow*>(row)->Number.Get())] =
                    int(std::lround(Goods().ScreenArea().Top() - row->ScreenArea().Top()));
        std::string text;
        for (auto [number, place] : rows) text += std::to_string(number) + "@" + std::to_string(place) + " ";
        return text;
    }

    int Filled = 0;

private:
    Store& _store = Open<Store>(R"(<window><longlist name="goods" anchor="top left" width="400" height="300">
        <template><text name="number"/></template></longlist></window>)");
};

TEST_F(LongListTest, OnlyRowsInSightExist) {
    Show(1000);
    EXPECT_EQ(Rows(), "0@0 1@50 2@100 3@150 4@200 5@250 ");
    EXPECT_EQ(Filled, 6);
    Goods().SetPosition(Axis::Vertical, 25);
    EXPECT_EQ(Filled, 7);
    Goods().SetPosition(Axis::Vertical, 50);
    Frame();
    EXPECT_EQ(Filled, 7);
    EXPECT_EQ(Rows(), "1@0 2@50 3@100 4@150 5@200 6@250 ");
    Goods().SetShare(Axis::Vertical, 1);
    EXPECT_EQ(Rows(), "994@0 995@50 996@100 997@150 998@200 999@250 ");
    EXPECT_LE(Goods().Children().back()->Children().size(), 7u);
    EXPECT_FLOAT_EQ(Goods().Bar(Axis::Vertical).Size(), 0.1f);
}

TEST_F(LongListTest, ItKeepsItsPlaceWhenItsItemsChange) {
    Show(1000);
    Goods().GoToListItem(500);
    Goods().SetPosition(Axis::Vertical, Goods().Position(Axis::Vertical) + 20);
    Show(900);
    EXPECT_THAT(Rows(), testing::StartsWith("500@-20 501@30 "));
    Show(10); // fewer than were in sight
    EXPECT_EQ(Rows(), "4@0 5@50 6@100 7@150 8@200 9@250 ");
    Show(2);
    EXPECT_EQ(Rows(), "0@0 1@50 ");
    Show(0);
    EXPECT_EQ(Rows(), "");
    EXPECT_NO_THROW(Goods().GoToListItem(7));
    Show(3);
    EXPECT_THROW(Goods().GoToListItem(3), std::out_of_range);
    EXPECT_THROW(Goods().ScrollToListItem(-1), std::out_of_range);
}

TEST_F(LongListTest, ARowShowsTheSameItemAfterARefresh) {
    Show(6);
    Show(3);
    const auto rowOfOne = [this] {
        const auto& rows = Goods().Children().back()->Children();
        return *std::ranges::find_if(rows, [](const Control* row) {
            return row->IsActive() && static_cast<const NumberRow*>(row)->Number.Get() == "1";
        });
    };
    const auto* row = rowOfOne();
    Show(3);
    EXPECT_EQ(rowOfOne(), row);
}

TEST_F(LongListTest, RowsOfAllSizesPassWithoutAJump) {
    Show(200, 15); // 50 to 140 high
    auto at = [&](int number) {
        auto rows = Rows();
        auto place = rows.find(" " + std::to_string(number) + "@");
        return place == rows.npos ? -1000 : std::stoi(rows.substr(rows.find('@', place) + 1));
    };
    Goods().GoToListItem(100);
    // Upwards row by row, each moves as far as the list.
    for (int i = 0; i < 400; ++i) {
        int before = at(95);
        float position = Goods().Position(Axis::Vertical);
        Goods().SetPosition(Axis::Vertical, position - 30);
        Frame();
        if (before > 0 && before < 200 && position > 30) {
            EXPECT_NEAR(at(95), before + 30, 1);
        }
    }
    EXPECT_THAT(Rows(), testing::StartsWith("0@0 1@50 2@115 "));

    Goods().ScrollToListItem(150, ListAnchor::End, 0, 500);
    for (int i = 0; i < 10; ++i) Frame();
    EXPECT_EQ(at(150), -1000); // on its way
    for (int i = 0; i < 20; ++i) Frame();
    EXPECT_NEAR(at(150), 300 - (50 + 150 % 7 * 15), 1);
}

TEST_F(LongListTest, ItArrivesWhereItIsSentHoweverWrongItsEstimateWas) {
    Goods().SetSpacing(8);
    Show(1000, 15);
    for (int index : {35, 903, 500, 4, 999}) {
        Goods().ScrollToListItem(index, ListAnchor::End);
        for (int i = 0; i < 10; ++i) Frame();
        EXPECT_THAT(Rows(),
                    testing::EndsWith(std::to_string(index) + "@" + std::to_string(250 - index % 7 * 15) + " "));
    }
    Goods().SetVelocity(Axis::Vertical, 1000); // still running from a finger
    Goods().GoToListItem(35);
    Frame();
    EXPECT_THAT(Rows(), testing::StartsWith("35@0 "));
    Goods().SetPadding({.Top = 20, .Bottom = 20});
    Frame();
    Goods().SetShare(Axis::Vertical, 0);
    EXPECT_THAT(Rows(), testing::StartsWith("0@20 "));
    Goods().SetShare(Axis::Vertical, 1);
    EXPECT_THAT(Rows(), testing::EndsWith(" 999@155 "));
}

TEST_F(LongListTest, ItOpensAtTheItemThatWasAskedForBeforeItHadRoom) {
    for (bool travels : {false, true}) {
        auto& store = Tree.Add<Store>();
        Layout::Parse(R"(<window><longlist name="goods" scroll="across">
            <template width="50"><text name="number"/></template></longlist></window>)",
                      "test.xml")
            .Build(store, Tree.Vocabulary());
        store.Goods.Show(1000, [](NumberRow& row, int index) { row.SetName("item " + std::to_string(index)); });
        travels ? store.Goods.ScrollToListItem(500) : store.Goods.GoToListItem(500);
        Frame();
        Frame();
        auto* item = Find(store, "item 500");
        ASSERT_NE(item, nullptr);
        EXPECT_EQ(item->ScreenArea().X, 0);
        store.Remove();
    }
}

TEST_F(LongListTest, AFillerMayFailOrChangeTheItems) {
    int count = 100;
    auto fill = [&](NumberRow& row, int index) {
        row.Number.Set(std::to_string(index));
        row.SetHeight(50);
        if (index == 8 && count == 100) throw std::runtime_error("expected by the test");
        if (index == 3 && std::exchange(count, 50) == 100) Goods().RefreshContent();
    };
    Goods().Show(count, fill);
    Frame();
    EXPECT_EQ(Rows(), "0@0 1@50 2@100 3@150 4@200 5@250 ");
    count = 100;
    EXPECT_THROW(Goods().SetPosition(Axis::Vertical, 200), std::runtime_error);
    count = 50;
    Frame();
    EXPECT_EQ(Rows(), "4@0 5@50 6@100 7@150 8@200 9@250 ");
}

TEST_F(LongListTest, ItAsksForNoItemThatIsGoneWhileARefreshIsDue) {
    int count = 100;
    auto fill = [&](NumberRow& row, int index) {
        EXPECT_LT(index, count);
        row.Number.Set(std::to_string(index));
        row.SetHeight(50);
    };
    Goods().Show(count, fill);
    Frame();
    count = 6;
    Goods().MarkForRefresh();
    Goods().SetPosition(Axis::Vertical, 400); // fingers come before the list's own turn
    count = 100;
    Frame();
    EXPECT_THAT(Rows(), testing::StartsWith("8@0 9@50 "));
}

// Every third item is a heading.
struct Catalogue : Form, IContentFiller {
    struct Heading : Form {};
    struct Entry : Form {};

    Control* GetListItem(int index, int itemType, Control* row) override {
        if (row && (dynamic_cast<Heading*>(row) != nullptr) != (itemType == 0))
            ADD_FAILURE() << "a row of another type";
        if (!row) row = &Parts.MakeRow(itemType);
        row->SetName(std::to_string(First + index));
        return row;
    }
    int GetItemCount() override { return 300 - First; }
    int GetItemType(int index) override { return (First + index) % 3 == 0 ? 0 : 1; }

    int First = 3;
    MixedList<Heading, Entry> Parts{*this, "parts"};
};

TEST_F(ControlsTest, RowsOfSeveralTypesAndAFingerThatHoldsTheList) {
    auto& catalogue = Open<Catalogue>(R"(<window><longlist name="parts" anchor="top left" width="400" height="300">
        <template height="30"/><template height="60"/></longlist></window>)");
    catalogue.Parts.RebuildContent(catalogue);
    Frame();
    Press({200, 800});
    Move({200, 820});
    Move({200, 845});
    float before = (*this)["5"].ScreenArea().Y;
    catalogue.First = 0; // other items; the list stays where it is, and in the hand
    catalogue.Parts.RefreshContent();
    Move({200, 855});
    EXPECT_NEAR((*this)["2"].ScreenArea().Y, before + 10, 0.1f);
    Lift({200, 855});
    for (float share : {1.0f, 0.3f, 0.0f}) {
        catalogue.Parts.SetShare(Axis::Vertical, share);
        Frame();
    }
    EXPECT_EQ((*this)["0"].ScreenArea().Top(), 900);
}

TEST_F(ControlsTest, ALinkSpansItsPoints) {
    struct Case {
        Vector2 From, To;
        bool RightToLeft;
    };
    for (auto [from, to, rightToLeft] : {Case{{100, 50}, {20, 80}, true}, Case{{20, 50}, {100, 80}, false}}) {
        auto& line = Tree.Add<StraightLink>();
        line.SetPoints(from, to);
        Frame();
        EXPECT_EQ(line.ScreenArea(), (Common::Rect{20, 50, 80, 30}));
        EXPECT_EQ(line.RightToLeft(), rightToLeft);
    }
}

TEST_F(ControlsTest, ACurveLeavesUprightInPiecesAsLongAsItIsWide) {
    struct Curve : CurvedLink {
        using CurvedLink::PaintStroke;
    } curve;
    for (auto [width, pieces] : {std::pair(10.0f, 30u), {40.0f, 20u}, {0.0f, 20u}}) {
        Shape shape;
        curve.SetStroke(width);
        curve.PaintStroke(shape, {0, 0}, {180, 240});
        ASSERT_EQ(shape.Corners.size(), 4 * pieces);
        EXPECT_EQ(shape.Corners.front().Position, (Vector2{-width / 2, 0}));
        EXPECT_EQ(shape.Corners[3].Position, shape.Corners[4].Position); // without a gap
        EXPECT_NEAR((shape.Corners.back().Position - (Vector2{180, 240})).Length(), width / 2, 0.01f);
    }
}

TEST_F(ControlsTest, APanelComesSlowerThanItGoes) {
    auto& panel = Tree.Add<Control>();
    Transition way(panel);
    way.Show(true);
    EXPECT_EQ(panel.Opacity(), 0);
    way.Tick(0.17f);
    EXPECT_TRUE(way.IsRunning());
    way.Tick(0.02f);
    EXPECT_FALSE(way.IsRunning());
    EXPECT_EQ(panel.Shift(), Vector2());
    way.Show(false);
    way.Tick(0.13f);
    EXPECT_FALSE(way.IsRunning());
    EXPECT_EQ(panel.Opacity(), 0);
}

TEST_F(ControlsTest, ADrawerComesWhenItIsCalledAndLeavesByItself) {
    struct Map : Form {
        Drawer Cargo{*this, "cargo"};
    };
    auto& map = Open<Map>(R"(<window><stack name="side"><drawer name="cargo" close-after="1"/></stack></window>)");
    std::string heard;
    map.Cargo.OnOpened = [&] { heard += "open "; };
    map.Cargo.OnClosing = [&] { heard += map.Cargo.IsOpen() ? "still open " : "closing "; };
    map.Cargo.OnClosed = [&] { heard += "closed "; };
    map.Cargo.Open();
    Frame(0.3f);
    EXPECT_EQ(heard, "open ");
    Frame(0.8f);
    EXPECT_EQ(heard, "open closing ");
    EXPECT_FALSE(map.Cargo.TakesPointers());
    map.Cargo.Open(); // comes back on its way out, and stays its time anew
    Frame(0.9f);
    EXPECT_TRUE(map.Cargo.IsOpen());
    EXPECT_TRUE(map.Cargo.TakesPointers());

    // Whoever hides what it stands in doesn't leave it half closed.
    heard.clear();
    map.Cargo.Close();
    (*this)["side"].SetActive(false);
    EXPECT_EQ(heard, "closing closed ");
    (*this)["side"].SetActive(true);
    EXPECT_FALSE(map.Cargo.IsShown());
}

TEST_F(ControlsTest, WhatBlinksNeverGoesOut) {
    Open(R"(<window><blinker name="alarm" speed="0.5"/></window>)");
    float least = 1, most = 0;
    for (int i = 0; i < 100; ++i) {
        Frame(0.02f);
        least = std::min(least, (*this)["alarm"].Opacity());
        most = std::max(most, (*this)["alarm"].Opacity());
    }
    EXPECT_NEAR(least, 0.5f, 0.01f);
    EXPECT_NEAR(most, 1, 0.01f);
}

} // namespace
