#include "common/text/Format.h"
#include "constructor/stats/ShipSpecification.h"
#include "database/Database.h"
#include "editor/model/ShipEditorModel.h"
#include "editor/view/ShipViewport.h"
#include "engine/platform/Files.h"
#include "main/Hands.h"
#include "main/TestPlayer.h"
#include "services/GameInfo.h"
#include "services/GameSettings.h"
#include "services/text/Localization.h"
#include "session/SessionData.h"
#include "support/ExpectedErrors.h"
#include "world/battle/model/FleetModel.h"
#include "world/game/saves/GameDataManager.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/player/items/GuiHelper.h"
#include "world/player/PlayerResources.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/player/skills/Skills.h"
#include "world/states/GameStates.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <SDL_events.h>

#include <algorithm>
#include <map>

using namespace ShipEditor;
using Common::Vector2;
using Constructor::ComponentInfo;
using Game::StateType;

namespace {

constexpr int Lancer = 53, Claymore = 55, Kestrel = 34, ShortShift = 45; // builds
constexpr int Plate = 1, Gatling = 81, DroneBay = 56, PulseLaser = 84;   // components
constexpr int Terrier = 1;                                               // a satellite

class EditorPlayer : public TestPlayer {
public:
    using TestPlayer::TestPlayer;

    StateType State() { return Get<Game::StateMachine>().ActiveState(); }
    ShipEditorModel& Editor() {
        return Get<Services::SceneManager>().Find(Services::GameScene::ShipEditor)->Get<ShipEditorModel>();
    }
    const ShipLayoutModel& Hull() { return *Editor().Layout(ShipElementType::Ship); }
    ShipViewport& Viewport() { return dynamic_cast<ShipViewport&>(*Find("Viewport")); }
    Vector2 At(Cell cell, ShipElementType element = ShipElementType::Ship) {
        return Viewport().CenterOf(element, cell);
    }

    ComponentInfo Info(int id) {
        return ComponentInfo(*Get<GameDatabase::Database>().Find<GameDatabase::Component>(id));
    }
    std::string Text(std::string_view key) { return Get<Services::Localization>().GetString(key); }
    std::string NameOf(int id) { return Info(id).GetName(Get<Services::Localization>()); }

    std::shared_ptr<Constructor::CommonShip> AddShip(int build, bool isLocked) {
        const auto& database = Get<GameDatabase::Database>();
        const auto ship =
            std::make_shared<Constructor::CommonShip>(*database.Find<GameDatabase::ShipBuild>(build), database);
        for (const auto& component : ship->Components) component->Locked = isLocked;
        Get<Player::PlayerFleet>().Ships.Add(ship);
        return ship;
    }

    // As the star map does it, with the main menu to come back to.
    void Edit(std::shared_ptr<Constructor::CommonShip> ship) {
        auto& states = Get<Game::GameStateFactory>();
        Get<Game::StateMachine>().LoadState(
            states.CreateShipEditorState(std::move(ship), Game::EditorMode::Game, states.CreateMainMenuState()));
        Wait(0.5f);
    }

    void Carry(Vector2 from, Vector2 to, float holdTime = 0.2f) {
        SendMouse(true, from);
        Wait(holdTime);
        for (int step = 1; step <= 4; ++step) {
            SendMotion(from + (to - from) * (float(step) / 4));
            Frames(1);
        }
    }
    void Release(Vector2 point) {
        SendMouse(false, point);
        Wait(0.1f);
    }
    void Drag(Vector2 from, Vector2 to, float holdTime = 0.2f) {
        Carry(from, to, holdTime);
        Release(to);
    }
    void Tap(Vector2 point) { Drag(point, point); }

    void Type(const char* text) {
        Hands::Type(text);
        Frames(2);
    }

    // A component of one cell whose place would also take an armour plate.
    ComponentHandle SmallComponent() {
        for (const auto& component : Hull().Components())
            if (component->Data().Layout.Size() == 1 && component->Data().CellType == GameDatabase::CellType::Outer)
                return component;
        throw std::logic_error("The ship has no small component");
    }

