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
