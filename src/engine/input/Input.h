#pragma once

#include "common/math/Vector2.h"

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

union SDL_Event;

namespace Engine {

// A finger on the screen, or the mouse. Positions are in units of a screen 1600 wide, y up.
struct Pointer {
    static constexpr int Mouse = 0;         // fingers count from 1 and keep their number until they leave
    static constexpr float FingerSlip = 16; // A finger that moves less far only taps.

    int Id = Mouse;
    Common::Vector2 Position;
};

struct PointerChange {
    enum Kind { Down, Move, Up, Cancel, Wheel };

    Kind What = Move;
    Engine::Pointer Pointer;
    Common::Vector2 Notches; // of the wheel
};

// A text that was typed, or a key that edits it.
struct Typing {
    std::string Text;
    std::string Key; // "backspace", "leftArrow" ...
};

// Mouse, fingers, keyboard and gamepads. Everything that can be pressed or pushed has a path: "<Keyboard>/space",
// "<Mouse>/leftButton", "<Gamepad>/buttonSouth", "<Gamepad>/leftStick/left". Keys are named by their place on a
// keyboard with English letters. Sticks and the d-pad have the four directions, and the axes "x" and "y" made of them.
// Several gamepads act as one, in which the strongest push counts.
class Input {
public:
    static constexpr std::string_view Escape = "<Keyboard>/escape"; // also a phone's back key
    static constexpr double DoublePressTime = 0.3; // Two taps or presses that are closer belong together; in seconds.
    static constexpr float PressPoint = 0.5f;      // From this value on a trigger or a stick counts as pressed.

    void Resize(Common::Vector2 windowSize); // in the units of the mouse
    Common::Vector2 WindowSize() const { return _windowSize; }
    void BeginFrame(); // forgets what happened in the last one
    void Handle(const SDL_Event& event);
    void ReleaseAll(); // nothing stays pressed behind another window

    bool HasLostPad() const { return _hasLostPad; } // The gamepad that was used last was unplugged in this frame.

    // Gives -1 to 1 for an axis, and 0 to 1 for everything else. What was pressed in this frame counts as down until
    // the next one, even if it was released again, so that a slow frame loses no key.
    float Value(std::string_view path) const;
    bool IsDown(std::string_view path) const { return Value(path) >= PressPoint; }
    // In this frame, and nobody has acted on it yet.
    bool WasPressed(std::string_view path) const;
    void Use(std::string_view path);
    const std::vector<std::string>& Pressed() const { return _pressed; }

    const std::vector<PointerChange>& PointerChanges() const { return _changes; }
    const std::vector<Pointer>& Pointers() const { return _pointers; } // those that are down now
    Common::Vector2 MousePosition() const { return _mouse; }
    // Without a mouse, a gamepad moves and presses its pointer. The system's own one is hidden meanwhile.
    void MovePointer(Common::Vector2 position);
    void PressPointer(bool down);
    void TurnWheel(Common::Vector2 position, float notches);              // away from the player
    bool HasOwnPointer() const { return _hasOwnPointer; }                 // Nobody else draws it.
    std::vector<Typing> TakeTyped() { return std::exchange(_typed, {}); } // what was typed in this frame, once

private:
    // What one gamepad reports, in the order of SDL's buttons and axes.
    struct Pad {
        std::uint32_t Buttons = 0;
        std::array<float, 6> Axes = {};
    };

    void Set(std::string path, float value);
    void HandlePad(const SDL_Event& event);
    void CombinePads();
    void SetOwnPointer(bool own);
    void Press(int id, Common::Vector2 position);
    void Release(int id, Common::Vector2 position);
    void Move(int id, Common::Vector2 position);
    Common::Vector2 OnScreen(float x, float y) const; // from shares of the window, y down
    int FingerNumber(long long finger);

    Common::Vector2 _windowSize = {1600, 900};
    std::map<std::string, float, std::less<>> _values;
    std::map<std::string, float, std::less<>> _valuesAtPress; // of what was pressed in this frame
    std::vector<std::string> _pressed;
    std::vector<PointerChange> _changes;
    std::vector<Pointer> _pointers;
    std::map<long long, int> _fingers;
    std::vector<Typing> _typed;
    Common::Vector2 _mouse;
    bool _hasOwnPointer = false;
    std::map<int, Pad> _pads;
    int _padInUse = -1;
    bool _hasLostPad = false;
};

} // namespace Engine
