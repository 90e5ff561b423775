#pragma once

#include "common/Signal.h"
#include "engine/Context.h"

#include <filesystem>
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
enum class ExportResult;
class GameSettings;
enum class ImportResult;
class Localization;
class Notices;
struct SavedGame;
class SavegameExporter;
class SaveStorage;
} // namespace Services
namespace Session {
struct SessionAboutToSaveSignal;
class SessionData;
} // namespace Session

namespace Game {

class GameTime;
struct ShowMessageSignal;

// Decides when the game is saved, and carries out the player's commands about saved games and mods.
//
// The game saves itself when the window loses the focus or goes to the background, when the star map has been loaded,
// before another game takes its place, and at the end of the program. It also does after an arrival, and when a window
// opens or closes after something was changed, so that nobody loses what a victory has brought while he reads it.
// While the player goes on playing, the disk works in the background.
class GameDataManager : public Engine::Service {
public:
    explicit GameDataManager(Engine::Context& context);
    ~GameDataManager() override;
    void Initialize() override;
    void Tick(float elapsedTime) override;

    // It does nothing before the game has begun. If it fails, the player is told once, until it works again.
    bool SaveSession() { return CheckSaving(TrySave()); }
    // The program ends after this, so if it fails, or the settings can't be written, the player gets the time to make
    // room.
    void SaveForTheLastTime();
    void LoadSession(); // Loads the game of the loaded database, or creates an empty one.
    void CreateNewGame();

    // Saves the game and goes on with that mod and its own game. An empty id means no mod. If the mod can't be loaded,
    // the player is told why and goes on with the built-in game. If the game can't be saved, nothing changes.
    void LoadMod(const std::string& id, bool allowReload);
    void ReportModError(const std::string& cause);
    const std::string& ModError() const { return _modError; } // It is empty if the last mod that was chosen has loaded.

    void SaveGameToCloud(const std::string& filename);
    void SaveGameToCloud(const Services::SavedGame& game);
    void LoadGameFromCloud(const Services::SavedGame& game);
    void LoadGameFromLocalCopy();

    // The file's game takes the place of the one at hand, when it belongs to the same mod.
    Services::ImportResult ImportProgress(const std::filesystem::path& file);
    void ExportProgress(std::function<void(Services::ExportResult)> callback);

private:
    void CollectLiveState();
    void SaveInBackground();
    bool TrySave();
    bool CheckSaving(bool isSaved);
    bool CanReplaceGame();
    void TellOfUnknownParts();
    void SwitchTo(const std::string& id);
    void FallBackToBuiltInGame();
    void ReloadTexts();

    Engine::NativeWindow& _window;
    Services::SaveStorage& _storage;
    Services::CloudStorage& _cloud;
    Services::SavegameExporter& _exporter;
    Services::Localization& _localization;
    Services::Notices& _notices;
    Services::GameSettings& _settings;
    GameDatabase::Database& _database;
    Session::SessionData& _session;
    Session::SessionAboutToSaveSignal& _aboutToSave;
    GameTime& _time;
    ShowMessageSignal& _showMessage;

    bool _mayHaveChanged = false; // since the last save, and in a way that the player would miss
    bool _isSaving = false;       // in the background
    bool _isFailureKnown = false; // The player has been told that the game can't be saved.
    std::string _modError;
    Common::Subscriptions _subscriptions;
};

} // namespace Game
