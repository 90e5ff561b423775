#pragma once

#include "services/saves/GameData.h"

namespace Engine {
class KeyValueStore;
}

namespace Services {

// Keeps the player's game among the settings, for devices that let a program write no files.
class PreferencesStorage {
public:
    explicit PreferencesStorage(Engine::KeyValueStore& store) : _store(store) {}

    void Save(GameData& game); // does nothing while the game is the one that was last written or read
    bool TryLoad(GameData& game, const std::string& mod);
    // Takes over the built-in game for a mod that has none yet.
    bool TryImportOriginalSave(GameData& game, const std::string& mod);

private:
    bool TryRead(GameData& game, const std::string& key, const std::string& mod);

    Engine::KeyValueStore& _store;
    std::int64_t _savedGameId = 0;
    std::int64_t _savedVersion = 0;
};

} // namespace Services
