#include "database/Database.h"
#include "database/records/Builds.h"
#include "database/records/Ships.h"
#include "engine/controls/ControlTree.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/layout/Layout.h"
#include "engine/controls/scrolling/List.h"
#include "engine/graphics/Image.h"
#include "engine/input/Input.h"
#include "engine/platform/Files.h"
#include "gui/Interface.h"
#include "gui/widgets/PricePanel.h"
#include "gui/windows/GuiManager.h"
#include "main/Hands.h"
#include "main/TestPlayer.h"
#include "screens/menu/MainMenu.h"
#include "services/GameInfo.h"
#include "services/GameSettings.h"
#include "services/ResourceLocator.h"
#include "services/scenes/Preloader.h"
#include "services/scenes/SceneManager.h"
#include "services/text/Localization.h"
#include "session/SessionData.h"
#include "support/ExpectedErrors.h"
#include "support/RecordingLog.h"
#include "world/states/GameStates.h"

#include <gmock/gmock.h>

#include <SDL_events.h>
#include <SDL_video.h>

namespace {

class ProgramTest : public testing::Test, protected TestPlayer {
protected:
    ProgramTest() { Start(); }

    Game::StateType State() { return Get<Game::StateMachine>().ActiveState(); }

    // A mod that has nothing but these settings of the interface.
    void LoadMod(const std::string& settings) {
        const auto mod = Services::DataFolder() / "Mods" / "looks";
        Engine::WriteFile(mod / "id", "Looks\nlooks\n");
        Engine::WriteFile(mod / "settings.json",
                          R"({"ItemType": 102, "DatabaseVersion": 1, "DatabaseVersionMinor": 7})");
        Engine::WriteFile(mod / "interface.json", R"({"ItemType": 110, )" + settings + "}");
        auto& database = Get<GameDatabase::Database>();
        std::string error;
        database.LookForMods();
        EXPECT_TRUE(database.TryLoad("looks", error)) << error;
        std::filesystem::remove_all(mod);
    }
};

TEST_F(ProgramTest, StartsWithTheMainMenuAndOpensTheSettings) {
    EXPECT_EQ(State(), Game::StateType::MainMenu);
    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_EQ(State(), Game::StateType::MainMenu);
    Click("Settings");
    EXPECT_EQ(State(), Game::StateType::ModalDialog);

    for (const auto& [choice, mode] : {std::pair("$QualityLow", -1), {"$QualityMedium", 0}, {"$QualityHigh", 1}}) {
        Click(choice);
        EXPECT_EQ(Get<Services::GameSettings>().QualityMode.Get(), mode);
    }

    // Another language rewrites what is on the screen, and lasts.
    Click("$DeviceLanguage");
    Click("Deutsch");
    EXPECT_EQ(Get<Services::GameSettings>().Language.Get(), "German");
    EXPECT_EQ(Find("Graphics"), nullptr);
    EXPECT_NE(Find("Einstellungen"), nullptr);
    Click("Deutsch");
    Click("Sprache des Geräts");
    EXPECT_EQ(Get<Services::GameSettings>().Language.Get(), "");

    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_EQ(State(), Game::StateType::MainMenu);
    EXPECT_NE(Find("Exit"), nullptr);
}

// Every problem of a layout is logged, which fails the test: unknown names, attributes, texts and pictures.
TEST_F(ProgramTest, EveryLayoutIsAWindowOfItsSceneOrAPartInUse) {
    using enum Services::GameScene;
    Click("QuickBattle"); // The combat scene can't be built without a battle.
    Click("$DifficultyEasy");
    const Services::GameScene scenes[] = {Combat,  ConfigureControls, Loader,     CommonGui, MainMenu,
                                          StarMap, Settings,          ShipEditor, SkillTree, Starlore};
    Get<Services::SceneManager>().Load(scenes);
    Frames(2);

    std::set<std::string> shared, used;
    const auto noteParts = [&](const auto& self, const Engine::Element& element) -> void {
        used.insert(element.Part);
        for (const auto& child : element.Children) self(self, child);
    };
    for (const auto& file : Get<Engine::Assets>().List("Layouts")) {
        const auto folder = file.parent_path().filename().string();
        const auto name = folder + "/" + file.stem().string();
        const auto root = Engine::Layout::Load(Get<Engine::Assets>().Folder() / "Layouts", name).Root();
        const std::string id(root.Attribute("id"));
        if (folder == "Shared" && id.empty()) {
            shared.insert(name);
            continue;
        }
        noteParts(noteParts, root);
        if (folder == "Exploration") continue; // Its scene needs a planet, and `ExplorationTest` opens its windows.
        if (folder != "Shared") {
            EXPECT_THAT(scenes, testing::Contains(Services::ToGameScene(folder + "Scene"))) << name;
        }
        if (id.empty()) continue; // It is a fixed part of its scene.
        EXPECT_EQ(id, file.stem());
        EXPECT_NE(Get<Gui::GuiManager>().FindWindow(id), nullptr) << "No scene has " << id;
    }
    EXPECT_THAT(shared, testing::IsSubsetOf(used));
}

TEST_F(ProgramTest, WhatIsMissingHasAStandInAndIsLoggedOnce) {
    const RecordingLog log;
    auto& interface = Get<Gui::Interface>();
    EXPECT_EQ(Engine::Texture::Load("no.png"), Engine::Texture::Placeholder());
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(interface.Vocabulary().Picture("nobody_drew_it").Texture, Engine::Texture::Placeholder());
        interface.Vocabulary().Play("nobody_heard_it");
    }
    Frames(1);
    EXPECT_EQ(log.Lines(), "No picture no.png: The file can't be read\nThere is no picture nobody_drew_it\nThere is no "
                           "sound nobody_heard_it\n");
}

