#pragma once

#include <span>
#include <string_view>

namespace Gui {

// What this build of the game is made for: "Android", "Ios", "Standalone" (a desktop) or "WebGL", and whether it is
// "Premium" (without advertisements) and "Online".
std::span<const std::string_view> DeviceTraits();

// "Android Ios" asks for one of them, "+Premium" for this one, "-WebGL" for a device without it.
bool IsForDevice(std::string_view conditions, std::span<const std::string_view> traits = DeviceTraits());

} // namespace Gui
