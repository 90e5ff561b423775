/*
 * Translates SDL events into three records: a value for each path, a list of pointer changes in
 * the order they came, and what was typed. Buttons, keys, sticks and triggers all pass through
 * `Set`, which notes a press when a value rises past `PressPoint`. Mouse and fingers pass through
 * `Press`, `Move` and `Release`, which also keep the list of pointers that are down. Gamepads are
 * stored one by one and merged by `CombinePads` after each change. `BeginFrame` has to run before
 * the events of a frame are handled, since it clears what the last one left.
 */
#include "engine/input/Input.h"

#include "engine/graphics/Canvas.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <utility>

using Common::Vector2;

namespace Engine {
namespace {

struct KeyName {
    SDL_Scancode Code;
    const char* Name;
};

// Letters, digits, F keys and the number pad are computed.
constexpr KeyName KeyNames[] = {
    {SDL_SCANCODE_SPACE, "space"},
    {SDL_SCANCODE_RETURN, "enter"},
    {SDL_SCANCODE_ESCAPE, "escape"},
    {SDL_SCANCODE_AC_BACK, "escape"},
    {SDL_SCANCODE_TAB, "tab"},
    {SDL_SCANCODE_BACKSPACE, "backspace"},
    {SDL_SCANCODE_DELETE, "delete"},
    {SDL_SCANCODE_INSERT, "insert"},
    {SDL_SCANCODE_HOME, "home"},
    {SDL_SCANCODE_END, "end"},
    {SDL_SCANCODE_PAGEUP, "pageUp"},
    {SDL_SCANCODE_PAGEDOWN, "pageDown"},
    {SDL_SCANCODE_LEFT, "leftArrow"},
    {SDL_SCANCODE_RIGHT, "rightArrow"},
    {SDL_SCANCODE_UP, "upArrow"},
    {SDL_SCANCODE_DOWN, "downArrow"},
    {SDL_SCANCODE_LSHIFT, "leftShift"},
    {SDL_SCANCODE_RSHIFT, "rightShift"},
    {SDL_SCANCODE_LCTRL, "leftCtrl"},
    {SDL_SCANCODE_RCTRL, "rightCtrl"},
    {SDL_SCANCODE_LALT, "leftAlt"},
    {SDL_SCANCODE_RALT, "rightAlt"},
    {SDL_SCANCODE_LGUI, "leftMeta"},
    {SDL_SCANCODE_RGUI, "rightMeta"},
    {SDL_SCANCODE_APPLICATION, "contextMenu"},
    {SDL_SCANCODE_CAPSLOCK, "capsLock"},
    {SDL_SCANCODE_NUMLOCKCLEAR, "numLock"},
    {SDL_SCANCODE_SCROLLLOCK, "scrollLock"},
    {SDL_SCANCODE_PRINTSCREEN, "printScreen"},
    {SDL_SCANCODE_PAUSE, "pause"},
    {SDL_SCANCODE_MINUS, "minus"},
    {SDL_SCANCODE_EQUALS, "equals"},
    {SDL_SCANCODE_LEFTBRACKET, "leftBracket"},
    {SDL_SCANCODE_RIGHTBRACKET, "rightBracket"},
    {SDL_SCANCODE_BACKSLASH, "backslash"},
    {SDL_SCANCODE_SEMICOLON, "semicolon"},
    {SDL_SCANCODE_APOSTROPHE, "quote"},
    {SDL_SCANCODE_GRAVE, "backquote"},
    {SDL_SCANCODE_COMMA, "comma"},
    {SDL_SCANCODE_PERIOD, "period"},
    {SDL_SCANCODE_SLASH, "slash"},
    {SDL_SCANCODE_KP_0, "numpad0"},
    {SDL_SCANCODE_KP_ENTER, "numpadEnter"},
    {SDL_SCANCODE_KP_PLUS, "numpadPlus"},
    {SDL_SCANCODE_KP_MINUS, "numpadMinus"},
    {SDL_SCANCODE_KP_MULTIPLY, "numpadMultiply"},
    {SDL_SCANCODE_KP_DIVIDE, "numpadDivide"},
    {SDL_SCANCODE_KP_PERIOD, "numpadPeriod"},
    {SDL_SCANCODE_KP_EQUALS, "numpadEquals"},
};

// Gives an empty name for keys that have none here, such as F13, and `Handle` then skips them. SDL
// puts 0 behind 9, both in the digit row and on the number pad, so zero can't be computed with the
// others.
std::string NameOf(SDL_Scancode code) {
    if (code >= SDL_SCANCODE_A && code <= SDL_SCANCODE_Z) return std::string(1, char('a' + code - SDL_SCANCODE_A));
    if (code == SDL_SCANCODE_0) return "0";
    if (code >= SDL_SCANCODE_1 && code <= SDL_SCANCODE_9) return std::to_string(code - SDL_SCANCODE_1 + 1);
    if (code >= SDL_SCANCODE_F1 && code <= SDL_SCANCODE_F12) return "f" + std::to_string(code - SDL_SCANCODE_F1 + 1);
    if (code >= SDL_SCANCODE_KP_1 && code <= SDL_SCANCODE_KP_9)
        return "numpad" + std::to_string(code - SDL_SCANCODE_KP_1 + 1);
    auto* named = std::ranges::find(KeyNames, code, &KeyName::Code);
    return named != std::end(KeyNames) ? named->Name : "";
}

// SDL counts mouse buttons from 1, so the first entry is only a filler.
constexpr const char* MouseButtons[] = {"", "leftButton", "middleButton", "rightButton", "backButton", "forwardButton"};

// In the order of SDL_GameControllerButton.
constexpr const char* PadButtons[] = {"buttonSouth",     "buttonEast",   "buttonWest",    "buttonNorth",
                                      "select",          "home",         "start",         "leftStickPress",
                                      "rightStickPress", "leftShoulder", "rightShoulder", "dpad/up",
                                      "dpad/down",       "dpad/left",    "dpad/right"};

// Only the horizontal axis is listed. SDL numbers the vertical one directly after it, and
// `CombinePads` relies on that.
constexpr std::pair<SDL_GameControllerAxis, const char*> Sticks[] = {{SDL_CONTROLLER_AXIS_LEFTX, "leftStick/"},
                                                                     {SDL_CONTROLLER_AXIS_RIGHTX, "rightStick/"}};
constexpr std::pair<SDL_GameControllerAxis, const char*> Triggers[] = {
    {SDL_CONTROLLER_AXIS_TRIGGERLEFT, "leftTrigger"}, {SDL_CONTROLLER_AXIS_TRIGGERRIGHT, "rightTrigger"}};

// Phones report a mouse as a finger too, and some laptops the fingers on their touchpad.
bool IsOnScreen(const SDL_TouchFingerEvent& finger) {
    // These are the fingers that SDL makes up from a mouse, which arrives as a mouse anyway.
    if (finger.touchId == SDL_MOUSE_TOUCHID) return false;
    // SDL may only be asked about devices that it knows. For any other it resets them all, or crashes without a window.
    for (int i = 0; i < SDL_GetNumTouchDevices(); ++i) {
        if (SDL_GetTouchDevice(i) != finger.touchId) continue;
        const auto type = SDL_GetTouchDeviceType(finger.touchId);
        // Indirect devices are touchpads, whose fingers don't point at a place on the screen.
        return type != SDL_TOUCH_DEVICE_INDIRECT_ABSOLUTE && type != SDL_TOUCH_DEVICE_INDIRECT_RELATIVE;
    }
    // A device that SDL doesn't list is taken for a touchscreen, so its fingers are not lost.
    return true;
}

// Sticks never rest quite in the middle. Both axes count together, so that a push keeps its direction.
Vector2 WithoutDrift(Vector2 push) {
    constexpr float Rest = 0.22f;
    const float length = push.Length();
    // What lies between the rest zone and 1 is stretched to 0 to 1, so that a push starts softly:
    // a length of 0.61 becomes (0.61 - 0.22) / 0.78 = 0.5. Longer pushes, as in the corners, are
    // cut to 1. The early way out also avoids dividing by a length of 0.
    return length <= Rest ? Vector2() : push * ((std::min(length, 1.0f) - Rest) / (1 - Rest) / length);
}

} // namespace

void Input::Resize(Vector2 windowSize) {
    // Positions are divided by this size, so a window without width or height keeps the last
    // usable one.
    if (windowSize.X > 0 && windowSize.Y > 0) _windowSize = windowSize;
}

// Held values and pointers that are down stay, because they outlast a frame.
void Input::BeginFrame() {
    _pressed.clear();
    _valuesAtPress.clear();
    _changes.clear();
    _typed.clear();
    _hasLostPad = false;
}

void Input::Handle(const SDL_Event& event) {
    bool isFinger = event.type == SDL_FINGERDOWN || event.type == SDL_FINGERMOTION || event.type == SDL_FINGERUP;
    if (isFinger && !IsOnScreen(event.tfinger)) return;
    switch (event.type) {
    case SDL_KEYDOWN:
    case SDL_KEYUP: {
        auto name = NameOf(event.key.keysym.scancode);
        if (name.empty()) break;
        // Repeats count as typing, so a held backspace goes on deleting.
        if (event.type == SDL_KEYDOWN) _typed.push_back({.Key = name});
        // A repeat is no new press. After `ReleaseAll` has emptied the values, a key that is still
        // held would otherwise be pressed again.
        if (!event.key.repeat) Set("<Keyboard>/" + name, event.type == SDL_KEYDOWN);
        break;
    }
    case SDL_TEXTINPUT: _typed.push_back({.Text = event.text.text}); break;

    // What SDL makes of fingers comes as fingers, too.
    case SDL_MOUSEMOTION:
        if (event.motion.which == SDL_TOUCH_MOUSEID) break;
        SetOwnPointer(false);
        _mouse = OnScreen(event.motion.x / _windowSize.X, event.motion.y / _windowSize.Y);
        // The mouse reports moves without a button down, too, which lets things react to hovering.
        Move(Pointer::Mouse, _mouse);
        break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: {
        if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button >= std::size(MouseButtons)) break;
        bool down = event.type == SDL_MOUSEBUTTONDOWN;
        SetOwnPointer(false);
        // The position is updated before the press, which has to land where the button went down.
        _mouse = OnScreen(event.button.x / _windowSize.X, event.button.y / _windowSize.Y);
        Set(std::string("<Mouse>/") + MouseButtons[event.button.button], down);
        // Only the left button acts as a pointer. The others are known by their paths alone.
        if (event.button.button == SDL_BUTTON_LEFT)
            down ? Press(Pointer::Mouse, _mouse) : Release(Pointer::Mouse, _mouse);
        break;
    }
    case SDL_MOUSEWHEEL:
        if (event.wheel.which == SDL_TOUCH_MOUSEID) break;
        _changes.push_back(
            {PointerChange::Wheel, {Pointer::Mouse, _mouse}, {event.wheel.preciseX, event.wheel.preciseY}});
        break;

    case SDL_FINGERDOWN:
        SetOwnPointer(false);
        Press(FingerNumber(event.tfinger.fingerId), OnScreen(event.tfinger.x, event.tfinger.y));
        break;
    case SDL_FINGERMOTION:
        Move(FingerNumber(event.tfinger.fingerId), OnScreen(event.tfinger.x, event.tfinger.y));
        break;
    case SDL_FINGERUP:
        Release(FingerNumber(event.tfinger.fingerId), OnScreen(event.tfinger.x, event.tfinger.y));
        // The number is freed only after `Release` has used it to find the pointer.
        _fingers.erase(event.tfinger.fingerId);
        break;

    case SDL_CONTROLLERDEVICEADDED:
    case SDL_CONTROLLERDEVICEREMOVED:
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
    case SDL_CONTROLLERAXISMOTION: HandlePad(event); break;

    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED)
            Resize({float(event.window.data1), float(event.window.data2)});
        // SDL may not tell this window about what is let go while another one has the focus.
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) ReleaseAll();
        break;
    case SDL_APP_WILLENTERBACKGROUND: ReleaseAll(); break;
    default: break;
    }
}

