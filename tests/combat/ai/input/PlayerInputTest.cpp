/*
 * Feeds made-up SDL events through the input devices to a KeyboardController and checks the orders
 * that reach the player's ship. The fixture wires input, signals and screen into a device context,
 * and its helpers send one event and then run one whole frame. Throttle, course and active systems
 * are read from the ship's controls. Keys and buttons stay down until an event releases them, so
 * the steps of a test build on each other.
 */
#include "combat/ai/input/PlayerInput.h"
#include "combat/ai/AiSignals.h"
#include "combat/ai/input/Keyboard.h"
#include "combat/ai/input/KeyboardController.h"
#include "combat/ai/input/Mouse.h"
#include "combat/ai/ProvingGround.h"
#include "engine/controls/ControlTree.h"
#include "engine/controls/interactive/PointerArea.h"
#include "engine/input/Input.h"
#include "services/InputActions.h"
#include "support/ExpectedErrors.h"

#include <gtest/gtest.h>

#include <SDL_events.h>

using namespace Combat;

namespace {

// The player's ship in the middle of a screen of 1600 by 900. Its four systems are on the keys 5, 2, 2 and none.
struct PlayerInputTest : testing::Test {
    // The signals and the input must be in the context before the player's devices are added and
    // initialized, and the pilot comes last because it takes the finished Keyboard and Mouse.
    PlayerInputTest() {
        for (const int key : {5, 2, 2, -1}) Field.Install(Ship, GameDatabase::DeviceClass::Brake, key);
        Screen.Resize({1600, 900});
        Devices.Refer(Input);
        Devices.Refer(BindingsChanged);
        Devices.Refer(MouseEnabled);
        AddPlayerInput(Devices, Screen);
        Devices.Initialize();
        Pilot.emplace(Ship, Devices.Get<Keyboard>(), Devices.Get<Mouse>(), Touched);
    }

    // BeginFrame comes at the end, so that an event handled just before this call is still new
    // when the devices tick.
    void Frame(float seconds = 0.02f, AiOptions options = {}) {
        Field.Program.Clock.Advance(seconds);
        Devices.Tick(seconds);
        Pilot->Update(seconds, options);
        Input.BeginFrame();
    }
    void Send(const SDL_Event& event) {
        Input.Handle(event);
        Frame();
    }
    void Key(SDL_Scancode key, bool down = true) {
        Send({.key = {.type = down ? SDL_KEYDOWN : SDL_KEYUP, .keysym = {.scancode = key}}});
    }
    // SDL counts a stick pushed up as negative, hence the sign: Stick(1) is fully up.
    void Stick(float y) {
        Send({.caxis = {.type = SDL_CONTROLLERAXISMOTION, .axis = 1, .value = static_cast<Sint16>(-32767 * y)}});
    }
    void Point(int x, int y) { Send({.motion = {.type = SDL_MOUSEMOTION, .x = x, .y = y}}); }
    void Button(Uint8 button, int x, int y) {
        Send({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = button, .x = x, .y = y}});
    }

    std::string SystemsOn() const {
        std::string on;
        for (int i = 0; i < 4; ++i)
            if (Orders.Systems().GetState(i)) on += std::to_string(i);
        return on;
    }
    // Throws if no course is set, so tests for a missing course ask Orders directly.
    float Course() const { return std::round(Orders.Course().value()); }

    // The order of these members matters: later ones are built from earlier ones, and the pilot is
    // destroyed first.
    ProvingGround Field;
    Combat::Ship& Ship = Field.AddAlly({.Rotation = 10});
    Controls& Orders = Ship.Controls();
    Engine::Input Input;
    Engine::ControlTree Screen{Input};
    Services::KeyBindingsChangedSignal BindingsChanged;
    Services::MouseEnabledSignal MouseEnabled;
    PlayerInputSignal Touched;
    Engine::Context Devices{&Field.Context};
    std::optional<KeyboardController> Pilot;
};

} // namespace

TEST_F(PlayerInputTest, KeysSteerWhileTheyAreHeldAndThenLeaveTheControlsAlone) {
    int touches = 0;
    const auto subscription = Touched.Subscribe([&] { ++touches; });
    Key(SDL_SCANCODE_W);
    Key(SDL_SCANCODE_LEFT);
    EXPECT_EQ(Orders.Throttle(), 1);
    // The course is kept 175 degrees ahead of the heading, here 10 + 175, so the ship goes on
    // turning while the key is held.
    EXPECT_EQ(Course(), 185);
    EXPECT_EQ(Pilot->Status(), ControllerStatus::Active);

    Key(SDL_SCANCODE_W, false);
    Key(SDL_SCANCODE_LEFT, false);
    EXPECT_EQ(Orders.Throttle(), 0);
    EXPECT_FALSE(Orders.Course());
    Orders.DataChanged = false;
    Frame();
    EXPECT_FALSE(Orders.DataChanged);
    EXPECT_EQ(Pilot->Status(), ControllerStatus::Idle);
    // Five frames have run, and a key was held in three of them: at both presses and at the
    // release of W.
    EXPECT_EQ(touches, 3);
}