TEST_F(ProgramTest, TheMenuKeepsItsBackdropWhenAModNamesAMissingOne) {
    const ExpectedErrors errors{"There is no picture gone.png"};
    LoadMod(R"("MainMenuBackgroundImage": "gone.png")");
    EXPECT_NE(Find("AnimatedBackground"), nullptr);
}

TEST_F(ProgramTest, PicturesThatNobodyHoldsGoAtAChangeOfScenes) {
    auto& resources = Get<Services::ResourceLocator>();
    const auto picture = [](const char* name) { return Common::SpriteId{name, Common::SpriteId::Type::Ship}; };
    const auto watch = [&](const Common::SpriteId& id) { return std::weak_ptr(resources.GetSprite(id).Texture); };
    const auto ships = Get<GameDatabase::Database>().All<GameDatabase::Ship>();

    Click("Settings");
    Get<Services::SceneManager>()
        .Find(Services::GameScene::Settings)
        ->Get<Services::Preloader>()
        .Load(ships[0]->ModelImage);
    const auto preloaded = watch(ships[0]->ModelImage), seenOnce = watch(ships[1]->ModelImage);
    const auto inTheMenu = watch(picture("vigil_compline"));
    Wait(1);
    EXPECT_FALSE(seenOnce.expired());

    using enum Services::GameScene;
    const Services::GameScene withoutDialogs[] = {Loader, MainMenu, Settings};
    Get<Services::SceneManager>().Load(withoutDialogs);
    Frames(2);
    EXPECT_TRUE(seenOnce.expired());
    EXPECT_FALSE(preloaded.expired());

    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_TRUE(preloaded.expired());
    EXPECT_FALSE(inTheMenu.expired());
}

TEST_F(ProgramTest, DialogsLieOverTheSettingsThatCameAfterThem) {
    Click("Settings");
    bool confirmed = false;
    Get<Gui::GuiManager>().ShowConfirmationDialog("Sure?", [&] { confirmed = true; });
    Wait(0.5f);
    Click("$Yes");
    EXPECT_TRUE(confirmed);
}

