#pragma once

#include <string>
#include <vector>

namespace Engine {

// The languages that the player has chosen on this device, the favourite first, as ISO codes: "de".
std::vector<std::string> PreferredLanguages();

// For the log, a line each: the system, the machine, its kind and its name.
std::vector<std::string> DeviceDescription();

// What the device calls the player: the name of the signed-in user. A phone tells none.
std::string UserName();

// Hands an address to the browser, or to the program that the device has for it. A failure is logged.
void OpenUrl(const std::string& url);

// For what the player must know when there is no window of the game's own. Without a screen it stays in the log.
void ShowMessageBox(const std::string& title, const std::string& message);

} // namespace Engine
