#include "common/values/Price.h"
#include "gui/windows/GuiManager.h"
#include "main/TestMod.h"
#include "main/TestPlayer.h"
#include "world/game/saves/GameDataManager.h"

#include <gtest/gtest.h>

namespace {

// These walks look at every window on every shape of screen. `tools/pictures` saves what they see.
class PicturesTest : public testing::TestWithParam<TestPlayer::Display> {
protected:
    void Look(const std::string& name) {
        const auto picture = _player.Look(name);
        int bright = 0;
        for (int y = 0; y < picture.Height; y += 4)
            for (int x = 0; x < picture.Width; x += 4) bright += picture.At(x, y).G > 0.3f;
        EXPECT_GT(bright, 300) << name << " is black";
    }

    TestPlayer _player{GetParam()};
};

TEST_P(PicturesTest, FromTheStartToTheSettings) {
    _player.Launch();
    _player.Frames(2);
    Look("Loading");
    _player.Wait(2);
    Look("MainMenu");
    _player.Click("Settings");
    Look("Settings");
}

TEST_P(PicturesTest, ThePagesOfTheSettings) {
    InstallMod("glacier");
    _player.Start();
    _player.Get<Game::GameDataManager>().SaveGameToCloud("Before the raid");
    _player.Wait(6);
    _player.Click("Settings");
    for (const auto* page : {"Combat", "Keys", "Account", "Mods", "SavedGames", "Progress"}) {
        _player.Click(page);
        Look(std::string("Settings") + page);
    }
}

TEST_P(PicturesTest, Dialogs) {
    const std::string text = "Somebody has parked an asteroid in your bay. Do you want to keep it?";
    const std::pair<const char*, Gui::WindowArgs> dialogs[] = {
        {"ConfirmationDialog", Gui::WindowArgs(text)},
        {"BuyConfirmationDialog", Gui::WindowArgs(text, Common::Price::Common(31400))},
        {"MessageBoxWindow", Gui::WindowArgs(text)},
        {"ShowMessageWindow", Gui::WindowArgs(text)},
        {"DebugLogWindow", Gui::WindowArgs(text, text)},
        {"SelectDifficultyDialog", Gui::WindowArgs()},
        {"LoadingWindow", Gui::WindowArgs()},
        {"SavingWindow", Gui::WindowArgs()},
        {"SignInWindow", Gui::WindowArgs()},
    };
    _player.Start();
    auto& windows = _player.Get<Gui::GuiManager>();
    for (const auto& [id, args] : dialogs) {
        windows.OpenWindow(id, args);
        _player.Wait(1);
        EXPECT_TRUE(windows.FindWindow(id)->IsVisible()) << id;
        Look(id);
        windows.CloseAllWindows();
        _player.Wait(1);
    }
}

INSTANTIATE_TEST_SUITE_P(, PicturesTest, testing::ValuesIn(TestPlayer::Displays),
                         [](const auto& info) { return info.param.Name; });

} // namespace