TEST_F(ProgramTest, TheRowsOfAListReachThemeTextsAndPictures) {
    struct Offer : Gui::Widget {
        Gui::PricePanel Price{*this, "Price"};
        std::string Caption() const { return Texts().GetString("$Buy"); }
    };
    struct Store : Engine::Form {
        Engine::List<Offer> Offers{*this, "Offers"};
    };
    auto& interface = Get<Gui::Interface>();
    auto& store = interface.AddLayer(0).Add<Store>();
    Engine::Layout::Parse(
        R"(<window><list name="Offers">
            <template><form name="Price" use="Shared/PricePanel"/></template></list></window>)",
        "store.xml", Get<Engine::Assets>().Folder() / "Layouts")
        .Build(store, interface.Vocabulary());
    store.Offers.Show(std::array{77}, [](Offer& row, int stars) {
        row.Price.Show(Common::Price::Premium(stars));
        EXPECT_EQ(row.Caption(), "Buy");
    });
    ASSERT_NE(Find("77"), nullptr);
    EXPECT_EQ(Find("77")->Tint(), interface.Theme().GetCurrencyColor(Common::Currency::Stars));
}

TEST_F(ProgramTest, AMessageGoesByItself) {
    Get<Gui::GuiManager>().ShowMessage("Mind the asteroid");
    auto& controls = Get<Gui::Interface>().Controls();
    Frames(2);
    auto* message = Find("Mind the asteroid");
    ASSERT_NE(message, nullptr);
    EXPECT_FALSE(controls.IsOver(message->ScreenArea().Center())) << "it is in nobody's way";
    Wait(6);
    EXPECT_EQ(Find("Mind the asteroid"), nullptr);
}