    // What the fleet and the inventory hold together.
    std::map<std::int64_t, int> Belongings() {
        std::map<std::int64_t, int> all;
        for (const auto& [component, quantity] : Get<Player::PlayerInventory>().Components)
            all[component.SerializeToInt64()] += quantity;
        for (const auto& ship : Get<Player::PlayerFleet>().Ships)
            for (const auto& component : ship->Components) ++all[component->Info.SerializeToInt64()];
        return all;
    }
};

class CampaignEditorTest : public testing::Test, protected EditorPlayer {
protected:
    void SetUp() override {
        Start();
        Get<Session::SessionData>()->Game.SetGameStartTime(Engine::Time::UtcTicks());
        Stock().Components.Clear();
        Stock().Components.Add(Info(Plate), 2);
    }

    Player::PlayerInventory& Stock() { return Get<Player::PlayerInventory>(); }
};

TEST_F(CampaignEditorTest, AWeaponThatReplacesOneOfSeveralOthersGetsAButtonOfItsOwn) {
    Stock().Components.Add(Info(PulseLaser), 1);
    Edit(AddShip(ShortShift, false));
    const auto isGun = [&](Cell cell) {
        const auto part = Hull().ComponentAt(cell);
        return part && part->Data().CellType == GameDatabase::CellType::Weapon;
    };
    Cell place{0, 2};
    while (!isGun(place) && place.X < 20) ++place.X;
    Drag(At(place), PlaceOf("SidePanel"));
    Drag(PlaceOf(NameOf(PulseLaser)), At(place));
    ASSERT_TRUE(isGun(place));
    EXPECT_EQ(Hull().ComponentAt(place)->Settings.KeyBinding, 1);
}

TEST_F(CampaignEditorTest, APartOfTwoCellsFitsWhenItIsDroppedOntoTheMiddleOfItsGap) {
    Edit(AddShip(ShortShift, false));
    const auto hasTwoCells = [](const auto& part) { return FilledCells(part->Data()).size() == 2; };
    const auto parts = Hull().Components();
    const auto gun = *std::ranges::find_if(parts, hasTwoCells);
    const auto cells = FilledCells(gun->Data(), gun->Position);
    const auto middle = (At(cells.front()) + At(cells.back())) / 2;
    for (const float slip : {-10.f, 10.f}) {
        Drag(middle, PlaceOf("SidePanel"));
        ASSERT_EQ(Hull().ComponentAt(gun->Position), nullptr);
        Drag(PlaceOf(gun->Info.GetName(Get<Services::Localization>())), middle + Vector2{0, slip});
        EXPECT_NE(Hull().ComponentAt(gun->Position), nullptr) << slip;
    }
}

TEST_F(CampaignEditorTest, AShipHasItsArmorOfABattleInEveryWindow) {
    auto& skills = Get<Player::PlayerSkills>();
    skills.SetExperience(Player::Experience::FromLevel(100));
    for (int round = 0; round < 10; ++round)
        for (const auto& node : Get<Player::Skills>().All()) skills.TryAdd(node.Id);
    ASSERT_GT(skills.DefenseMultiplier(), 1);
    const auto ship = AddShip(ShortShift, false);
    ship->SetExperience(Constructor::Experience::FromLevel(50));

    const Game::FleetModel fleet({.Ships = {ship}}, Combat::UnitSide::Player, Get<GameDatabase::Database>(), &skills);
    const auto armor = Common::ValueFormatter::AsInteger(fleet.Ships()[0].ShipSpecification().Stats.ArmorPoints());
    Get<Game::GuiHelper>().ShowItemInfoWindow(ship);
    EXPECT_NE(Find(armor), nullptr);
    Edit(ship);
    EXPECT_NE(Find(armor), nullptr);
}

TEST_F(CampaignEditorTest, NoPartIsLostOrDoubledWhateverThePlayerDoes) {
    const auto ship = AddShip(Lancer, false);
    const auto before = Belongings();
    const int count = ship->Components.Count();
    Edit(ship);

    const auto first = SmallComponent();
    const Cell place = first->Position;
    Drag(At(place), PlaceOf("SidePanel"));
    EXPECT_EQ(Hull().ComponentAt(place), nullptr);
    Drag(PlaceOf(NameOf(Plate)), At(place));
    ASSERT_NE(Hull().ComponentAt(place), nullptr);
    EXPECT_EQ(Hull().ComponentAt(place)->Info, Info(Plate));
    EXPECT_EQ(Belongings(), before) << "The game may be saved at this moment";

    Click("Undo");
    Click("Undo");
    EXPECT_EQ(Hull().ComponentAt(place)->Info, first->Info);
    EXPECT_FALSE(Find("Undo")->IsInteractable());

    Click("Builds");
    Click("BuildName");
    Type("Stock");
    Click("Save");
    Click("RemoveAll");
    Click(Text("$Yes"));
    EXPECT_EQ(ship->Components.Count(), 0);
    EXPECT_FALSE(Find("RemoveAll")->IsInteractable());
    for (const auto key : {SDL_SCANCODE_UP, SDL_SCANCODE_UP, SDL_SCANCODE_UP, SDL_SCANCODE_RETURN}) Press(key);
    EXPECT_EQ(Find("Load"), nullptr) << "The keys have chosen a new build";
    for (const auto key : {SDL_SCANCODE_DOWN, SDL_SCANCODE_RETURN}) Press(key);
    Click("Load");
    EXPECT_EQ(Find(Text("$PartiallyLoadedPreset")), nullptr);

    Click("ShipName");
    Type(" II");
    Click("Exit");
    EXPECT_EQ(State(), StateType::MainMenu);
    EXPECT_EQ(ship->Components.Count(), count);
    EXPECT_EQ(ship->Name(), "Lancer II");
    EXPECT_EQ(Belongings(), before);
    EXPECT_EQ(Get<Session::SessionData>()->ShipPresets.Presets()[0].Name, "Stock");
}

TEST_F(CampaignEditorTest, AGameThatEndsWithAPartInTheAirHasEverythingAtTheNextStart) {
    Edit(AddShip(Lancer, false));
    const auto before = Belongings();
    Click("ShipName");
    Type(" II");
    Click("Builds");
    Click("BuildName");
    Type("Stock");
    Click("Save");
    Click("BuildName"); // of the new build
    Type(" II");
    Click("Back");
    Carry(At(SmallComponent()->Position), PlaceOf("SidePanel"));
    Quit();
    Start();
    EXPECT_EQ(Belongings(), before);
    EXPECT_EQ(Get<Player::PlayerFleet>().Ships[0]->Name(), "Lancer II");
    const auto& builds = Get<Session::SessionData>()->ShipPresets.Presets();
    ASSERT_EQ(builds.Count(), 1);
    EXPECT_EQ(builds[0].Name, "Stock II");
}

TEST_F(CampaignEditorTest, AQuickSwipePansAndALockedPartStaysUntilItIsBought) {
    Get<Player::PlayerResources>().SetMoney(1000000);
    Edit(AddShip(Kestrel, true));
    const auto part = SmallComponent();
    const auto start = At(part->Position);
    Drag(start, start + Vector2{80, 0});
    Wait(2);
    EXPECT_GT(At(part->Position).X, start.X + 40);

    Tap(At(part->Position));
    EXPECT_EQ(Find("Remove"), nullptr);
    Click("Unlock");
    Click(Text("$Buy"));
    EXPECT_EQ(Get<Player::PlayerResources>().Money(), Common::Money(1000000) - part->Info.Price().Amount * 2);

    Drag(At(part->Position), At(part->Position) - Vector2{80, 0}, 0);
    EXPECT_TRUE(Hull().HasComponent(*part));
    for (const auto key : {SDL_SCANCODE_DOWN, SDL_SCANCODE_RETURN}) Press(key);
    ASSERT_NE(Find("ComponentList"), nullptr) << "Keys lead back to the list first, not out of the editor";
    EXPECT_TRUE(Hull().HasComponent(*part));
    Tap(At(part->Position));
    Click("Remove");
    EXPECT_FALSE(Hull().HasComponent(*part));
    EXPECT_NE(Find("ComponentList"), nullptr);
}

TEST_F(CampaignEditorTest, TheWheelZoomsWithinItsLimitsAndAnOverviewOnlyLooks) {
    Edit(AddShip(Kestrel, false));
    const auto cellSizeAfter = [&](int notches) {
        SendMotion(PlaceOf("OverviewRoom"));
        SDL_Event event{.wheel = {.type = SDL_MOUSEWHEEL, .y = notches, .preciseY = float(notches)}};
        for (int turn = 0; turn < 30; ++turn) SDL_PushEvent(&event);
        Wait(2);
        return Viewport().CellOnScreen().Size.X;
    };
    EXPECT_NEAR(cellSizeAfter(1), 900 / 6.f, 1);
    EXPECT_NEAR(cellSizeAfter(-1), 900 / 50.f, 1);

    Click("Overview");
    const float fitted = cellSizeAfter(0);
    EXPECT_NEAR(cellSizeAfter(-1), fitted, 1);
    const auto part = SmallComponent();
    Drag(At(part->Position), PlaceOf("Exit"));
    EXPECT_TRUE(Hull().HasComponent(*part));
    Click("Exit");
    EXPECT_NE(Find("SidePanel"), nullptr);
}

TEST_F(CampaignEditorTest, AListScrollsUnderAFingerUntilThatTurnsTowardsTheShip) {
    for (const auto* component : Get<GameDatabase::Database>().All<GameDatabase::Component>())
        Stock().Components.Add(ComponentInfo(*component), 1);
    Edit(AddShip(Lancer, false));
    const Cell place = SmallComponent()->Position;
    Editor().RemoveAllComponents();
    Click(Text("$GroupArmor"));

    const auto row = PlaceOf(NameOf(Plate));
    Carry(row, row + Vector2{0, 50});
    EXPECT_GT(PlaceOf(NameOf(Plate)).Y, row.Y + 20);
    SendMotion(At(place));
    Release(At(place));
    ASSERT_NE(Hull().ComponentAt(place), nullptr);
    EXPECT_EQ(Hull().ComponentAt(place)->Info, Info(Plate));
}

TEST_F(CampaignEditorTest, APartTakesTheKeyOfItsCardOntoASatellite) {
    Stock().Components.Add(Info(Gatling), 1);
    Stock().Satellites.Add(Get<GameDatabase::Database>().Find<GameDatabase::Satellite>(Terrier), 1);
    const auto ship = AddShip(Lancer, true);
    Edit(ship);

    Click(Text("$GroupRightSatellite"));
    Click("Satellite");
    Press(SDL_SCANCODE_ESCAPE);
    Click(NameOf(Gatling));
    Click("5");
    const auto weaponCells = (At({2, 2}, ShipElementType::SatelliteR) + At({3, 3}, ShipElementType::SatelliteR)) / 2;
    Drag(PlaceOf("RequiredCell"), weaponCells);

    ASSERT_EQ(ship->SecondSatellite()->Components.Count(), 1);
    EXPECT_EQ(ship->SecondSatellite()->Components[0]->KeyBinding, 4);
    EXPECT_EQ(Find("ComponentCard"), nullptr) << "It was the last one";
    Click("Undo");
    EXPECT_EQ(Stock().Components[Info(Gatling)], 1);
}

TEST_F(CampaignEditorTest, TheCardSetsHowAnInstalledDroneBayIsUsed) {
    Stock().Components.Add(Info(DroneBay), 1);
    const auto ship = AddShip(Lancer, false);
    ship->Components.Clear();
    Edit(ship);
    const Cell middle{8, 9};
    ASSERT_TRUE(Editor().TryInstallComponent(ShipElementType::Ship, middle, Info(DroneBay), {.KeyBinding = 2}));
    Tap(At(middle));

    Click("Automatic");
    EXPECT_EQ(ship->Components[0]->KeyBinding, -1);
    const auto slider = Find("EnergyLevel")->ScreenArea();
    Drag(slider.Center(), {slider.Right(), slider.Center().Y});
    EXPECT_EQ(ship->Components[0]->KeyBinding, -10);
    Click(Text("$DronesDefend"));
    EXPECT_EQ(ship->Components[0]->Behaviour, 1);
    Proofread("EditorDroneBay");
    Click("Automatic");
    EXPECT_EQ(ship->Components[0]->KeyBinding, 2);
}

TEST_F(CampaignEditorTest, SavedBuildsSurviveWhatTheDatabaseLacksAndAnotherHullsSave) {
    const auto lancer = AddShip(Lancer, false);
    AddShip(Kestrel, false)->SetName("Second");
    const Session::Model::ShipPresetInfo unknownHull{.Id = 9999, .Name = "Gone"};
    const Session::Model::ShipPresetInfo unknownPart{
        .Id = lancer->Id().Value, .Name = "Old", .Components = {{.Id = 9999}}};
    Get<Session::SessionData>()->ShipPresets.Presets().Add(unknownHull);
    Get<Session::SessionData>()->ShipPresets.Presets().Add(unknownPart);
    const ExpectedErrors errors{"Unknown component - 9999"};
    Edit(lancer);

    Click("Builds");
    Click("Build");
    Click("Load");
    EXPECT_NE(Find(Text("$PartiallyLoadedPreset")), nullptr);
    Click("Back");
    Click("Ships");
    Click("Second");
    Click("Back");
    Click("Builds");
    Click("Save");
    Click("Exit");

    EXPECT_THAT(Get<Session::SessionData>()->ShipPresets.Presets().ToArray(),
                testing::ElementsAre(unknownHull, unknownPart, testing::_));
}

TEST_F(CampaignEditorTest, ASavedBuildTakesAPartThatHasBeenGivenAnotherModification) {
    const auto ship = AddShip(Lancer, false);
    auto &changed = ship->Components[0]->Info, &kept = ship->Components[1]->Info; // two guns of a kind
    const auto& gun = changed.Data();
    const auto& offered = gun.PossibleModifications;
    const auto all = Get<GameDatabase::Database>().All<GameDatabase::ComponentMod>();
    const auto* former =
        *std::ranges::find_if(all, [&](const auto* modification) { return offered.IndexOf(modification) < 0; });
    changed = {&gun, former, GameDatabase::ModificationQuality::P2};
    kept = {&gun, offered[0], GameDatabase::ModificationQuality::P2};
    Get<Session::SessionData>()->ShipPresets.Presets().Add(
        {.Id = ship->Id().Value,
         .Components = {Session::Model::ShipComponentInfo::From(*ship->Components[0]),
                        Session::Model::ShipComponentInfo::From(*ship->Components[1])}});
    changed = {&gun, offered[1], GameDatabase::ModificationQuality::P2};
    std::swap(changed, kept); // The exchange must not take what the second gun still has.

    Edit(ship);
    Click("Builds");
    Click("Build");
    Click("Load");
    EXPECT_EQ(Find(Text("$PartiallyLoadedPreset")), nullptr);
    EXPECT_EQ(ship->Components.Count(), 2);
}

class ModEditorTest : public testing::Test, protected EditorPlayer {
protected:
    void SetUp() override {
        Engine::WriteFile(Mod / "settings.json",
                          R"({"ItemType": 102, "DatabaseVersion": 1, "DatabaseVersionMinor": 7})");
    }

