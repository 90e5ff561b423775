#pragma once

#include <string_view>

namespace Gui {

constexpr std::string_view PadBack = "<Gamepad>/buttonEast";
constexpr std::string_view PadStart = "<Gamepad>/start";
constexpr std::string_view PadSelect = "<Gamepad>/select";

// A window that gives some keys a meaning of its own. While it is in front, the `KeyNavigator` leaves them alone.
class KeyUser {
public:
    virtual ~KeyUser() = default;
    virtual bool UsesKey(std::string_view path) const = 0;
};

} // namespace Gui
