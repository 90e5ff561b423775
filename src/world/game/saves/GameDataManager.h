#pragma once

#include "common/Signal.h"
#include "engine/Context.h"

#include <functional>
#include <string>

namespace Engine {
class NativeWindow;
}
namespace GameDatabase {
class Database;
}
namespace Services {
class CloudStorage;
class GameSettings;
enum class ImportResult;
class Localization;
struct SavedGame;
class SavegameExporter;
class SaveStorage;
} // namespace Services
namespace Session {
struct SessionAboutToSaveSignal;
class SessionData;
} // namespace Session

namespace Game {

struct ShowMessageSignal;

// Decides when the game is saved, and carries out the player's commands about saved games and mods.
//
// The game saves itself when the window loses the focus or goes to the background, when the star map has been loaded,
// before a change of mods, and at the end of the program.
class GameDataManager : public Engine::Service {
public:
    explicit GameDataManager(Engine::Context& context);
    ~GameDataManager() override;
    void Initialize();

    void SaveSession(); // It does nothing before the game has begun.
    void LoadSession(); // Loads the game of the loaded database, or creates an empty one.
    void CreateNewGame();

    // Saves the game and goes on with that mod and its own game. An empty id means no mod. If the mod can't be loaded,
    // the player is told why and goes on with the built-in game.
    void LoadMod(const std::string& id, bool allowReload);
    void ReportModError(const std::string& cause);
    const std::string& ModError() const { return _modError; } // It is empty if the last mod that was chosen has loaded.

    void SaveGameToCloud(const std::string& filename);
    void SaveGameToCloud(const Services::SavedGame& game);
    void LoadGameFromCloud(const Services::SavedGame& game);
    void LoadGameFromLocalCopy();

    void ImportProgress(std::function<void(Services::ImportResult)> callback);
    void ExportProgress(std::function<void(bool success)> callback);

private:
    void SwitchTo(const std::string& id);
    void FallBackToBuiltInGame();
    void ReloadTexts();

    Engine::NativeWindow& _window;
    Services::SaveStorage& _storage;
    Services::CloudStorage& _cloud;
    Services::SavegameExporter& _exporter;
    Services::Localization& _localization;
    Services::GameSettings& _settings;
    GameDatabase::Database& _database;
    Session::SessionData& _session;
    Session::SessionAboutToSaveSignal& _aboutToSave;
    ShowMessageSignal& _showMessage;

    std::string _modError;
    Common::Subscriptions _subscriptions;
};

} // namespace Game
