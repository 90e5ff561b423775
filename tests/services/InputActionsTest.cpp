#include "services/InputActions.h"
#include "engine/input/Input.h"
#include "services/ServicesContext.h"
#include "support/ExpectedErrors.h"

#include <gtest/gtest.h>

#include <SDL_events.h>

using namespace Services;

namespace {

void Press(Engine::Input& input, SDL_Scancode key, bool down = true) {
    SDL_Event event{};
    event.type = down ? SDL_KEYDOWN : SDL_KEYUP;
    event.key.keysym.scancode = key;
    input.Handle(event);
}

TEST(InputActions, ChosenKeysReplaceOnlyTheFirstOnes) {
    const ExpectedErrors errors{"failed to parse {nonsense"};
    Engine::Input input;
    InputActions actions(input);
    EXPECT_EQ(actions.Bindings().ToJson(), "");

    KeyBindings chosen;
    chosen.Left = "<Keyboard>/q";
    chosen.Fire3 = "a \"quoted\" \\ path";
    EXPECT_EQ(chosen.ToJson(), R"({ "Left":"<Keyboard>/q","Fire3":"a \"quoted\" \\ path" })");
    EXPECT_EQ(KeyBindings::FromJson(chosen.ToJson()), chosen);
    EXPECT_EQ(KeyBindings::FromJson("{nonsense"), KeyBindings());
    actions.Apply(chosen);
    EXPECT_EQ(actions.Bindings(), chosen);

    Press(input, SDL_SCANCODE_Q);
    EXPECT_EQ(actions.Value(InputAction::Horizontal), 0); // its map rests
    actions.EnableCombat(true);
    EXPECT_EQ(actions.Value(InputAction::Horizontal), -1);
    input.BeginFrame();
    Press(input, SDL_SCANCODE_Q, false);
    Press(input, SDL_SCANCODE_RIGHT);
    Press(input, SDL_SCANCODE_SPACE);
    EXPECT_EQ(actions.Value(InputAction::Horizontal), 1);
    EXPECT_TRUE(actions.IsDown(InputAction::Fire1));
    EXPECT_FALSE(actions.IsDown(InputAction::Fire2));
}

TEST(InputActions, ListenersHearWhatHasChanged) {
    using enum InputActions::Phase;
    Engine::Input input;
    InputActions actions(input);
    std::vector<InputActions::Phase> heard;
    const auto listener = actions.Changed.Subscribe([&](InputAction action, InputActions::Phase phase) {
        EXPECT_EQ(action, InputAction::Fire1);
        heard.push_back(phase);
    });
    actions.EnableCombat(true);
    Press(input, SDL_SCANCODE_SPACE);
    actions.Update();
    Press(input, SDL_SCANCODE_1); // a second key of the same action
    actions.Update();
    actions.EnableCombat(false);
    actions.Update();
    EXPECT_EQ(heard, (std::vector{Started, Performed, Canceled}));
}

TEST(InputActions, TheNextKeyIsCapturedAndDoesNothingElse) {
    Engine::Input input;
    Press(input, SDL_SCANCODE_ESCAPE);
    EXPECT_EQ(CaptureKey(input), std::nullopt);
    Press(input, SDL_SCANCODE_Q);
    EXPECT_EQ(CaptureKey(input), "<Keyboard>/q");
    EXPECT_FALSE(input.WasPressed("<Keyboard>/q"));
    EXPECT_TRUE(input.WasPressed(Engine::Input::Escape));

    for (const auto& [button, captured] : {std::pair(SDL_CONTROLLER_BUTTON_A, ""),
                                           {SDL_CONTROLLER_BUTTON_START, ""},
                                           {SDL_CONTROLLER_BUTTON_DPAD_UP, ""},
                                           {SDL_CONTROLLER_BUTTON_LEFTSHOULDER, "<Gamepad>/leftShoulder"}}) {
        input.Handle({.cbutton = {.type = SDL_CONTROLLERBUTTONDOWN, .button = Uint8(button), .state = SDL_PRESSED}});
        EXPECT_EQ(CaptureKey(input).value_or(""), captured) << "A gamepad keeps what it already has";
    }
}

TEST(InputActions, KeysHaveReadableNames) {
    ServicesContext context;
    context.Get<Localization>().Initialize("English", nullptr, false);
    const KeyNameLocalizer names(context.Get<Localization>());
    EXPECT_EQ(names.Localize("<Keyboard>/space"), "Space");
    EXPECT_EQ(names.Localize("<Keyboard>/upArrow"), "↑");
    EXPECT_EQ(names.Localize("<Keyboard>/leftShift"), "Left Shift");
    EXPECT_EQ(names.Localize("<Gamepad>/dpad/x"), "Dpad X");
}

TEST(InputActions, ATapWithinOneFrameIsDownForOneUpdate) {
    Engine::Input input;
    InputActions actions(input);
    actions.EnableCombat(true);
    Press(input, SDL_SCANCODE_SPACE);
    Press(input, SDL_SCANCODE_SPACE, false);
    EXPECT_TRUE(actions.IsDown(InputAction::Fire1));
    input.BeginFrame();
    EXPECT_FALSE(actions.IsDown(InputAction::Fire1));
}

TEST(InputActions, AStickIsBoundWithItsDirection) {
    Engine::Input input;
    InputActions actions(input);
    actions.EnableCombat(true);
    const auto push = [&](Sint16 value) {
        input.BeginFrame();
        input.Handle({.caxis = {.type = SDL_CONTROLLERAXISMOTION, .axis = SDL_CONTROLLER_AXIS_RIGHTX, .value = value}});
    };
    push(-32767);
    actions.Apply({.Left = CaptureKey(input)});
    EXPECT_EQ(actions.Bindings().Left, "<Gamepad>/rightStick/left");
    EXPECT_EQ(actions.Value(InputAction::Horizontal), -1);
    push(32767);
    EXPECT_EQ(actions.Value(InputAction::Horizontal), 0);
    actions.Apply({});
    EXPECT_EQ(actions.PathOf(0), "<Keyboard>/a") << "a key that is no longer chosen is the default again";
}

} // namespace
