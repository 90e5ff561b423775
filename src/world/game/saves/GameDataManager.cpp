#include "world/game/saves/GameDataManager.h"

#include "common/math/Wrap.h"
#include "common/text/Unicode.h"
#include "common/Trace.h"
#include "database/Database.h"
#include "engine/platform/NativeWindow.h"
#include "engine/platform/Platform.h"
#include "gui/windows/Window.h"
#include "services/GameInfo.h"
#include "services/GameSettings.h"
#include "services/Notices.h"
#include "services/saves/CloudStorage.h"
#include "services/saves/SavegameExporter.h"
#include "services/saves/SaveStorage.h"
#include "services/scenes/SceneManager.h"
#include "services/text/Localization.h"
#include "session/SessionData.h"
#include "session/UnknownParts.h"
#include "world/game/messages/MessageSignals.h"
#include "world/game/time/GameTime.h"

#include <stdexcept>
#include <utility>

using Common::EngineLog;
using Services::ImportResult;

namespace Game {

GameDataManager::GameDataManager(Engine::Context& context)
    : _window(context),
      _storage(context),
      _cloud(context),
      _exporter(context),
      _localization(context),
      _notices(context),
      _settings(context),
      _database(context),
      _session(context),
      _aboutToSave(context),
      _time(context),
      _showMessage(context) {
    _subscriptions += context.Get<Services::SceneLoadedSignal>().Subscribe([this](Services::GameScene scene) {
        if (scene != Services::GameScene::StarMap) return;
        if (_storage.IsBusy()) // A slow disk would hold the frame.
            _mayHaveChanged = true;
        else
            SaveInBackground();
    });
    const auto checkSoon = [this](const auto&...) { _mayHaveChanged = true; };
    _subscriptions += context.Get<Session::PlayerPositionChangedSignal>().Subscribe(checkSoon);
    _subscriptions += context.Get<Gui::WindowOpenedSignal>().Subscribe(checkSoon);
    _subscriptions += context.Get<Gui::WindowClosedSignal>().Subscribe(checkSoon);
    _subscriptions += context.Get<Session::SessionCreatedSignal>().Subscribe([this] { TellOfUnknownParts(); });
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

// The clock alone is no reason to save when a window closes, so it is written last.
void GameDataManager::Tick(float) {
    if (_storage.IsBusy()) return;
    if (std::exchange(_isSaving, false)) CheckSaving(_storage.FinishSaving());
    if (!std::exchange(_mayHaveChanged, false) || !_session.IsGameStarted()) return;
    _aboutToSave.Fire();
    if (!_storage.IsSaved(_session)) SaveInBackground();
}

void GameDataManager::CollectLiveState() {
    EngineLog().Log("SessionData.TimePlayed = " + std::to_string(_session.Identity().TimePlayed));
    EngineLog().Log("GameStartTime = " + std::to_string(_session->Game.GameStartTime()));
    _aboutToSave.Fire();
    _time.Save();
}

bool GameDataManager::TrySave() {
    if (!_session.IsGameStarted()) return true;
    CollectLiveState();
    return _storage.Save(_session);
}

void GameDataManager::SaveInBackground() {
    if (!_session.IsGameStarted()) return;
    CollectLiveState();
    _storage.BeginSaving(_session);
    _isSaving = true;
}

bool GameDataManager::CheckSaving(bool isSaved) {
    if (!isSaved && !_isFailureKnown) _notices.Tell("$GameNotSaved", {_storage.MainFile().parent_path().string()});
    _isFailureKnown = !isSaved;
    return isSaved;
}

void GameDataManager::SaveForTheLastTime() {
    if (SaveSession() && _settings.Save()) return;
    const auto folder = _storage.MainFile().parent_path().string();
    Engine::ShowMessageBox(Services::GameName, _localization.GetString("$GameNotSavedAtTheEnd", folder));
    SaveSession();
    _settings.Save();
}

// A game that is not on the disk would be lost, and no backup of it left.
bool GameDataManager::CanReplaceGame() {
    _isFailureKnown = !TrySave();
    if (_isFailureKnown) _notices.Tell("$GameNotReplaced", {_storage.MainFile().parent_path().string()});
    return !_isFailureKnown;
}

void GameDataManager::LoadSession() {
    const auto mod = _database.Id();
    const bool isLoaded = _storage.TryLoad(_session, mod);
    if (const auto useless = _storage.TakeUselessFile())
        _notices.Tell(isLoaded ? "$BackupLoaded" : "$SavedGameLost", {useless->string()});

    if (isLoaded && !_session.IsGameStarted()) _storage.KeepBackup();
    if (isLoaded)
        EngineLog().Log("Saved game loaded");
    else if (_database.IsEditable() && _storage.TryImportOriginalSave(_session, mod))
        EngineLog().Log("Original saved game imported");
    else
        _session.CreateNewGame(mod);
}

// They stay in the saved game, so the settings remember what the player has been told, or each start would tell him.
void GameDataManager::TellOfUnknownParts() {
    const Session::UnknownParts unknown(_session->Data(), _database);
    const auto count = Common::Wrap(unknown.Ships + unknown.Satellites + unknown.Components);
    if (count == _settings.UnknownParts) return;
    _settings.UnknownParts = count;
    if (count == 0) return;
    _notices.Tell("$OwnedPartsUnknown", {std::to_string(unknown.Ships), std::to_string(unknown.Satellites),
                                         std::to_string(unknown.Components)});
}

// A game that has not begun never saves itself, so without this write the old one would be back at the next start.
void GameDataManager::CreateNewGame() {
    _storage.OnGameReplaced();
    _session.CreateNewGame(_database.Id());
    if (CheckSaving(_storage.Save(_session))) _storage.KeepBackup();
}

void GameDataManager::LoadMod(const std::string& id, bool allowReload) {
    if (!allowReload && Common::EqualsIgnoringCase(_database.Id(), id)) return;
    if (!CanReplaceGame()) return;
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
    if (_session.IsGameStarted()) CollectLiveState();
    CheckSaving(_storage.Save(_session));
    _cloud.Save(filename, _session);
}

void GameDataManager::SaveGameToCloud(const Services::SavedGame& game) {
    EngineLog().Log("GameDataManager.SaveGameToCloud: " + game.Name);
    CollectLiveState();
    CheckSaving(_storage.Save(_session));
    _cloud.Save(game, _session);
}

void GameDataManager::LoadGameFromCloud(const Services::SavedGame& game) {
    EngineLog().Log("GameDataManager.LoadGameFromCloud: " + game.Name);
    if (CanReplaceGame()) _cloud.Load(game, _session, _database.Id());
}

void GameDataManager::LoadGameFromLocalCopy() {
    EngineLog().Log("GameDataManager.LoadGameFromLocalCopy");
    if (CanReplaceGame()) _cloud.TryLoadFromCopy(_session, _database.Id());
}

ImportResult GameDataManager::ImportProgress(const std::filesystem::path& file) {
    if (!CanReplaceGame()) return ImportResult::Cancelled;
    const auto result = _storage.Import(_session, _database.Id(), file);
    if (result == ImportResult::Success) SaveSession();
    return result;
}

void GameDataManager::ExportProgress(std::function<void(Services::ExportResult)> callback) {
    CollectLiveState();
    _exporter.Export(_session, std::move(callback));
}

} // namespace Game
