#pragma once

#include <SDL.h>

// A gamepad that SDL takes for a real one. Attach it while the program runs; it is unplugged when it is destroyed.
class VirtualPad {
public:
    VirtualPad() {
        SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1"); // A window without a screen has no focus.
        _device = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                            SDL_CONTROLLER_BUTTON_MAX, 0);
        _pad = SDL_JoystickOpen(_device);
    }
    VirtualPad(const VirtualPad&) = delete;
    VirtualPad& operator=(const VirtualPad&) = delete;
    ~VirtualPad() {
        SDL_JoystickClose(_pad);
        SDL_JoystickDetachVirtual(_device);
    }

    bool IsThere() const { return _pad != nullptr; }
    void Hold(SDL_GameControllerButton button, bool down) { SDL_JoystickSetVirtualButton(_pad, button, down); }
    void Push(SDL_GameControllerAxis axis, float value) {
        SDL_JoystickSetVirtualAxis(_pad, axis, static_cast<Sint16>(value * SDL_JOYSTICK_AXIS_MAX));
    }

private:
    int _device;
    SDL_Joystick* _pad;
};
