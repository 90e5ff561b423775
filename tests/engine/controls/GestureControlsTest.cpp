#include "engine/controls/ControlsFixture.h"
#include "engine/controls/gestures/DragAndDrop.h"
#include "engine/controls/gestures/ZoomView.h"
#include "engine/controls/interactive/Button.h"

using namespace Engine;
using Common::Vector2;

namespace {

using GestureControlsTest = ControlsFixture;

struct SkillTree : Form {
    ZoomView View{*this, "view"};
    Button Node{*this, "node"};
};
constexpr auto SkillTreeLayout =
    R"(<window><zoom name="view"><stack name="content" width="3200" height="1800" anchor="top left">
    <button name="node" width="100" height="100" anchor="center" x="200"/></stack></zoom>
    <button name="panel" width="100" anchor="top left"/></window>)";

TEST_F(GestureControlsTest, AViewFollowsTheFingerUpToItsEdgeAndItsButtonsStillClick) {
    auto& tree = Open<SkillTree>(SkillTreeLayout);
    int nodeClicks = 0, viewClicks = 0;
    tree.Node.OnClick = [&] { ++nodeClicks; };
    tree.View.Gestures.OnClick = [&](Vector2) { ++viewClicks; };
    Click(tree.Node);
    Click((*this)["panel"]);
    Click(tree.View);

    Press({1000, 450}); // A drag may begin on a button.
    Move({980, 450});
    Move({880, 400});
    EXPECT_EQ(tree.Node.ScreenArea().Center(), (Vector2{900, 400}));
    Move({0, 400});
    EXPECT_EQ((*this)["content"].ScreenArea().Right(), 1600);
    Move({10, 400});
    EXPECT_EQ((*this)["content"].ScreenArea().Right(), 1610);
    Lift({10, 400});
    EXPECT_EQ(nodeClicks, 1);
    EXPECT_EQ(viewClicks, 1);
    EXPECT_TRUE(tree.View.Gestures.Touches().empty());
}

TEST_F(GestureControlsTest, TheWheelZoomsWithinTheRangeAboutTheCentre) {
    auto& tree = Open<SkillTree>(SkillTreeLayout);
    const auto turnWheel = [&](float notches) {
        Send({.wheel = {.type = SDL_MOUSEWHEEL, .preciseY = notches}});
        for (int i = 0; i < 100; ++i) Frame();
    };
    tree.View.SetCenter({200, 0});
    Move({100, 100});
    turnWheel(-2);
    EXPECT_NEAR(tree.View.Value(), 0.82f, 0.01f);
    EXPECT_NEAR(tree.Node.ScreenArea().Center().X, 800, 0.01f);
    turnWheel(-50);
    EXPECT_EQ(tree.View.Value(), 0.4f);
    EXPECT_NEAR((*this)["content"].ScreenArea().Center().X, 800, 0.01f) << "what fits the view is centred";
    turnWheel(50);
    EXPECT_EQ(tree.View.Value(), 1);
}

struct Berth : Form {
    DragAndDrop Ship{*this, "ship"};
};
constexpr auto BerthLayout = R"(<window><stack anchor="bottom left" width="400" height="400">
    <draggable name="ship" width="100" height="100" anchor="center"/></stack>
    <stack name="ghost" width="128" height="128" anchor="top right" hidden="yes"/></window>)";

TEST_F(GestureControlsTest, ADraggedControlSticksToItsParentsEdge) {
    auto& ship = Open<Berth>(BerthLayout).Ship;
    Press({200, 200});
    Move({203, 200});
    EXPECT_EQ(ship.ScreenArea().Center(), (Vector2{200, 200})) << "a tap may slip";
    Move({230, 800});
    Lift({230, 800});
    EXPECT_EQ(ship.ScreenArea(), (Common::Rect{180, 300, 100, 100}));
}

TEST_F(GestureControlsTest, AGhostGoesAnywhereAndIsDroppedUnlessTheFocusIsLost) {
    auto& ship = Open<Berth>(BerthLayout).Ship;
    auto& ghost = *(ship.Ghost = &(*this)["ghost"]);
    std::vector<std::optional<Vector2>> drops;
    ship.OnReleased = [&](std::optional<Vector2> position) { drops.push_back(position); };
    Press({200, 200});
    Move({1000, 450});
    EXPECT_EQ(ghost.ScreenArea().Center(), (Vector2{1000, 450}));
    EXPECT_EQ(ship.ScreenArea().Center(), (Vector2{200, 200}));
    Lift({1000, 450});
    Press({200, 200});
    EXPECT_TRUE(ghost.IsShown());
    Devices.ReleaseAll();
    Frame();
    EXPECT_FALSE(ghost.IsShown());
    EXPECT_EQ(drops, (std::vector<std::optional<Vector2>>{Vector2{1000, 450}, std::nullopt}));
}

} // namespace
