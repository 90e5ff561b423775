#include "world/game/saves/GameDataManager.h"

#include "common/text/Unicode.h"
#include "common/Trace.h"
#include "database/Database.h"
#include "engine/platform/NativeWindow.h"
#include "services/GameSettings.h"
#include "services/saves/CloudStorage.h"
#include "services/saves/SavegameExporter.h"
#include "services/scenes/SceneManager.h"
#include "services/text/Localization.h"
#include "session/SessionData.h"
#include "world/game/messages/MessageSignals.h"

#include <stdexcept>
#include <utility>

using Common::EngineLog;

namespace Game {

GameDataManager::GameDataManager(Engine::Context& context)
    : _window(context),
      _storage(context),
      _cloud(context),
      _exporter(context),
      _localization(context),
      _settings(context),
      _database(context),
      _session(context),
      _aboutToSave(context),
      _showMessage(context) {
    _subscriptions += context.Get<Services::SceneLoadedSignal>().Subscribe([this](Services::GameScene scene) {
        if (scene == Services::GameScene::StarMap) SaveSession();
    });
}

GameDataManager::~GameDataManager() {
    EngineLog().Log("GameDataManager: destructor");
}

// The window is asked and not the application, which stays active without the focus if the player wants that.
void GameDataManager::Initialize() {
    _subscriptions += _window.FocusChanged().Subscribe([this](bool focused) {
        if (!focused) SaveSession();
    });
    _subscriptions += _window.BackgroundChanged().Subscribe([this](bool inBackground) {
        if (inBackground) SaveSession();
    });
}

void GameDataManager::SaveSession() {
    if (!_session.IsGameStarted()) return;
    EngineLog().Log("SessionData.TimePlayed = " + std::to_string(_session.Identity().TimePlayed));
    EngineLog().Log("GameStartTime = " + std::to_string(_session->Game.GameStartTime()));
    _aboutToSave.Fire();
    _storage.Save(_session);
}

void GameDataManager::LoadSession() {
    const auto mod = _database.Id();
    if (_storage.TryLoad(_session, mod))
        EngineLog().Log("Saved game loaded");
    else if (_database.IsEditable() && _storage.TryImportOriginalSave(_session, mod))
        EngineLog().Log("Original saved game imported");
    else
        _session.CreateNewGame(mod);
}

// A game that has not begun never saves itself, so without this write the old one would be back at the next start.
void GameDataManager::CreateNewGame() {
    _session.CreateNewGame(_database.Id());
    _storage.Save(_session);
}

void GameDataManager::LoadMod(const std::string& id, bool allowReload) {
    if (!allowReload && Common::EqualsIgnoringCase(_database.Id(), id)) return;
    try {
        SwitchTo(id);
        _modError.clear();
        _showMessage.Fire(_localization.GetString("$DatabaseLoaded"));
    } catch (const std::exception& error) {
        FallBackToBuiltInGame();
        ReportModError(error.what());
    }
}

void GameDataManager::SwitchTo(const std::string& id) {
    SaveSession();
    if (std::string error; !_database.TryLoad(id, error)) throw std::runtime_error(error);
    ReloadTexts();
    LoadSession();
    _settings.ActiveMod = _database.Id();
}

void GameDataManager::FallBackToBuiltInGame() {
    _database.LoadDefault();
    ReloadTexts();
    LoadSession();
}

// A database brings texts of its own.
void GameDataManager::ReloadTexts() {
    _localization.Initialize(_settings.Language, &_database, true);
}

void GameDataManager::ReportModError(const std::string& cause) {
    _modError = cause;
    _showMessage.Fire(_localization.GetString("$DatabaseLoadingError", cause));
}

void GameDataManager::SaveGameToCloud(const std::string& filename) {
    EngineLog().Log("GameDataManager.SaveGameToCloud: " + filename);
    if (_session.IsGameStarted()) _aboutToSave.Fire();
    _storage.Save(_session);
    _cloud.Save(filename, _session);
}

void GameDataManager::SaveGameToCloud(const Services::SavedGame& game) {
    EngineLog().Log("GameDataManager.SaveGameToCloud: " + game.Name);
    _aboutToSave.Fire();
    _storage.Save(_session);
    _cloud.Save(game, _session);
}

void GameDataManager::LoadGameFromCloud(const Services::SavedGame& game) {
    EngineLog().Log("GameDataManager.LoadGameFromCloud: " + game.Name);
    _cloud.Load(game, _session, _database.Id());
}

void GameDataManager::LoadGameFromLocalCopy() {
    EngineLog().Log("GameDataManager.LoadGameFromLocalCopy");
    _cloud.TryLoadFromCopy(_session, _database.Id());
}

void GameDataManager::ImportProgress(std::function<void(Services::ImportResult)> callback) {
    _exporter.Import(_session, _database.Id(), std::move(callback));
}

void GameDataManager::ExportProgress(std::function<void(bool success)> callback) {
    SaveSession(); // The exporter copies the file, which may be older than the game at hand.
    _exporter.Export(std::move(callback));
}

} // namespace Game