TEST_F(PlayerInputTest, AKeyTurnsBackAShipThatSpinsTheOtherWay) {
    Constructor::EngineStats engine(0, 0, 1, 1, Content().Settings<GameDatabase::ShipSettings>());
    engine.TurnRate = 750;
    // At 300 a second the ship turns 6 degrees in a step of 0.02. That is more than the 5 degrees
    // between 175 and a half turn, so a course set 175 ahead could end up nearer the other way
    // round. Stopping takes 300 / 750 = 0.4 seconds, and the 25 steps give 0.5.
    engine.AngularVelocity = engine.AngularVelocityLimit = 300;
    Ship.SetEngine(std::make_unique<ShipEngine>(engine, engine));
    Ship.Body().ApplyAngularAcceleration(-300);

    Key(SDL_SCANCODE_A);
    for (int step = 0; step < 25; ++step) {
        Field.Run(0.02f);
        Frame();
    }
    EXPECT_GT(Ship.Body().AngularVelocity(), 0);
}

TEST_F(PlayerInputTest, AStickTurnsBeforeItThrusts) {
    Stick(0.5f);
    EXPECT_EQ(Course(), 90);
    EXPECT_EQ(Orders.Throttle(), 0);
    Stick(1);
    EXPECT_EQ(Orders.Throttle(), 1);
    Stick(0);
    EXPECT_EQ(Orders.Throttle(), 0);
    EXPECT_FALSE(Orders.Course());
}

TEST_F(PlayerInputTest, FireButtonsTakeTheKeysInUseFromTheLowest) {
    // The lowest key in use is 2, shared by systems 1 and 2; the next is 5, which belongs to
    // system 0.
    Key(SDL_SCANCODE_SPACE);
    EXPECT_EQ(SystemsOn(), "12");
    Key(SDL_SCANCODE_2);
    Key(SDL_SCANCODE_SPACE, false);
    EXPECT_EQ(SystemsOn(), "0");
    Frame(0.02f, {.CeaseFire = true});
    EXPECT_EQ(SystemsOn(), "");
    EXPECT_EQ(Pilot->Status(), ControllerStatus::Idle);
}

TEST_F(PlayerInputTest, NewKeysHoldAtOnce) {
    const ExpectedErrors errors{"failed to parse {nonsense"};
    BindingsChanged.Fire(R"({"Up":"<Keyboard>/i"})");
    BindingsChanged.Fire("{nonsense");
    Key(SDL_SCANCODE_I);
    EXPECT_EQ(Orders.Throttle(), 1);
    BindingsChanged.Fire("");
    Frame();
    EXPECT_EQ(Orders.Throttle(), 0);
}

TEST_F(PlayerInputTest, TheMouseSteersUntilItRestsOrAKeyTurns) {
    Point(900, 350);
    EXPECT_EQ(Course(), 45);
    // The pointer hasn't moved, but the ship is now far above the view, so the pointer lies below
    // it.
    Field.Scene().Camera.Position = {0, -1000};
    Frame();
    EXPECT_EQ(Course(), 270);
    Frame(0.3f);
    Frame(0.3f);
    EXPECT_EQ(Pilot->Status(), ControllerStatus::Idle);
    EXPECT_EQ(Course(), 270);

    Point(901, 350);
    Key(SDL_SCANCODE_D);
    EXPECT_EQ(Course(), -165);
    Key(SDL_SCANCODE_D, false);
    // This point is beyond the right edge of the screen, which is 1600 wide.
    Point(1700, 350);
    EXPECT_FALSE(Orders.Course());
}

TEST_F(PlayerInputTest, TheMouseDoesNothingOverAControlOrWhenItIsSwitchedOff) {
    auto& control = Screen.Add<Engine::PointerArea>();
    control.Place(Engine::Axis::Horizontal, 0, 200);
    control.Place(Engine::Axis::Vertical, 0, 900);
    Button(SDL_BUTTON_LEFT, 100, 450);
    Button(SDL_BUTTON_RIGHT, 100, 450);
    EXPECT_FALSE(Orders.DataChanged);

    // Both buttons are still down from before, so leaving the control is enough for them to take
    // effect.
    Point(300, 450);
    EXPECT_EQ(Course(), 180);
    EXPECT_EQ(Orders.Throttle(), 1);
    EXPECT_EQ(SystemsOn(), "12");

    MouseEnabled.Fire(false);
    Frame();
    EXPECT_EQ(Orders.Throttle(), 0);
    EXPECT_EQ(SystemsOn(), "");
}