    void AddBuild() { Engine::WriteFile(File, Build); }
    void LaunchEditor(const std::filesystem::path& folder) {
        Launch({.EditorFolder = folder});
        Wait(0.5f);
    }
    void Remove(Cell cell, ShipElementType element = ShipElementType::Ship) {
        Tap(At(cell, element));
        Click("Remove");
    }
    void RemoveThePlate() { Remove(Hull().Components().at(0)->Position); }

    const std::string Build = R"({"ItemType": 8, "Id": 9000, "ShipId": 30, "AvailableForPlayer": false,
        "AvailableForEnemy": false, "Components": [{"ComponentId": 1, "X": 3, "Y": 2}]})";
    const std::filesystem::path Mod = Services::DataFolder() / "Mods" / "mine";
    const std::filesystem::path File = Mod / "build.json";
};

TEST_F(ModEditorTest, TheMainMenuEditsAModsBuildInItsFile) {
    AddBuild();
    Launch();
    Get<Services::GameSettings>().ActiveMod = "mine";
    Wait(1);
    Click("EditorText");
    Type("9000");
    Look("MainMenuOfAMod");
    Click("Constructor");
    ASSERT_EQ(State(), StateType::ShipEditor);
    EXPECT_EQ(Find("ShipName"), nullptr);

    RemoveThePlate();
    Click("Exit");
    EXPECT_EQ(State(), StateType::MainMenu);
    EXPECT_THAT(*Engine::ReadFile(File), testing::Not(testing::HasSubstr("ComponentId")));
}

