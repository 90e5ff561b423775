#include "combat/ai/AiManager.h"
#include "combat/ai/ControllerFactory.h"
#include "combat/motion/Angles.h"
#include "database/Database.h"
#include "engine/controls/display/Text.h"
#include "gui/keys/KeyNavigator.h"
#include "gui/LastDevice.h"
#include "main/battle/Flight.h"
#include "main/Campaign.h"
#include "main/looks/Proofreading.h"
#include "screens/items/RewardTile.h"
#include "services/Application.h"
#include "services/GameSettings.h"
#include "services/InputActions.h"
#include "services/text/Localization.h"
#include "world/battle/CombatManager.h"
#include "world/battle/fleets/Fleets.h"
#include "world/battle/model/CombatModelBuilder.h"
#include "world/player/items/ItemTypeFactory.h"
#include "world/states/GameStates.h"

#include <functional>

using Common::Vector2;
using Game::CombatModel;
using Game::ShipStatus;
using Game::StateType;

namespace {

void Destroy(Combat::Ship& ship) {
    ship.Stats().Armor.Take(ship.Stats().Armor.MaxValue());
}

void TapIntoBattle(Flight& player) {
    player.Tap("QuickBattle");
    player.Tap("$DifficultyEasy");
    ASSERT_TRUE(player.WaitUntilShown("Launch"));
    player.Tap("Launch");
}

bool IsMarked(Flight& player, std::string_view name) {
    const auto& mark = player.Get<Gui::KeyNavigator>().Mark();
    return mark && mark->Contains(player.PlaceOf(name));
}

TEST(QuickBattleTest, ItIsPlayedByKeysFromTheMenuBackToTheMenu) {
    Flight player;
    player.Start();
    player.Press(SDL_SCANCODE_DOWN);
    EXPECT_TRUE(IsMarked(player, "StartGame")) << "The first key only shows the mark";
    player.Press(SDL_SCANCODE_DOWN);
    player.Look("MarkInMenu");
    player.Press(SDL_SCANCODE_RETURN);
    player.Press(SDL_SCANCODE_UP);
    ASSERT_TRUE(IsMarked(player, "$DifficultyEasy"));
    player.Press(SDL_SCANCODE_RETURN);
    ASSERT_TRUE(player.WaitUntilShown("Launch"));
    auto& model = player.InScene<CombatModel>();
    const auto ships = model.PlayerFleet.Ships();
    ASSERT_GE(ships.size(), 4u);
    const auto* count = dynamic_cast<const Engine::Text*>(player.Find("EnemyCount"));
    ASSERT_TRUE(count);
    EXPECT_EQ(count->Get(), std::to_string(model.EnemyFleet.Ships().size()));

    auto& scene = player.InScene<Combat::Scene>();
    const auto start = scene.Step();
    player.Press(SDL_SCANCODE_RIGHT);
    EXPECT_EQ(scene.Step(), start) << "The battle stands still while the player chooses";
    player.Press(SDL_SCANCODE_RETURN);
    ASSERT_EQ(ships[3].Status(), ShipStatus::Active) << "The strongest one stands third";
    EXPECT_EQ(player.Find("Launch"), nullptr);
    for (const auto* word : {"Turn", "D", "Thrust", "W", "1", "or fly with the mouse: left thrusts, right fires"})
        EXPECT_NE(player.Find(word), nullptr) << word;

    const auto place = player.Ship().Body().Position();
    player.SendKey(true, SDL_SCANCODE_W);
    player.SendKey(true, SDL_SCANCODE_1);
    player.Wait(1);
    EXPECT_TRUE(player.IsFiring(0));
    EXPECT_NE(player.Ship().Body().Position(), place);
    player.SendKey(false, SDL_SCANCODE_W);
    player.SendKey(false, SDL_SCANCODE_1);

    player.Press(SDL_SCANCODE_UP);
    player.Press(SDL_SCANCODE_RETURN);
    EXPECT_FALSE(player.Get<Gui::KeyNavigator>().Mark());
    EXPECT_EQ(player.Find("Resume"), nullptr) << "No key presses the pause button";
    player.Press(SDL_SCANCODE_ESCAPE);
    const auto step = scene.Step();
    player.Wait(0.5f);
    EXPECT_EQ(scene.Step(), step) << "The battle stands still under its menu";
    player.Press(SDL_SCANCODE_ESCAPE);
    EXPECT_GT(scene.Step(), step);

    // The wreck in the middle of the list can't be chosen again.
    Destroy(player.Ship());
    ASSERT_TRUE(player.WaitUntilShown("Launch"));
    EXPECT_EQ(player.Find("Action0"), nullptr);
    player.Press(SDL_SCANCODE_RIGHT);
    player.Press(SDL_SCANCODE_LEFT);
    player.Press(SDL_SCANCODE_LEFT);
    player.Press(SDL_SCANCODE_RIGHT);
    player.Press(SDL_SCANCODE_RETURN);
    EXPECT_EQ(ships[2].Status(), ShipStatus::Active);

    model.EnemyFleet.DestroyAllShips();
    ASSERT_TRUE(player.WaitUntilShown("VICTORY"));
    player.Look("QuickVictory");
    player.Press(SDL_SCANCODE_RETURN);
    WaitFor(player, StateType::MainMenu);
    EXPECT_TRUE(player.WaitUntilShown("QuickBattle"));
    EXPECT_TRUE(player.Get<Gui::KeyNavigator>().Mark());
    player.SendMotion({900, 400});
    player.Frames(1);
    EXPECT_FALSE(player.Get<Gui::KeyNavigator>().Mark());
}

TEST(QuickBattleTest, ItIsPlayedWithAGamepadFromTheMenuBackToTheMenu) {
    constexpr auto Lower = SDL_CONTROLLER_BUTTON_A, Right = SDL_CONTROLLER_BUTTON_B;
    constexpr auto Down = SDL_CONTROLLER_BUTTON_DPAD_DOWN;
    Flight player;
    player.Start();
    for (const auto button : {Down, Down, Lower, Right}) player.PressPad(button);
    ASSERT_TRUE(IsMarked(player, "QuickBattle")) << "The mark returns from the dialog";
    for (const auto button : {Lower, SDL_CONTROLLER_BUTTON_DPAD_UP, Lower}) player.PressPad(button);
    ASSERT_TRUE(player.WaitUntilShown("Launch"));
    player.PressPad(SDL_CONTROLLER_BUTTON_DPAD_RIGHT);
    player.Look("MarkInShipSelection");
    player.PressPad(Lower);
    ASSERT_EQ(player.InScene<CombatModel>().PlayerFleet.Ships()[3].Status(), ShipStatus::Active);

    player.SendPad(true, Lower);
    player.Frames(3);
    EXPECT_TRUE(player.IsFiring(0));
    player.SendPad(false, Lower);
    player.PressPad(Right);
    EXPECT_EQ(player.Find("Resume"), nullptr) << "In flight the right button fires";
    EXPECT_NE(player.Find("A"), nullptr) << "The first action button names the gamepad's";
    player.Look("GamepadHints");

    player.PressPad(SDL_CONTROLLER_BUTTON_START);
    ASSERT_TRUE(IsMarked(player, "Resume"));
    player.SendPad(true, Lower);
    player.Frames(3);
    player.SendPad(false, Lower);
    for (int frame = 0; frame < 20; ++frame) {
        EXPECT_FALSE(player.IsFiring(0)) << "The press that resumes fires nothing";
        player.Frames(1);
    }

    player.PressPad(SDL_CONTROLLER_BUTTON_START);
    for (int i = 0; i < 4; ++i) player.PressPad(Down);
    ASSERT_TRUE(IsMarked(player, "Surrender"));
    player.Look("MarkInCombatMenu");
    player.PressPad(Lower);
    ASSERT_NE(player.Find("$SurrenderConfirmation"), nullptr);
    player.PressPad(SDL_CONTROLLER_BUTTON_DPAD_LEFT);
    player.PressPad(Lower);
    WaitFor(player, StateType::MainMenu);
    EXPECT_TRUE(player.WaitUntilShown("QuickBattle"));
}

TEST(QuickBattleTest, StartOpensNoMenuWhileItIsBoundToAnAction) {
    Flight player;
    player.Start();
    player.Get<Services::GameSettings>().KeyBindings = Services::KeyBindings{.Fire1 = "<Gamepad>/start"}.ToJson();
    player.Click("QuickBattle");
    player.Click("$DifficultyEasy");
    ASSERT_TRUE(player.WaitUntilShown("Launch"));
    player.Press(SDL_SCANCODE_RETURN);
    player.PressPad(SDL_CONTROLLER_BUTTON_START);
    EXPECT_EQ(player.Find("Resume"), nullptr);
    player.PressPad(SDL_CONTROLLER_BUTTON_BACK);
    EXPECT_NE(player.Find("Resume"), nullptr);
}

TEST(QuickBattleTest, ItIsPlayedWithTwoThumbsFromTheMenuBackToTheMenu) {
    Flight player(TestPlayer::Displays[2]);
    player.Start();
    TapIntoBattle(player);
    auto& controls = player.Ship().Controls();

    const auto stick = player.PlaceOf("Joystick");
    const auto ahead = Combat::Direction(player.Ship().Body().Rotation());
    player.Touch(SDL_FINGERDOWN, 1, stick + ahead * 80);
    player.Touch(SDL_FINGERDOWN, 2, player.PlaceOf("Action0"));
    EXPECT_EQ(controls.Throttle(), 1);
    EXPECT_TRUE(player.IsFiring(0));
    player.Touch(SDL_FINGERMOTION, 1, stick - ahead * 155);
    EXPECT_EQ(controls.Throttle(), 0) << "It turns before it accelerates";
    EXPECT_NEAR(Combat::DeltaAngle(controls.Course().value(), Combat::Angle(-ahead)), 0, 1);

    // Both thumbs stay down while the game pauses.
    player.Touch(SDL_FINGERMOTION, 1, stick + ahead * 80);
    player.Tap("Pause");
    player.Tap("Resume");
    EXPECT_EQ(controls.Throttle(), 0);
    EXPECT_FALSE(player.IsFiring(0));

    player.Tap("Pause");
    player.Tap("Surrender");
    player.Tap("$No");
    EXPECT_FALSE(player.Get<Services::Application>().Paused());
    player.Tap("Pause");
    player.Tap("Surrender");
    EXPECT_TRUE(player.Get<Services::Application>().Paused());
    player.Tap("$Yes");
    WaitFor(player, StateType::MainMenu);
    EXPECT_TRUE(player.WaitUntilShown("QuickBattle"));
    EXPECT_FALSE(player.Get<Services::Application>().Paused());
}

TEST(QuickBattleTest, TouchControlsComeWithAFingerAndGoWithTheNextKeyMouseButtonOrGamepad) {
    Flight player;
    player.Start();
    player.Click("QuickBattle");
    player.Click("$DifficultyEasy");
    ASSERT_TRUE(player.WaitUntilShown("Launch"));
    player.Click("Launch");
    EXPECT_EQ(player.Find("Joystick"), nullptr);
    const auto& controls = player.Ship().Controls();

    // The first quest explains the controls of the device in use.
    const auto explains = [&](std::string_view words) {
        const auto& texts = player.Get<Services::Localization>();
        return player.Get<Gui::LastDevice>().TextFor("$Quest_first_light_15", texts).find(words) != std::string::npos;
    };
    const std::function<void()> otherDevices[] = {
        [&] { player.SendKey(true, SDL_SCANCODE_A); },
        [&] { player.SendPad(true, SDL_CONTROLLER_BUTTON_DPAD_UP); },
        [&] { player.SendMouse(true, player.PlaceOf("Action0")); },
    };
    for (const auto& use : otherDevices) {
        player.Touch(SDL_FINGERDOWN, 1, {800, 450});
        ASSERT_NE(player.Find("Joystick"), nullptr);
        EXPECT_EQ(player.Find("HowToFly"), nullptr);
        EXPECT_TRUE(explains("thumb"));
        player.Touch(SDL_FINGERDOWN, 2, player.PlaceOf("Action0"));
        EXPECT_TRUE(player.IsFiring(0));
        use();
        player.Frames(2);
        EXPECT_EQ(player.Find("Joystick"), nullptr);
        EXPECT_NE(player.Find("HowToFly"), nullptr);
        EXPECT_TRUE(explains(&use == &otherDevices[1] ? "The left stick" : "W is thrust"));
        player.Wait(0.2f);
        EXPECT_FALSE(player.IsFiring(0)) << "The finger no longer counts";
        player.Touch(SDL_FINGERUP, 1, {800, 450});
        player.Touch(SDL_FINGERUP, 2, {800, 450});
    }
    EXPECT_EQ(controls.Throttle(), 1) << "The mouse thrusts where the touch button was";
}

TEST(QuickBattleTest, ItWaitsForThumbsThatComeBackFromAnotherProgram) {
    Flight player;
    player.Start();
    TapIntoBattle(player);
    const auto leaveAndReturn = [&] {
        Hands::Background(true);
        player.Frames(2);
        Hands::Background(false);
        player.Wait(0.5f);
    };
    leaveAndReturn();
    ASSERT_NE(player.Find("Resume"), nullptr);
    leaveAndReturn();
    player.Tap("Resume");
    EXPECT_EQ(player.Find("Resume"), nullptr);

    player.Press(SDL_SCANCODE_D);
    leaveAndReturn();
    EXPECT_EQ(player.Find("Resume"), nullptr) << "Keys stay where they are";
}

TEST(QuickBattleTest, ItMayEndWhileThePlayerChangesTheDevice) {
    Flight player;
    player.Start();
    TapIntoBattle(player);
    player.InScene<Game::CombatManager>().Surrender();
    for (int frame = 0; frame < 100; ++frame) {
        for (const bool down : {true, false})
            frame % 2 ? player.SendPad(down, SDL_CONTROLLER_BUTTON_DPAD_UP) : player.SendKey(down, SDL_SCANCODE_A);
        player.Frames(1);
    }
    EXPECT_NE(player.Find("QuickBattle"), nullptr);
}

TEST(QuickBattleTest, ShipsStayBetweenTheThumbsAndAreSeenUnderTheControls) {
    Flight player(TestPlayer::Displays[2]);
    player.Start();
    TapIntoBattle(player);
    auto& scene = player.InScene<Combat::Scene>();
    const auto& camera = scene.Camera;
    const Vector2 screen = {1600, 720};
    player.Ship().Stats().Armor = scene.EnemyShip()->Stats().Armor = Combat::ResourcePool::HitPoints(1e9f);

    const auto holdEnemy = [&](const auto& place, int frames) {
        for (int i = 0; i < frames; ++i) {
            scene.EnemyShip()->Body().Move(place());
            player.Frames(1);
        }
    };
    player.Wait(4); // The view has opened.
    for (const float side : {-1.0f, 1.0f}) {
        holdEnemy([&] { return player.Ship().Body().Position() + Vector2{side * 30, 5}; }, 120);
        for (const auto* ship : {&player.Ship(), scene.EnemyShip()}) {
            const float x = camera.ToScreen(ship->Body().VisualPosition(), screen).X;
            EXPECT_GT(x, 320);
            EXPECT_LT(x, 1240);
        }
    }
    player.Look("BetweenTheThumbs");

    for (const auto* name : {"Lines", "Middle"}) {
        const auto& control = *player.Find(name);
        holdEnemy([&] { return player.Ship().Body().Position() + Vector2{10, 0}; }, 30);
        EXPECT_EQ(control.Opacity(), 1);
        holdEnemy([&] { return camera.ToWorld(control.ScreenArea().Center(), screen); }, 30);
        EXPECT_EQ(control.Opacity(), 0.25f);
    }
    player.Look("UnderTheFrame");
}

TEST(QuickBattleTest, ATouchTakesTheShipFromItsAutopilot) {
    Flight player;
    player.Start();
    player.Tap("QuickBattle");
    player.Tap("$DifficultyEasy");
    ASSERT_TRUE(player.WaitUntilShown("Launch"));
    player.Tap("Launch");
    player.InScene<Combat::AiManager>().Add(
        player.InScene<Combat::ControllerFactory>().CreateAutopilotController()(player.Ship()));
    player.Wait(4);
    const auto& controls = player.Ship().Controls();
    ASSERT_TRUE(controls.Course()) << "The autopilot flies";

    player.Touch(SDL_FINGERDOWN, 1, player.PlaceOf("Action0"));
    player.Wait(0.2f);
    EXPECT_TRUE(player.IsFiring(0));
    EXPECT_EQ(controls.Throttle(), 0);
    player.Touch(SDL_FINGERUP, 1, player.PlaceOf("Action0"));
    player.Wait(0.5f);
    EXPECT_FALSE(player.IsFiring(0));
}

TEST(QuickBattleTest, ASlideSteersAndFiringStopsTheShipIfThePlayerWantsThat) {
    Flight player;
    player.Start();
    auto& settings = player.Get<Services::GameSettings>();
    settings.ControlsLayout = "Nothing,1,2,3 Joystick,x Left,180,120,220";
    settings.SlideToMove = true;
    settings.ThrustWidthJoystick = true;
    settings.StopWhenWeaponActive = true;
    TapIntoBattle(player);
    EXPECT_EQ(player.Find("Joystick"), nullptr);

    const auto& controls = player.Ship().Controls();
    const Vector2 start = {800, 500};
    player.Touch(SDL_FINGERDOWN, 1, start);
    player.Touch(SDL_FINGERMOTION, 1, start + Combat::Direction(player.Ship().Body().Rotation()) * 54);
    EXPECT_NEAR(controls.Throttle(), 0.5f, 0.02f);
    player.Touch(SDL_FINGERDOWN, 2, player.PlaceOf("Action0")); // It is there although the layout lacks it.
    EXPECT_EQ(controls.Throttle(), 0);
    player.Touch(SDL_FINGERUP, 2, start);
    player.Touch(SDL_FINGERUP, 1, start);
    EXPECT_EQ(controls.Course(), std::nullopt);

    player.Touch(SDL_FINGERDOWN, 1, player.PlaceOf("Left"));
    EXPECT_NEAR(Combat::DeltaAngle(player.Ship().Body().Rotation(), controls.Course().value()), 175, 3);
    player.Ship().Body().ApplyAngularAcceleration(-300);
    player.Frames(1);
    EXPECT_NEAR(Combat::DeltaAngle(player.Ship().Body().Rotation(), controls.Course().value()), 88, 10)
        << "Against its spin, not with it";
}

// More finds than there is room for, and those with the longest names.
Player::Products RichLoot(TestPlayer& player) {
    const auto& database = player.Get<GameDatabase::Database>();
    const auto& items = player.Get<Player::ItemTypeFactory>();
    constexpr auto Best = GameDatabase::ModificationQuality::P3;
    Common::Random random(1);
    Player::Products loot;
    for (const int id : {213, 64, 65, 2, 1308, 24, 85, 68, 38, 35, 52, 1302, 1})
        if (const auto* component = database.Find<GameDatabase::Component>({id}))
            loot.push_back(Player::Product::Create(items.CreateComponentItem(
                Constructor::ComponentInfo::CreateRandomModification(*component, random, Best, Best))));
    return loot;
}

// Shows each part with each of its modifications in the reward's first tile.
void ProofreadEveryPart(TestPlayer& player) {
    const auto* row = player.Find("Finds")->Children().front();
    auto& tile = dynamic_cast<Screens::RewardTile&>(*row->Children().front()->Children().front());
    const auto& items = player.Get<Player::ItemTypeFactory>();
    for (const auto* part : player.Get<GameDatabase::Database>().All<GameDatabase::Component>())
        for (const auto* modification : part->PossibleModifications) {
            const auto item = items.CreateComponentItem({part, modification, GameDatabase::ModificationQuality::P3});
            tile.Show(Player::Product::Create(item, 88));
            ExpectWholeTexts(tile, item.Name() + ", " + item.Description());
        }
}

struct BattleWindowsTest : testing::TestWithParam<int> {};

TEST_P(BattleWindowsTest, ABattleShowsItsFleetsItsRadarAndItsReward) {
    auto rules = GameDatabase::CombatRules::Plain();
    rules.KillThemAllButton = true;
    rules.LootCondition = rules.ExpCondition = GameDatabase::RewardCondition::Always;
    Flight player(TestPlayer::Displays[GetParam()]);
    player.SetLanguage(TestPlayer::Languages[GetParam()]);
    player.Start();
    player.Get<Services::GameSettings>().KeyBindings = R"({"Fire1": "<Keyboard>/space"})";

    const auto& database = player.Get<GameDatabase::Database>();
    auto& states = player.Get<Game::GameStateFactory>();
    Game::CombatSetup setup;
    setup.PlayerFleet = Galaxy::Fleets::Common(120, 1, database);
    setup.EnemyFleet = Galaxy::Fleets::Common(100, 2, database);
    setup.Rules = &rules;
    setup.SpecialRewards = RichLoot(player);
    player.Get<Game::StateMachine>().LoadState(states.CreateCombatState(
        player.Get<Game::CombatModelBuilder>().Build(setup), {}, [&] { return states.CreateMainMenuState(); }));
    ASSERT_TRUE(player.WaitUntilShown("Launch"));
    player.Proofread("ShipSelection");
    EXPECT_EQ(player.Find("EnemyStats"), nullptr) << "This window shows the enemies itself";
    EXPECT_EQ(player.Find("PlayerShips")->Width(), player.Find("EnemyShips")->Width());
    player.Click("Launch");

    // An enemy far to the right is marked at the right edge, where a phone has a cut-out.
    auto& scene = player.InScene<Combat::Scene>();
    player.Ship().Stats().Armor.Take(player.Ship().Stats().Armor.MaxValue() / 4);
    scene.EnemyShip()->Body().Move(player.Ship().Body().Position() + Vector2{95, 0});
    player.SendKey(true, SDL_SCANCODE_SPACE);
    player.Wait(0.6f);
    const auto& mark = *player.Find("Marks")->Children().at(0);
    EXPECT_EQ(mark.Opacity(), 1);
    const bool isPhone = TestPlayer::Displays[GetParam()].Name == std::string("20x9");
    EXPECT_NEAR(mark.ScreenArea().Right(), isPhone ? 1540 : 1600, 1);
    EXPECT_NEAR(mark.ScreenArea().Center().Y, TestPlayer::Displays[GetParam()].Height / 2, 40);
    player.Proofread("Hud");
    scene.EnemyShip()->Body().Move(player.Ship().Body().Position() + Vector2{2000, 0});
    player.Frames(2);
    EXPECT_GE(mark.ScreenArea().Width, 12) << "However far away the enemy is, its mark can be seen";

    player.Click("Pause");
    player.Proofread("CombatMenu");
    player.Click("KillAll");
    ASSERT_TRUE(player.WaitUntilShown("CloseReward"));
    EXPECT_EQ(player.Find("Pause"), nullptr);
    player.Click("PlayerExperience");
    const char* gains[] = {"Your experience: +", "Deine Erfahrung: +", "Ваш опыт: +"};
    EXPECT_TRUE(dynamic_cast<Engine::Text&>(*player.Find("Description")).Get().starts_with(gains[GetParam()]));
    player.Proofread("CombatReward");
    ProofreadEveryPart(player);
    player.Click("CloseReward");
    WaitFor(player, StateType::MainMenu);
}

INSTANTIATE_TEST_SUITE_P(Displays, BattleWindowsTest, testing::Values(0, 1, 2));

} // namespace
