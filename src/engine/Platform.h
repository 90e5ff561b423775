#pragma once

#include <string>
#include <vector>

namespace Engine {

// The languages that the player has chosen on this device, the favourite first, as ISO codes: "de".
std::vector<std::string> PreferredLanguages();

} // namespace Engine
