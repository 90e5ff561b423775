#pragma once

#include "engine/platform/Files.h"

namespace Services {

inline constexpr auto GameName = "Meridian Drift";

// Every save file carries the version. On phones, a save of another version is kept as a copy before the game
// writes over it.
inline constexpr auto GameVersion = "1.13.1";
inline constexpr int BuildNumber = 1808;

// Where the player's settings, saves and mods are. Without a folder of its own the game uses the current one.
inline std::filesystem::path DataFolder() {
    return Engine::UserFolder(GameName).value_or(std::filesystem::current_path());
}

} // namespace Services
