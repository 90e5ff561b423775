#include "engine/controls/Control.h"
#include "gui/windows/GuiManager.h"
#include "main/TestPlayer.h"
#include "services/Notices.h"
#include "world/states/GameStates.h"

#include <gtest/gtest.h>

#include <string>

namespace {

class MessageDialogTest : public testing::Test, protected TestPlayer {};

TEST_F(MessageDialogTest, ALongMessageScrollsAndLeavesItsButtonInSight) {
    std::string text;
    for (int i = 0; i < 100; ++i) text += "The harbour master reads out another clause. ";
    Start();
    auto& windows = Get<Gui::GuiManager>();
    windows.ShowMessageBox(text);
    Wait(1);
    Look("LongMessage");
    const auto top = [&] { return Find(text)->ScreenArea().Top(); };
    const float start = top();
    EXPECT_LT(start, Displays[0].Height);

    SendMouse(true, {800, 300});
    SendMotion({800, 500});
    SendMouse(false, {800, 500});
    Wait(1);
    EXPECT_GT(top(), start + 100);

    Click("$Ok");
    ASSERT_FALSE(windows.IsDialogOpen());
    windows.ShowMessageBox(text);
    Wait(1);
    EXPECT_FLOAT_EQ(top(), start) << "The next message begins at its first line";

    for (int i = 0; i < 2; ++i) Press(SDL_SCANCODE_DOWN); // The first one shows the mark.
    EXPECT_GT(top(), start + 100);
    Press(SDL_SCANCODE_UP);
    EXPECT_FLOAT_EQ(top(), start);
}

TEST_F(MessageDialogTest, NoticesWaitForThePlayerAndForEachOther) {
    const auto tell = [&](const char* what) { Get<Services::Notices>().Tell("$ModsFolder", {what}); };
    Launch();
    tell("first"); // There is no window and no text yet.
    tell("second");
    for (int i = 0; i < 1000 && !Find("Mods are read from first"); ++i) Frames(1);
    EXPECT_EQ(Get<Game::StateMachine>().ActiveState(), Game::StateType::MainMenu);
    Wait(1);
    EXPECT_EQ(Find("Mods are read from second"), nullptr);
    Click("$Ok");
    Wait(1);
    EXPECT_NE(Find("Mods are read from second"), nullptr);
    Click("$Ok");

    Get<Game::StartQuickBattleSignal>().Fire(true, "");
    for (int i = 0; i < 1000 && Get<Game::StateMachine>().ActiveState() != Game::StateType::Combat; ++i) Frames(1);
    tell("third");
    Wait(1);
    EXPECT_EQ(Find("Mods are read from third"), nullptr) << "It would stop the fight";
}

} // namespace
