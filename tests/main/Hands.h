#pragma once

#include "common/math/Vector2.h"

#include <SDL_events.h>

#include <string_view>

namespace Engine {
class NativeWindow;
}

// Sends the events of every input device to a window of any size. The next frame takes them. Positions are in screen
// units.
class Hands {
public:
    static constexpr int Mouse = 0; // Any other pointer is a finger.

    explicit Hands(const Engine::NativeWindow& window) : _window(window) {}

    void Touch(int pointer, bool down, Common::Vector2 position) const;
    void Move(int pointer, Common::Vector2 position) const;
    void RightButton(bool down, Common::Vector2 position) const;
    void TurnWheel(float notches, Common::Vector2 position) const;

    static void Key(SDL_Scancode key, bool down);
    static void Type(std::string_view text);
    static void PadButton(int button, bool down);
    static void PadAxis(int axis, float value);

    static void Focus(bool hasFocus);
    static void Background(bool isInBackground);

private:
    Common::Vector2 InWindow(Common::Vector2 position) const; // from its upper left corner
    void SendButton(Uint8 button, bool down, Common::Vector2 position) const;
    void SendFinger(Uint32 type, int finger, Common::Vector2 position) const;

    const Engine::NativeWindow& _window;
};
