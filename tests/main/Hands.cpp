#include "main/Hands.h"

#include "engine/graphics/Canvas.h"
#include "engine/platform/NativeWindow.h"

using Common::Vector2;

namespace {

void Send(SDL_Event event) {
    SDL_PushEvent(&event);
}

} // namespace

Vector2 Hands::InWindow(Vector2 position) const {
    const auto scaled = position * (_window.Size().X / Engine::Canvas::ScreenWidth);
    return {scaled.X, _window.Size().Y - scaled.Y};
}

void Hands::SendButton(Uint8 button, bool down, Vector2 position) const {
    const auto [x, y] = InWindow(position);
    Send({.button = {
              .type = down ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEBUTTONUP, .button = button, .x = int(x), .y = int(y)}});
}

void Hands::SendFinger(Uint32 type, int finger, Vector2 position) const {
    const auto [x, y] = InWindow(position);
    Send({.tfinger = {
              .type = type, .touchId = 1, .fingerId = finger, .x = x / _window.Size().X, .y = y / _window.Size().Y}});
}

void Hands::Touch(int pointer, bool down, Vector2 position) const {
    if (pointer == Mouse) return SendButton(SDL_BUTTON_LEFT, down, position);
    SendFinger(down ? SDL_FINGERDOWN : SDL_FINGERUP, pointer, position);
}

void Hands::Move(int pointer, Vector2 position) const {
    if (pointer != Mouse) return SendFinger(SDL_FINGERMOTION, pointer, position);
    const auto [x, y] = InWindow(position);
    Send({.motion = {.type = SDL_MOUSEMOTION, .x = int(x), .y = int(y)}});
}

void Hands::RightButton(bool down, Vector2 position) const {
    SendButton(SDL_BUTTON_RIGHT, down, position);
}

void Hands::TurnWheel(float notches, Vector2 position) const {
    Move(Mouse, position);
    Send({.wheel = {.type = SDL_MOUSEWHEEL, .preciseY = notches}});
}

void Hands::Key(SDL_Scancode key, bool down) {
    Send({.key = {.type = down ? SDL_KEYDOWN : SDL_KEYUP, .keysym = {.scancode = key}}});
}

void Hands::Type(std::string_view text) {
    SDL_Event event{.text = {.type = SDL_TEXTINPUT}};
    text.copy(event.text.text, sizeof event.text.text - 1);
    Send(event);
}

void Hands::PadButton(int button, bool down) {
    Send({.cbutton = {.type = down ? SDL_CONTROLLERBUTTONDOWN : SDL_CONTROLLERBUTTONUP, .button = Uint8(button)}});
}

void Hands::PadAxis(int axis, float value) {
    Send({.caxis = {.type = SDL_CONTROLLERAXISMOTION, .axis = Uint8(axis), .value = Sint16(value * INT16_MAX)}});
}

void Hands::Focus(bool hasFocus) {
    const Uint8 event = hasFocus ? SDL_WINDOWEVENT_FOCUS_GAINED : SDL_WINDOWEVENT_FOCUS_LOST;
    Send({.window = {.type = SDL_WINDOWEVENT, .event = event}});
}

void Hands::Background(bool isInBackground) {
    Send({.type = isInBackground ? SDL_APP_WILLENTERBACKGROUND : SDL_APP_DIDENTERFOREGROUND});
}
