#include "services/InputActions.h"

#include "common/Trace.h"
#include "engine/input/Input.h"
#include "services/text/Localization.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <cctype>
#include <cmath>
#include <iterator>
#include <utility>

namespace Services {
namespace {

constexpr struct {
    const char* Name;
    std::optional<std::string> KeyBindings::*Path;
    const char* Default;
} Keys[KeyBindings::Count] = {
    {"Left", &KeyBindings::Left, "<Keyboard>/a"},   {"Right", &KeyBindings::Right, "<Keyboard>/d"},
    {"Up", &KeyBindings::Up, "<Keyboard>/w"},       {"Fire1", &KeyBindings::Fire1, "<Keyboard>/1"},
    {"Fire2", &KeyBindings::Fire2, "<Keyboard>/2"}, {"Fire3", &KeyBindings::Fire3, "<Keyboard>/3"},
    {"Fire4", &KeyBindings::Fire4, "<Keyboard>/4"}, {"Fire5", &KeyBindings::Fire5, "<Keyboard>/5"},
    {"Fire6", &KeyBindings::Fire6, "<Keyboard>/6"},
};

std::size_t Index(InputAction action) {
    return static_cast<std::size_t>(action);
}

} // namespace

std::optional<KeyBindings> KeyBindings::TryFromJson(std::string_view text) {
    KeyBindings bindings;
    if (text.empty()) return bindings;
    const auto json = nlohmann::json::parse(text, nullptr, false);
    if (!json.is_object()) {
        Common::EngineLog().LogError("InputSystemKeyboard: failed to parse " + std::string(text));
        return std::nullopt;
    }
    for (const auto& key : Keys)
        if (const auto path = json.find(key.Name); path != json.end() && path->is_string())
            bindings.*key.Path = path->get<std::string>();
    return bindings;
}

std::string KeyBindings::ToJson() const {
    std::string members;
    for (const auto& key : Keys)
        if (const auto& path = this->*key.Path)
            members += (members.empty() ? "\"" : ",\"") + std::string(key.Name) + "\":" + nlohmann::json(*path).dump();
    return members.empty() ? "" : "{ " + members + " }";
}

const char* PadButtonOf(std::size_t keyBinding) {
    static constexpr const char* Buttons[KeyBindings::Count] = {"←", "→", "↑", "A", "B", "X", "Y", "LT", "RT"};
    return Buttons[keyBinding];
}

InputActions::InputActions(const Engine::Input& input) : _input(input) {
    using enum InputAction;
    const auto bind = [this](InputAction action, std::vector<Binding> bindings) {
        _bindings[Index(action)] = std::move(bindings);
    };
    bind(Horizontal,
         {{"<Keyboard>/d", "<Keyboard>/a"}, {"<Keyboard>/rightArrow", "<Keyboard>/leftArrow"}, {"<Gamepad>/dpad/x"}});
    bind(Vertical,
         {{"<Keyboard>/w", "<Keyboard>/s"}, {"<Keyboard>/upArrow", "<Keyboard>/downArrow"}, {"<Gamepad>/dpad/y"}});
    bind(Move, {{"<Gamepad>/leftStick"}});
    bind(Fire1, {{"<Keyboard>/1"}, {"<Keyboard>/space"}, {"<Gamepad>/buttonSouth"}});
    bind(Fire2, {{"<Keyboard>/2"}, {"<Gamepad>/buttonEast"}});
    bind(Fire3, {{"<Keyboard>/3"}, {"<Gamepad>/buttonWest"}});
    bind(Fire4, {{"<Keyboard>/4"}, {"<Gamepad>/buttonNorth"}});
    bind(Fire5, {{"<Keyboard>/5"}, {"<Gamepad>/leftTrigger"}});
    bind(Fire6, {{"<Keyboard>/6"}, {"<Gamepad>/rightTrigger"}});
    bind(MouseLook, {{"<Mouse>/position"}});
    bind(Thrust, {{"<Mouse>/leftButton"}});
    bind(Action1, {{"<Mouse>/rightButton"}});
    bind(Action2, {{"<Mouse>/middleButton"}});
}

void InputActions::Update() {
    constexpr Common::Vector2 Rest;
    for (std::size_t i = 0; i < _told.size(); ++i) {
        const auto action = static_cast<InputAction>(i);
        const bool isVector = action == InputAction::Move || action == InputAction::MouseLook;
        const bool isAxis = action == InputAction::Horizontal || action == InputAction::Vertical;
        const auto now = isVector ? Vector(action) : Common::Vector2{isAxis ? Value(action) : IsDown(action), 0};
        const auto before = std::exchange(_told[i], now);
        if (now == before) continue;
        if (before == Rest) Changed.Fire(action, Phase::Started);
        Changed.Fire(action, now == Rest ? Phase::Canceled : Phase::Performed);
    }
}

// Only the first key of each can be chosen; arrows, space and the gamepad stay.
std::string& InputActions::Path(std::size_t keyBinding) {
    switch (keyBinding) {
    case 0: return _bindings[Index(InputAction::Horizontal)][0].Negative;
    case 1: return _bindings[Index(InputAction::Horizontal)][0].Path;
    case 2: return _bindings[Index(InputAction::Vertical)][0].Path;
    default: return _bindings[Index(InputAction::Fire1) + keyBinding - 3][0].Path;
    }
}

std::string InputActions::PathOf(std::size_t keyBinding) const {
    return const_cast<InputActions*>(this)->Path(keyBinding);
}

void InputActions::Apply(const KeyBindings& bindings) {
    for (std::size_t i = 0; i < KeyBindings::Count; ++i) {
        const auto& path = bindings.*Keys[i].Path;
        Path(i) = path && !path->empty() ? *path : Keys[i].Default;
    }
}

KeyBindings InputActions::Bindings() const {
    KeyBindings bindings;
    for (std::size_t i = 0; i < KeyBindings::Count; ++i)
        if (const auto path = PathOf(i); path != Keys[i].Default) bindings.*Keys[i].Path = path;
    return bindings;
}

bool InputActions::IsEnabled(InputAction action) const {
    return action < InputAction::MouseLook ? _combatEnabled : _mouseEnabled;
}

float InputActions::Value(InputAction action) const {
    if (!IsEnabled(action)) return 0;
    float strongest = 0;
    for (const auto& [path, negative] : _bindings[Index(action)]) {
        const auto value = _input.Value(path) - (negative.empty() ? 0 : _input.Value(negative));
        if (std::abs(value) > std::abs(strongest)) strongest = value;
    }
    return strongest;
}

Common::Vector2 InputActions::Vector(InputAction action) const {
    if (!IsEnabled(action)) return {};
    if (action == InputAction::MouseLook) return _input.MousePosition();
    const auto& path = _bindings[Index(action)][0].Path;
    return {_input.Value(path + "/x"), _input.Value(path + "/y")};
}

std::optional<std::string> CaptureKey(Engine::Input& input) {
    static constexpr std::string_view Taken[] = {
        "<Mouse>/",         Engine::Input::Escape,   "<Gamepad>/dpad/",        "<Gamepad>/leftStick/",
        "<Gamepad>/button", "<Gamepad>/leftTrigger", "<Gamepad>/rightTrigger", "<Gamepad>/start",
        "<Gamepad>/select"};
    const auto key = std::ranges::find_if(input.Pressed(), [](std::string_view path) {
        return std::ranges::none_of(Taken, [path](std::string_view taken) { return path.starts_with(taken); });
    });
    if (key == input.Pressed().end()) return std::nullopt;
    auto path = *key;
    input.Use(path);
    return path;
}

std::string KeyNameLocalizer::Localize(std::string_view path) const {
    constexpr std::pair<std::string_view, std::string_view> arrows[] = {{"<Keyboard>/leftArrow", "←"},
                                                                        {"<Keyboard>/rightArrow", "→"},
                                                                        {"<Keyboard>/upArrow", "↑"},
                                                                        {"<Keyboard>/downArrow", "↓"}};
    for (const auto& [arrow, name] : arrows)
        if (path == arrow) return std::string(name);
    return path == "<Keyboard>/space" ? _localization.GetString("$KeySpace") : GetDefaultValue(path);
}

std::string KeyNameLocalizer::GetDefaultValue(std::string_view path) {
    std::string name;
    for (const char letter : path.substr(std::min(path.find('/') + 1, path.size()))) {
        const auto sign = static_cast<unsigned char>(letter);
        if (letter == '/') {
            name += ' ';
        } else if (name.empty() || name.back() == ' ') {
            name += static_cast<char>(std::toupper(sign));
        } else {
            if (std::isupper(sign)) name += ' ';
            name += letter;
        }
    }
    return name;
}

} // namespace Services
