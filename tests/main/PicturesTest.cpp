#include "common/values/Price.h"
#include "gui/windows/GuiManager.h"
#include "main/Campaign.h"
#include "main/looks/Proofreading.h"
#include "main/TestMod.h"
#include "world/game/saves/GameDataManager.h"
#include "world/player/items/ItemTypeFactory.h"
#include "world/player/items/Product.h"

#include <gtest/gtest.h>

namespace {

// These walks lead through the windows outside a campaign.
class PicturesTest : public InEveryLanguage {
protected:
    PicturesTest() { _player.SetLanguage(GetParam()); }

    void Look(const std::string& name) {
        _player.Proofread(name);
        const auto picture = _player.Look(name);
        int bright = 0;
        for (int y = 0; y < picture.Height; y += 4)
            for (int x = 0; x < picture.Width; x += 4) bright += picture.At(x, y).G > 0.3f;
        EXPECT_GT(bright, 300) << name << " is black";
    }

    TestPlayer _player{TallestDisplay};
};

TEST_P(PicturesTest, FromTheStartToTheSettings) {
    _player.Launch();
    _player.Frames(2);
    Look("Loading");
    _player.Wait(2);
    Look("MainMenu");
    _player.Click("Settings");
    Look("Settings");
    _player.Click("Combat");
    _player.Click("ConfigureControls");
    WaitFor(_player, Game::StateType::Testing);
    _player.Wait(0.5f);
    _player.Click("Action0");
    _player.Proofread("ControlSetup");
}

TEST_P(PicturesTest, TheEncyclopedia) {
    _player.Start();
    _player.Click("OpenEncyclopedia");
    WaitFor(_player, Game::StateType::Starlore);
    _player.Wait(0.5f);
    ProofreadEach(*_player.Find("Factions"), _player.Get<Gui::Interface>().Controls());
    _player.Proofread("Encyclopedia");
}

TEST_P(PicturesTest, ThePagesOfTheSettings) {
    InstallMod("glacier");
    _player.Start();
    _player.Get<Game::GameDataManager>().SaveGameToCloud("Before the raid");
    _player.Wait(6);
    _player.Click("Settings");
    for (const auto* page : {"Combat", "Keys", "Account", "Mods", "SavedGames", "Progress"}) {
        _player.Click(page);
        _player.Proofread(std::string("Settings") + page);
    }
    _player.Get<Gui::GuiManager>().OpenWindow("FileChoiceWindow");
    _player.Wait(0.5f);
    _player.Proofread("FileChoiceWindow");
}

TEST_P(PicturesTest, Dialogs) {
    _player.Start();
    const auto credits = Player::GetProduct(Common::Price::Common(1'000'000), _player.Get<Player::ItemTypeFactory>());
    const std::string text = "Somebody has parked an asteroid in your bay. Do you want to keep it?";
    const std::pair<const char*, Gui::WindowArgs> dialogs[] = {
        {"ConfirmationDialog", Gui::WindowArgs(text)},
        {"BuyConfirmationDialog", Gui::WindowArgs(text, Common::Price::Common(Fortune))},
        {"MessageBoxWindow", Gui::WindowArgs(text)},
        {"ShowMessageWindow", Gui::WindowArgs(text)},
        {"DebugLogWindow", Gui::WindowArgs(text, text)},
        {"DailyRewardWindow", Gui::WindowArgs(credits)},
        {"AnnouncementWindow", Gui::WindowArgs()},
        {"SelectDifficultyDialog", Gui::WindowArgs()},
        {"LoadingWindow", Gui::WindowArgs()},
        {"SavingWindow", Gui::WindowArgs()},
        {"SignInWindow", Gui::WindowArgs()},
    };
    auto& windows = _player.Get<Gui::GuiManager>();
    for (const auto& [id, args] : dialogs) {
        windows.OpenWindow(id, args);
        _player.Wait(1);
        EXPECT_TRUE(windows.FindWindow(id)->IsVisible()) << id;
        _player.Proofread(id);
        windows.CloseAllWindows();
        _player.Wait(1);
    }
}

IN_EVERY_LANGUAGE(PicturesTest);

} // namespace