TEST_F(ModEditorTest, AloneItSaysWhenAFileCannotBeWrittenAndReadsTheFolderAgain) {
    AddBuild();
    std::filesystem::create_directory(Mod / "build.json.tmp"); // unlike permissions, this also stops an administrator
    LaunchEditor(Mod / "");
    RemoveThePlate();

    const ExpectedErrors errors{"Can't create"};
    Click("Exit");
    EXPECT_NE(Find(Text("$Ok")), nullptr);
    EXPECT_EQ(Engine::ReadFile(File), Build);
    EXPECT_EQ(State(), StateType::ShipEditor);
    EXPECT_EQ(Hull().Components().size(), 1u);
}

TEST_F(ModEditorTest, WhatChangesOnEitherSideOfABuildIsWritten) {
    using enum ShipElementType;
    const auto pod = Mod / "pod.json";
    Engine::WriteFile(pod, R"({"ItemType": 9, "Id": 9001, "SatelliteId": 1, "Components": [
        {"ComponentId": 1, "X": 1}, {"ComponentId": 1, "X": 2}, {"ComponentId": 1, "X": 3}]})");
    Engine::WriteFile(File, R"({"ItemType": 8, "Id": 9000, "ShipId": 30,
        "LeftSatelliteBuild": 9001, "RightSatelliteBuild": 9001})");
    LaunchEditor(Mod);
    Remove({1, 0}, SatelliteL);
    Remove({2, 0}, SatelliteR);
    Look("SameSatelliteOnBothSides");
    Click(Text("$GroupRightSatellite"));
    Click("RemoveSatellite");
    Click("Exit"); // The editor opens again with what the files say.
    Wait(0.5f);
    ASSERT_TRUE(Editor().HasSatellite(SatelliteLocation::Left));
    EXPECT_FALSE(Editor().HasSatellite(SatelliteLocation::Right));
    ASSERT_EQ(Editor().Layout(SatelliteL)->Components().size(), 1u);
    EXPECT_EQ(Editor().Layout(SatelliteL)->Components()[0]->Position, (Cell{3, 0}));

    // A saved build brings its satellite back, into the same record.
    Click("Builds");
    Click("Save");
    Click("Back");
    Remove({3, 0}, SatelliteL);
    Click(Text("$GroupLeftSatellite"));
    Click("RemoveSatellite");
    Click("Back");
    Click("Builds");
    Click("Build");
    Click("Load");
    EXPECT_EQ(Find(Text("$PartiallyLoadedPreset")), nullptr);
    Click("Exit");
    EXPECT_THAT(*Engine::ReadFile(File), testing::HasSubstr(R"("LeftSatelliteBuild": 9001)"));
    EXPECT_THAT(*Engine::ReadFile(pod), testing::HasSubstr(R"("X": 3)"));
}

