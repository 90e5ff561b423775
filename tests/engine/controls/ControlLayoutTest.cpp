#include "engine/controls/ControlsFixture.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/layout/Groups.h"
#include "engine/controls/scrolling/List.h"
#include "support/ExpectedErrors.h"

#include <gmock/gmock.h>

#include <sstream>

using namespace Engine;

namespace {

class ControlLayoutTest : public ControlsFixture {
protected:
    // "left top width height" of the controls that are named with a letter each, inside their parents.
    std::string Places(std::string_view names) {
        std::ostringstream text;
        for (char name : names) {
            auto& control = (*this)[std::string(1, name)];
            text << name << ' ' << control.Start(Axis::Horizontal) << ' ' << control.Start(Axis::Vertical) << ' '
                 << control.Width() << ' ' << control.Height() << "; ";
        }
        return text.str();
    }
};

TEST_F(ControlLayoutTest, GroupsPlaceTheirChildren) {
    struct Case {
        std::string Group, Children, Expected;
    };
    std::string box = R"(<stack name="a" width="20" height="10"/><stack name="b" width="30" height="10"/>)";
    const Case cases[] = {
        {R"(row pad="5" gap="10")", box, "a 5 45 20 10; b 35 45 30 10; "},
        {R"(row align="end")", box, "a 250 45 20 10; b 270 45 30 10; "},
        // Growing shares what is left over; too little room shrinks towards the smallest sizes.
        {R"(row)", R"(<stack name="a" grow="1"/><stack name="b" grow="2"/>)", "a 0 0 100 100; b 100 0 200 100; "},
        {R"(column)", R"(<stack name="a" min-height="80"/><stack name="b" height="40"/>)",
         "a 0 0 300 80; b 0 80 300 40; "},
        {R"(stack pad="10 20")",
         R"(<stack name="a"/><stack name="b" anchor="top right" width="50" height="20" x="-5"/>)",
         "a 20 10 260 80; b 225 10 50 20; "},
        {R"(grid columns="2" gap="10" cell="10 30")", R"(<stack/><stack name="a"/><stack name="b"/>)",
         "a 155 0 145 30; b 0 40 145 30; "},
        {R"(grid cell="90 30" gap="10")", R"(<stack name="a"/><stack/><stack/><stack name="b"/>)",
         "a 0 0 90 30; b 0 40 90 30; "},
        {R"(table columns="1 2" rows="1 1" gap="10" pad="5 -5")",
         R"(<stack/><stack name="a"/><stack/><stack name="b"/><stack name="c"/>)",
         "a 105 5 200 40; b 105 55 200 40; c -5 0 100 0; "},
        {R"(row)", R"(<stack name="a" width="290"/><field name="b" hint="A long text scrolls" grow="1"/>)",
         "a 0 0 290 100; b 290 24 10 52; "},
        // Hidden and floating children take no part.
        {R"(row)",
         R"(<stack width="9" hidden="yes"/><stack name="a" floating="yes"/><stack name="b" width="9" height="9"/>)",
         "a 0 0 300 100; b 0 45.5 9 9; "},
    };
    for (const auto& [group, children, expected] : cases) {
        auto& form = Open("<window><" + group + R"( width="300" height="100">)" + children + "</" +
                          group.substr(0, group.find(' ')) + "></window>");
        EXPECT_THAT(Problems, testing::IsEmpty());
        EXPECT_EQ(Places(expected.find("c ") == expected.npos ? "ab" : "abc"), expected) << group;
        form.Remove();
        Frame();
    }
}

TEST_F(ControlLayoutTest, EqualItemsSizeTheirGroupByItsOtherSide) {
    Open(R"(<window><equalrow name="a" anchor="left" gap="10" aspect="1.5">
        <stack/><stack/><stack/><stack name="b"/></equalrow></window>)");
    EXPECT_EQ(Places("ab"), "a 0 0 5430 900; b 4080 0 1350 900; ");
    Tree.Resize({1600, 100});
    Frame();
    EXPECT_EQ(Places("ab"), "a 0 0 630 100; b 480 0 150 100; ");
}

TEST_F(ControlLayoutTest, SquaresScatterAlikeForTheSameSeed) {
    const std::string xml =
        R"(<window><scatter seed="7" sizes="20 60"><stack name="a"/><stack name="b"/></scatter></window>)";
    auto& first = Open(xml);
    auto places = Places("ab");
    EXPECT_EQ((*this)["a"].Width(), (*this)["a"].Height());
    first.Remove();
    Open(xml);
    EXPECT_EQ(Places("ab"), places);
}

TEST_F(ControlLayoutTest, TextsWrapAndPushWhatIsBelow) {
    Open(
        R"(<window><column anchor="top left" width="200"><text name="a" text="word"/><stack name="b"/></column></window>)");
    float oneLine = (*this)["a"].Height();
    dynamic_cast<Text&>((*this)["a"]).Set("many words that never fit into one single line of this width");
    Frame();
    EXPECT_GE((*this)["a"].Height(), 3 * oneLine);
    EXPECT_EQ((*this)["b"].Start(Axis::Vertical), (*this)["a"].Height());
}

TEST_F(ControlLayoutTest, AnIconStandsBesideACentredCaption) {
    Open(R"(<window><button name="fly" text="Fly" align="center" width="600"/></window>)");
    auto& button = dynamic_cast<Button&>((*this)["fly"]);
    button.Icon();
    Frame();
    EXPECT_GT(button.Icon().ScreenArea().X - button.ScreenArea().X, 200);
    EXPECT_NEAR(button.Caption().ScreenArea().X - button.Icon().ScreenArea().Right(), 16, 0.1f);
    EXPECT_NEAR(button.Icon().ScreenArea().X + button.Caption().ScreenArea().Right(),
                2 * button.ScreenArea().Center().X, 0.1f);
}

class Flight : public Form {
public:
    Text Fuel{*this, "fuel"};
    Button Fly{*this, "fly"};
    Text Missing{*this, "missing"};
};

TEST_F(ControlLayoutTest, MembersTakeTheirPlacesAndAllProblemsComeAtOnce) {
    const ExpectedErrors errors{"test.xml:"};
    Tree.Vocabulary().Text = [](std::string_view key) { return "<" + std::string(key) + ">"; };
    Tree.Vocabulary().Attribute = [](Control&, std::string_view name, std::string_view) { return name == "close"; };
    auto& form = Open<Flight>(R"(<window><column>
        <text name="fuel" text="$Fuel"/> <text name="fly" colour="red"/> <knob/> <button close="ok" width="wide"/>
        </column></window>)");
    EXPECT_EQ(form.Fuel.Get(), "<$Fuel>");
    EXPECT_TRUE(form.Fuel.IsShown());
    EXPECT_FALSE(form.Missing.IsShown());
    form.Missing.Set("A stand-in works like any other.");
    EXPECT_THAT(Problems,
                testing::ElementsAre(R"("fly" is a <text>, which its class doesn't expect)",
                                     R"(<text name="fly"> doesn't know colour)", "there is no control <knob>",
                                     R"(<button>: width "wide" is no number)", R"(no element is named "missing")"));

    Tree.Vocabulary().Text = [](std::string_view) { return "Treibstoff"; };
    Tree.TranslateAll();
    EXPECT_EQ(form.Fuel.Get(), "Treibstoff");
    form.Fuel.Set("12");
    Tree.TranslateAll();
    EXPECT_EQ(form.Fuel.Get(), "12");
}

TEST_F(ControlLayoutTest, ABrokenFileShowsItsNameAndProblem) {
    const ExpectedErrors errors{"test.xml:"};
    auto& form = Open("<window><column></window>");
    EXPECT_EQ(Problems.size(), 1u);
    EXPECT_FALSE(form.Children().empty());
    // What a file would draw in from elsewhere stays out.
    Open(
        R"(<!DOCTYPE window [<!ENTITY secret SYSTEM "file:///etc/passwd">]><window><text name="t" text="&secret;"/></window>)");
    EXPECT_EQ(dynamic_cast<Text&>((*this)["t"]).Get(), "&secret;");
}

TEST_F(ControlLayoutTest, ColoursComeByRoleClearerOrDarker) {
    Tree.Vocabulary().Color = [](std::string_view) { return Common::Color{1, 0.5f, 0, 0.8f}; };
    const std::pair<const char*, Common::Color> cases[] = {
        {"Text", {1, 0.5f, 0, 0.8f}},
        {"Text 25%", {1, 0.5f, 0, 0.2f}},
        {"Text dark 50%", {0.5f, 0.25f, 0, 0.8f}},
        {"#ff000033", {1, 0, 0, 0.2f}},
    };
    for (const auto& [text, color] : cases) EXPECT_EQ(ToColor(text, Tree.Vocabulary()), color) << text;
    EXPECT_THROW(ToColor("Text 25", Tree.Vocabulary()), std::invalid_argument);
}

struct Price : Form {
    using Form::Form;
    Text Amount{*this, "amount"};
};
struct Purchase : Form {
    Price Cost{*this, "cost"};
    Text Amount{*this, "amount"};
};

TEST_F(ControlLayoutTest, FormsStandInFormsWithNamesOfTheirOwn) {
    auto& purchase = Open<Purchase>(R"(<window><row>
        <form name="cost"><text name="amount" text="300"/></form><text name="amount" text="2"/></row></window>)");
    EXPECT_THAT(Problems, testing::IsEmpty());
    EXPECT_EQ(purchase.Cost.Amount.Get() + " " + purchase.Amount.Get(), "300 2");
}

TEST_F(ControlLayoutTest, AControlFitsAroundItsChildren) {
    auto& box = Tree.Add<Control>();
    for (float x : {-50.0f, 100.0f}) {
        auto& child = box.Add<Control>();
        child.SetAnchor(Anchor::At({0.5f, 0.5f}, {x, 10}));
        child.SetWidth(20);
        child.SetHeight(40);
    }
    Frame();
    FitAround(box, false, {5, 1});
    Frame();
    EXPECT_EQ(box.Area().Size(), (Common::Vector2{180, 42}));
    FitAround(box, true, {});
    Frame();
    EXPECT_EQ(box.Area().Size(), (Common::Vector2{220, 60}));
}

struct Ship : Form {
    Text Title{*this, "title"};
};
struct Hangar : Form {
    List<Ship> Ships{*this, "ships"};
};

TEST_F(ControlLayoutTest, ListsReuseHideAndAddRows) {
    auto& hangar = Open<Hangar>(R"(<window><list name="ships"><text text="Hangar"/>
        <template height="30"><text name="title"/></template><text name="footer"/></list></window>)");
    EXPECT_THAT(Problems, testing::IsEmpty());
    auto show = [&](std::vector<std::string> titles) {
        return hangar.Ships.Show(titles, [](Ship& row, const std::string& title) { row.Title.Set(title); });
    };
    EXPECT_EQ(show({"Miner", "Scout", "Titan"}), 3);
    Frame();
    auto rows = hangar.Ships.Rows();
    EXPECT_EQ(rows[2]->Title.Get(), "Titan");
    EXPECT_EQ((*this)["footer"].Start(Axis::Vertical), rows[2]->Start(Axis::Vertical) + 30);

    EXPECT_EQ(show({"Swarm"}), 1);
    EXPECT_FALSE(rows[1]->IsActive());
    EXPECT_EQ(show({"Swarm", "Miner"}), 2);
    EXPECT_EQ(hangar.Ships.Rows(), rows);
    EXPECT_TRUE(rows[1]->IsShown());

    // The stand-in for a list that a broken layout lacks takes rows, too.
    const ExpectedErrors errors{"test.xml:"};
    EXPECT_EQ(Open<Hangar>("<window").Ships.Show(rows, [](Ship&, const Ship*) {}), 3);
}

} // namespace