// Updates the state of one gamepad, then merges all of them. If that leads to a new press, this
// gamepad becomes the one in use, whose loss `HasLostPad` reports.
void Input::HandlePad(const SDL_Event& event) {
    const auto pressed = _pressed.size();
    switch (event.type) {
    // SDL gives a device index here, but an instance id in the other events. A gamepad must be
    // opened before it sends buttons and axes.
    case SDL_CONTROLLERDEVICEADDED: SDL_GameControllerOpen(event.cdevice.which); return;
    case SDL_CONTROLLERDEVICEREMOVED:
        if (auto* pad = SDL_GameControllerFromInstanceID(event.cdevice.which)) SDL_GameControllerClose(pad);
        // With its state gone, the merge below lets go of what only this gamepad held.
        _pads.erase(event.cdevice.which);
        _hasLostPad |= event.cdevice.which == _padInUse;
        break;
    case SDL_CONTROLLERAXISMOTION: {
        auto& axes = _pads[event.caxis.which].Axes;
        // The lowest value, -32768, comes out slightly beyond -1, which `WithoutDrift` cuts off.
        if (event.caxis.axis < axes.size()) axes[event.caxis.axis] = event.caxis.value / 32767.0f;
        break;
    }
    default: {
        auto& buttons = _pads[event.cbutton.which].Buttons;
        // A button without a name here gives an empty mask and changes nothing.
        const auto button = event.cbutton.button < std::size(PadButtons) ? 1u << event.cbutton.button : 0;
        buttons = event.type == SDL_CONTROLLERBUTTONDOWN ? buttons | button : buttons & ~button;
    }
    }
    CombinePads();
    // Buttons and axes have their gamepad's number in the same place.
    if (_pressed.size() > pressed) _padInUse = event.cbutton.which;
}

