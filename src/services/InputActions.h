#pragma once

#include "common/math/Vector2.h"
#include "common/Signal.h"

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
class Input;
}

namespace Services {

// The player has chosen other keys. Carries their stored form.
struct KeyBindingsChangedSignal : Common::Signal<std::string> {};
struct MouseEnabledSignal : Common::Signal<bool> {};

enum class InputAction {
    Horizontal,
    Vertical,
    Move,
    Fire1,
    Fire2,
    Fire3,
    Fire4,
    Fire5,
    Fire6,
    MouseLook,
    Thrust,
    Action1,
    Action2,
    Count,
};

// The keys that the player has chosen, as control paths. None: the default stays.
struct KeyBindings {
    static constexpr std::size_t Count = 9;

    std::optional<std::string> Left, Right, Up, Fire1, Fire2, Fire3, Fire4, Fire5, Fire6;

    // What can't be read counts as no choice at all.
    static KeyBindings FromJson(std::string_view text) { return TryFromJson(text).value_or(KeyBindings()); }
    static std::optional<KeyBindings> TryFromJson(std::string_view text); // It logs a text that it can't read.
    std::string ToJson() const;                                           // empty when nothing was chosen

    bool operator==(const KeyBindings&) const = default;
};

// What is printed on the gamepad's button for an action, which the player can't change. The actions are in the order of
// the fields of `KeyBindings`.
const char* PadButtonOf(std::size_t keyBinding);

// What steers the player's ship, and the keys, buttons and sticks behind it. Each user has actions of its own.
class InputActions {
public:
    enum class Phase { Started, Performed, Canceled }; // it leaves its rest, has a new value, rests again
    Common::Event<InputAction, Phase> Changed;

    explicit InputActions(const Engine::Input& input);
    void Update(); // Tells the listeners what has changed since the last call. Call it once a frame.

    void Apply(const KeyBindings& bindings); // fields without a key go back to their default
    void Rebind(std::size_t keyBinding, const std::string& path) { Path(keyBinding) = path; }
    KeyBindings Bindings() const;
    std::string PathOf(std::size_t keyBinding) const; // the present key, in the order of the fields of KeyBindings

    void EnableCombat(bool enable) { _combatEnabled = enable; }
    void EnableMouse(bool enable) { _mouseEnabled = enable; }

    // -1 to 1 for axes, 0 to 1 for buttons. The strongest of the bindings counts; without its map an action rests.
    float Value(InputAction action) const;
    Common::Vector2 Vector(InputAction action) const; // of `Move` and `MouseLook`
    bool IsDown(InputAction action) const { return Value(action) >= 0.5f; }

private:
    struct Binding {
        std::string Path;          // pushes towards 1
        std::string Negative = ""; // pushes towards -1, when there is such a key
    };

    bool IsEnabled(InputAction action) const;
    std::string& Path(std::size_t keyBinding);

    const Engine::Input& _input;
    std::array<std::vector<Binding>, static_cast<std::size_t>(InputAction::Count)> _bindings;
    std::array<Common::Vector2, static_cast<std::size_t>(InputAction::Count)> _told{};
    bool _combatEnabled = false;
    bool _mouseEnabled = false;
};

// The key or button that the player has just pressed to bind it, or none yet. It does nothing else then. The mouse,
// Escape and the buttons that a gamepad has in a battle or a menu keep their own meaning.
std::optional<std::string> CaptureKey(Engine::Input& input);

class Localization;

// Short names of keys, as a button shows them.
class KeyNameLocalizer {
public:
    explicit KeyNameLocalizer(const Localization& localization) : _localization(localization) {}

    std::string Localize(std::string_view path) const;
    static std::string GetDefaultValue(std::string_view path); // "<Keyboard>/leftShift": "Left Shift"

private:
    const Localization& _localization;
};

} // namespace Services
