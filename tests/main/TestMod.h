#pragma once

#include "engine/platform/Files.h"
#include "services/GameInfo.h"

#include <map>
#include <string>

// Puts a mod with these files among those of a `TestPlayer`, before the game starts. Its name is "Mod " and its id.
inline void InstallMod(const std::string& id, const std::map<std::string, std::string>& files = {}) {
    const auto folder = Services::DataFolder() / "Mods" / id;
    Engine::WriteFile(folder / "id", "Mod " + id + "\n" + id + "\n");
    Engine::WriteFile(folder / "settings.json",
                      R"({"ItemType": 102, "DatabaseVersion": 1, "DatabaseVersionMinor": 7})");
    for (const auto& [name, text] : files) Engine::WriteFile(folder / name, text);
}

// The game starts with this mod.
inline void ChooseMod(const std::string& id) {
    Engine::WriteFile(Services::DataFolder() / "settings.json", R"({"mod": ")" + id + "\"}");
}