// Writes every gamepad path anew each time. That is harmless, because `Set` notes only a rise past
// `PressPoint`.
void Input::CombinePads() {
    const std::string device = "<Gamepad>/";
    // Bit i of `Buttons` belongs to entry i of `PadButtons`, so both must keep SDL's order.
    for (std::size_t i = 0; i < std::size(PadButtons); ++i)
        Set(device + PadButtons[i],
            std::ranges::any_of(_pads, [i](const auto& pad) { return (pad.second.Buttons >> i & 1) != 0; }));
    // Takes the whole push of one gamepad instead of adding them up, so two players can't exceed 1
    // or mix their directions.
    const auto strongest = [this](auto&& pushOf) {
        Vector2 push;
        for (const auto& [id, pad] : _pads)
            if (const auto other = pushOf(pad.Axes); other.SquaredLength() > push.SquaredLength()) push = other;
        return WithoutDrift(push);
    };
    for (const auto& [axis, name] : Sticks) {
        const auto push = strongest([axis](const auto& axes) { return Vector2{axes[axis], axes[axis + 1]}; });
        // A push of -0.6 along X gives left 0.6 and right 0. SDL's vertical axis grows downwards,
        // so its positive half is "down".
        Set(device + name + "right", std::max(push.X, 0.0f));
        Set(device + name + "left", std::max(-push.X, 0.0f));
        Set(device + name + "down", std::max(push.Y, 0.0f));
        Set(device + name + "up", std::max(-push.Y, 0.0f));
    }
    // A trigger is treated as a push along one axis, which gives it the same rest zone as a stick.
    for (const auto& [axis, name] : Triggers)
        Set(device + name, strongest([axis](const auto& axes) { return Vector2{axes[axis], 0}; }).X);
}