TEST_F(ProgramTest, AModRecoloursTheDialogsThatStoodThereBefore) {
    auto& gui = Get<Gui::GuiManager>();
    gui.ShowConfirmationDialog("Load it?", [this] { // also the one that asked for it
        LoadMod(R"("ButtonTextColor": "#FF0000", "ButtonIconColor": "#00FF00", "WindowColor": "#FF0000")");
    });
    Frames(30);
    Click("$Yes");

    gui.ShowConfirmationDialog("Sure?", [] {});
    Frames(30);
    const auto* caption = Find("$Yes");
    ASSERT_NE(caption, nullptr);
    EXPECT_EQ(caption->Tint(), (Common::Color{1, 0, 0, 1}));
    EXPECT_EQ(caption->Parent()->Children().front()->Tint(), (Common::Color{0, 1, 0, 1}));

    const auto picture = Look("RecolouredDialog");
    const auto button = caption->Parent()->ScreenArea();
    const auto glass = picture.At(int(button.Center().X), picture.Height - int(button.Top()) - 6);
    EXPECT_GT(glass.R, 2 * glass.B);
}

TEST_F(ProgramTest, OnlyWhatThePlayerCanPayIsBought) {
    auto& session = Get<Session::SessionData>();
    session.CreateNewGame("");
    session->Game.SetGameStartTime(Engine::Time::UtcTicks());
    session->Resources.SetMoney(100);
    session->Resources.SetStars(2);
    session->Resources.Resources().SetValue(Session::ResourcesData::SnowflakesId, 7);

    using enum Common::Currency;
    const std::pair<Common::Price, bool> offers[] = {{{101, Credits}, false}, {{100, Credits}, true},
                                                     {{3, Stars}, false},     {{0, Tokens}, true},
                                                     {{1, Tokens}, false},    {{7, Snowflakes}, true}};
    for (const auto& [price, canPay] : offers) {
        bool bought = false;
        Get<Gui::GuiManager>().ShowBuyConfirmationDialog("This?", price, [&] { bought = true; });
        Frames(15);
        Click("$Buy");
        Press(SDL_SCANCODE_ESCAPE);
        EXPECT_EQ(bought, canPay) << price.ToString();
    }
}

TEST_F(ProgramTest, TheDifficultyIsTheDialogsAnswer) {
    using enum Gui::WindowExitCode;
    for (const auto& [choice, expected] : {std::pair("$DifficultyEasy", Option1), {"$DifficultyNormal", Option2}}) {
        auto answer = Cancel;
        Get<Gui::GuiManager>().OpenWindow("SelectDifficultyDialog", Gui::WindowArgs(),
                                          [&](Gui::WindowExitCode code) { answer = code; });
        Frames(15);
        Click(choice);
        EXPECT_EQ(answer, expected);
    }
}

TEST_F(ProgramTest, TheFirstNumberNamesTheBuildToEdit) {
    const auto& database = Get<GameDatabase::Database>();
    EXPECT_EQ(Screens::FindBuildToEdit(database, "ship 39 and 41")->Id.Value, 39);
    for (const auto* text : {"", "none", "9999", "4294967335"}) // the last is 39 in 32 bits
        EXPECT_EQ(Screens::FindBuildToEdit(database, text), database.All<GameDatabase::ShipBuild>().front()) << text;
}

TEST_F(ProgramTest, TheCreditsComeBackWithADatabaseThatWantsThem) {
    const auto title = Get<Services::Localization>().GetString("$Credits_Makers");
    LoadMod(R"("NoCreditsText": true)");
    EXPECT_EQ(Find(title), nullptr);
    Get<GameDatabase::Database>().LoadDefault();
    EXPECT_NE(Find(title), nullptr);
}

TEST_F(ProgramTest, NoFrameIsEmptyWhileTheScreensAreBuiltAnew) {
    Click("Settings");
    Get<Game::ReloadUiSignal>().Fire();
    for (int frame = 0; frame < 4; ++frame) {
        Frames(1);
        EXPECT_NE(Find("Exit"), nullptr) << frame;
    }
}

TEST_F(ProgramTest, TheDebugLogKeepsAnythingUntilItIsClosed) {
    auto& gui = Get<Gui::GuiManager>();
    gui.OpenWindow("DebugLogWindow", Gui::WindowArgs("first"));
    gui.OpenWindow("DebugLogWindow", Gui::WindowArgs(42, 0.25f));
    for (const auto* line : {"first", "42", "0.25"}) EXPECT_NE(Find(line), nullptr) << line;
    Press(SDL_SCANCODE_ESCAPE);
    gui.OpenWindow("DebugLogWindow", Gui::WindowArgs("again"));
    EXPECT_NE(Find("again"), nullptr);
    EXPECT_EQ(Find("first"), nullptr);
}

TEST_F(ProgramTest, TheClickThatBringsThePlayerBackCounts) {
    bool leaves = false;
    const auto quit = Get<Game::QuitSignal>().Subscribe([&] { leaves = true; });
    Hands::Focus(false);
    Frames(1);
    Hands::Focus(true);
    for (const bool down : {true, false}) SendMouse(down, PlaceOf("Exit"));
    SDL_Event close{.type = SDL_QUIT};
    SDL_PushEvent(&close);
    Program().Frames().SetRunsInBackground(false);
    Program().Frames().Run();
    EXPECT_TRUE(leaves);
}

TEST_F(ProgramTest, AClickCountsHoweverItFallsIntoSlowFrames) {
    const auto slowFrame = [this] { Program().Frames().Step(0.5f, Engine::FrameLoop::Drawing::Off); };
    for (const bool isSpread : {false, true}) {
        const auto place = PlaceOf("Settings");
        SendMotion(place);
        if (isSpread) slowFrame();
        SendMouse(true, place);
        if (isSpread) slowFrame();
        SendMouse(false, place);
        slowFrame();
        EXPECT_NE(Find("$SettingsGeneral"), nullptr) << isSpread;
        Press(SDL_SCANCODE_ESCAPE);
    }
}

TEST_F(ProgramTest, StandsStillWhileAPhoneShowsAnotherProgram) {
    SDL_Event event{};
    for (const auto& [type, scale] : {std::pair(SDL_APP_WILLENTERBACKGROUND, 0), {SDL_APP_DIDENTERFOREGROUND, 1}}) {
        event.type = type;
        SDL_PushEvent(&event);
        Frames(1);
        EXPECT_EQ(Program().Frames().Time().Scale(), scale);
        EXPECT_EQ(SDL_IsScreenSaverEnabled(), scale == 0); // the screen stays on only for the game
    }
}

} // namespace