TEST_F(ModEditorTest, AFolderThatIsMissingOrHasNoBuildEndsWithAMessage) {
    for (const auto& folder : {Mod, Mod / "missing"}) {
        LaunchEditor(folder);
        bool hasQuit = false;
        const auto quit = Get<Game::QuitSignal>().Subscribe([&] { hasQuit = true; });
        Click(Text("$Ok"));
        EXPECT_TRUE(hasQuit) << folder;
        Quit();
    }
}

TEST(CommandLineTest, OnlyKnownOptionsWithTheirValuesAreAccepted) {
    const auto parse = [](std::vector<std::string_view> arguments) { return Main::CommandLine::Parse(arguments); };
    EXPECT_EQ(parse({"--editor", "my mod"})->EditorFolder, "my mod");
    EXPECT_TRUE(parse({"--help"})->ShowsHelp);
    EXPECT_TRUE(parse({"--version"})->ShowsVersion);
    EXPECT_FALSE(parse({"--editor"}));
    EXPECT_FALSE(parse({"--edit", "mod"}));
}

// Each shape of screen has another language and another size of ship.
TEST(ShipEditorPicturesTest, TheWholeShipIsInSightBesideThePanels) {
    const std::pair<const char*, int> cases[] = {{"English", Lancer}, {"Russian", Kestrel}, {"German", Claymore}};
    for (std::size_t i = 0; i < std::size(cases); ++i) {
        EditorPlayer player(TestPlayer::Displays[i]);
        player.Start();
        player.SetLanguage(cases[i].first);
        auto& stock = player.Get<Player::PlayerInventory>();
        for (const auto* component : player.Get<GameDatabase::Database>().All<GameDatabase::Component>())
            stock.Components.Add(ComponentInfo(*component), 3);
        for (const auto* satellite : player.Get<GameDatabase::Database>().All<GameDatabase::Satellite>())
            stock.Satellites.Add(satellite, 1);
        player.Edit(player.AddShip(cases[i].second, cases[i].second == Kestrel));

        const auto room = player.Find("Room")->ScreenArea();
        for (const auto& component : player.Hull().Components())
            for (const Cell cell : FilledCells(component->Data(), component->Position))
                EXPECT_TRUE(room.Contains(player.At(cell)));
        player.Proofread("Editor");

        const auto isWeapon = [](const ComponentHandle& component) { return component->Data().Weapon != nullptr; };
        const auto installed = player.Hull().Components();
        const auto gun = *std::ranges::find_if(installed, isWeapon);
        player.Tap(player.At(FilledCells(gun->Data(), gun->Position).front()));
        player.Click("ShowStats");
        player.Proofread("EditorCard");

        player.Click("HideStats");
        player.Click("Back");
        player.Editor().RemoveAllComponents();
        player.Click(player.Text("$GroupDrones"));
        player.Carry(player.PlaceOf("Component"), room.Center() + Vector2{-60, 60});
        player.Look("EditorDragging");
        player.Release(room.Center());
        player.Click("Component");
        player.Proofread("EditorStockCard");

        player.Click("Back");
        player.Click("Back");
        player.Click("Builds");
        player.Click("Save");
        player.Click("Build");
        player.Proofread("EditorBuilds");
        player.Click("Back");
        player.Click("Ships");
        player.Proofread("EditorShips");
        player.Click("Back");
        stock.Components.Clear();
        player.Editor().RemoveAllComponents();
        player.Click(player.Text("$GroupLeftSatellite"));
        player.Editor().TryInstallSatellite(
            SatelliteLocation::Left, player.Get<GameDatabase::Database>().Find<GameDatabase::Satellite>(Terrier));
        player.Wait(0.5f);
        player.Proofread("EditorSatellites");
        player.Click("Overview");
        player.Proofread("EditorOverview");
    }
}

} // namespace