void Input::MovePointer(Vector2 position) {
    SetOwnPointer(true);
    _mouse = position;
    Move(Pointer::Mouse, _mouse);
}

void Input::PressPointer(bool down) {
    down ? Press(Pointer::Mouse, _mouse) : Release(Pointer::Mouse, _mouse);
}

// The wheel acts at the given place, while the pointer stays where it is.
void Input::TurnWheel(Vector2 position, float notches) {
    _changes.push_back({PointerChange::Wheel, {Pointer::Mouse, position}, {0, notches}});
}

void Input::SetOwnPointer(bool own) {
    // SDL is called only when the owner changes, not on every move.
    if (std::exchange(_hasOwnPointer, own) != own) SDL_ShowCursor(own ? SDL_DISABLE : SDL_ENABLE);
}

// Pointers end with `Cancel` rather than `Up`, so that losing the focus isn't taken for a click.
// Gamepads stay open, but a button that is still held counts again only after its next press.
void Input::ReleaseAll() {
    for (const auto& pointer : std::exchange(_pointers, {})) _changes.push_back({PointerChange::Cancel, pointer, {}});
    _fingers.clear();
    _values.clear();
    _valuesAtPress.clear();
    _pads.clear();
}

// An axis is put together from two directions: "<Gamepad>/leftStick/x" is the value of "right"
// minus that of "left". Upwards is positive for "y". A path that was never set gives 0.
float Input::Value(std::string_view path) const {
    if (path.starts_with("<Gamepad>/") && (path.ends_with("/x") || path.ends_with("/y"))) {
        const std::string stick(path.substr(0, path.size() - 1));
        return path.ends_with('x') ? Value(stick + "right") - Value(stick + "left")
                                   : Value(stick + "up") - Value(stick + "down");
    }
    const auto present = _values.find(path);
    if (present == _values.end()) return 0;
    const auto atPress = _valuesAtPress.find(path);
    // A trigger that reached 0.7 and fell to 0.1 within one frame still reads 0.7 until the next
    // frame.
    return present->second < PressPoint && atPress != _valuesAtPress.end() ? atPress->second : present->second;
}

