#include "engine/input/Input.h"

#include <gtest/gtest.h>
#include <SDL.h>

using namespace Engine;

namespace {

void Key(Input& input, SDL_Scancode code, bool down) {
    SDL_Event event = {};
    event.type = down ? SDL_KEYDOWN : SDL_KEYUP;
    event.key.keysym.scancode = code;
    input.Handle(event);
}

TEST(Input, NamesEverythingThatCanBePressed) {
    const std::pair<SDL_Scancode, const char*> keys[] = {
        {SDL_SCANCODE_A, "a"},          {SDL_SCANCODE_0, "0"},
        {SDL_SCANCODE_9, "9"},          {SDL_SCANCODE_F12, "f12"},
        {SDL_SCANCODE_SPACE, "space"},  {SDL_SCANCODE_UP, "upArrow"},
        {SDL_SCANCODE_KP_3, "numpad3"}, {SDL_SCANCODE_AC_BACK, "escape"},
    };
    for (const auto& [code, name] : keys) {
        Input input;
        Key(input, code, true);
        EXPECT_EQ(input.Pressed(), std::vector{"<Keyboard>/" + std::string(name)});
    }

    Input input;
    SDL_Event stick = {};
    stick.type = SDL_CONTROLLERAXISMOTION;
    stick.caxis.axis = SDL_CONTROLLER_AXIS_LEFTY;
    stick.caxis.value = -32767; // up
    input.Handle(stick);
    EXPECT_FLOAT_EQ(input.Value("<Gamepad>/leftStick/y"), 1);
    SDL_Event cross = {};
    cross.type = SDL_CONTROLLERBUTTONDOWN;
    cross.cbutton.button = SDL_CONTROLLER_BUTTON_DPAD_LEFT;
    input.Handle(cross);
    EXPECT_EQ(input.Value("<Gamepad>/dpad/x"), -1);
}

void Push(Input& input, int pad, SDL_GameControllerAxis axis, float value) {
    SDL_Event event = {};
    event.caxis = {.type = SDL_CONTROLLERAXISMOTION, .which = pad, .axis = Uint8(axis), .value = Sint16(value * 32767)};
    input.Handle(event);
}

TEST(Input, OfSeveralGamepadsTheStrongestPushCounts) {
    Input input;
    Push(input, 1, SDL_CONTROLLER_AXIS_LEFTX, 1);
    Push(input, 2, SDL_CONTROLLER_AXIS_LEFTX, -0.01f);
    EXPECT_FLOAT_EQ(input.Value("<Gamepad>/leftStick/x"), 1);

    input.BeginFrame();
    SDL_Event unplugged = {};
    unplugged.cdevice = {.type = SDL_CONTROLLERDEVICEREMOVED, .which = 2};
    input.Handle(unplugged);
    EXPECT_FALSE(input.HasLostPad());
    unplugged.cdevice.which = 1;
    input.Handle(unplugged);
    EXPECT_TRUE(input.HasLostPad()) << "That one was in use";
    EXPECT_EQ(input.Value("<Gamepad>/leftStick/x"), 0);
}

TEST(Input, AStickRestsInACircleAndKeepsItsDirection) {
    Input input;
    Push(input, 1, SDL_CONTROLLER_AXIS_LEFTX, 0.15f);
    Push(input, 1, SDL_CONTROLLER_AXIS_LEFTY, -0.15f);
    EXPECT_EQ(input.Value("<Gamepad>/leftStick/x"), 0);
    Push(input, 1, SDL_CONTROLLER_AXIS_LEFTX, 0.8f);
    EXPECT_NEAR(input.Value("<Gamepad>/leftStick/y") / input.Value("<Gamepad>/leftStick/x"), 0.15f / 0.8f, 1e-4f);
}

TEST(Input, APressIsUsedOnceAndEndsWithTheFocus) {
    Input input;
    Key(input, SDL_SCANCODE_ESCAPE, true);
    EXPECT_TRUE(input.WasPressed(Input::Escape));
    input.Use(Input::Escape);
    EXPECT_FALSE(input.WasPressed(Input::Escape));
    EXPECT_TRUE(input.IsDown(Input::Escape));

    Key(input, SDL_SCANCODE_W, true);
    input.BeginFrame();
    EXPECT_FALSE(input.WasPressed("<Keyboard>/w"));
    EXPECT_TRUE(input.IsDown("<Keyboard>/w"));
    input.ReleaseAll();
    EXPECT_FALSE(input.IsDown("<Keyboard>/w"));
}

} // namespace
