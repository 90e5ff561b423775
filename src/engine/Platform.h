#pragma once

#include <string>
#include <vector>

namespace Engine {

// The languages that the player has chosen on this device, the favourite first, as ISO codes: "de".
std::vector<std::string> PreferredLanguages();

// For the log: system, processors, memory.
std::string DeviceDescription();

// What the device calls the player: the name of the signed-in user.
std::string UserName();

} // namespace Engine