bool Input::WasPressed(std::string_view path) const {
    return std::ranges::find(_pressed, path) != _pressed.end();
}

void Input::Use(std::string_view path) {
    // This removes every press of the path in this frame, but `Value` and `IsDown` still see it.
    std::erase(_pressed, path);
}

void Input::Set(std::string path, float value) {
    float before = std::exchange(_values[path], value);
    // Only the step from below `PressPoint` to at least that value is a press, so holding or
    // pushing further adds nothing.
    if (before >= PressPoint || value < PressPoint) return;
    // The path is still needed here, as the next line moves it away.
    _valuesAtPress[path] = value;
    _pressed.push_back(std::move(path));
}

void Input::Press(int id, Vector2 position) {
    // An id is in the list at most once, even if a second press comes without a release.
    std::erase_if(_pointers, [id](const Pointer& pointer) { return pointer.Id == id; });
    _pointers.push_back({id, position});
    _changes.push_back({PointerChange::Down, {id, position}, {}});
}

void Input::Move(int id, Vector2 position) {
    for (auto& pointer : _pointers)
        if (pointer.Id == id) pointer.Position = position;
    // The change is noted even if the pointer isn't down.
    _changes.push_back({PointerChange::Move, {id, position}, {}});
}

// One that went up already, with the focus, doesn't go up again.
void Input::Release(int id, Vector2 position) {
    if (std::erase_if(_pointers, [id](const Pointer& pointer) { return pointer.Id == id; }))
        _changes.push_back({PointerChange::Up, {id, position}, {}});
}

Vector2 Input::OnScreen(float x, float y) const {
    // Height is scaled by the width, so units are square. In a window of 1920 by 1080, the middle
    // (0.5, 0.5) becomes (800, 450).
    return {x * Canvas::ScreenWidth, (1 - y) * Canvas::ScreenWidth * _windowSize.Y / _windowSize.X};
}

// Gives a new finger the lowest free number from 1, since 0 is the mouse. If finger 1 leaves while
// 2 stays, the next one becomes 1 again.
int Input::FingerNumber(long long finger) {
    auto known = _fingers.find(finger);
    if (known != _fingers.end()) return known->second;
    int number = 1;
    while (std::ranges::any_of(_fingers, [number](const auto& other) { return other.second == number; })) ++number;
    return _fingers[finger] = number;
}

} // namespace Engine
