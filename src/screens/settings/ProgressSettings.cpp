#include "screens/settings/ProgressSettings.h"

#include "services/saves/SavegameExporter.h"
#include "services/saves/SaveStorage.h"
#include "session/SessionData.h"
#include "world/game/saves/GameDataManager.h"
#include "world/quests/loot/DatabaseCodesProcessor.h"

using Services::ExportResult;
using Services::ImportResult;

namespace Screens {

ProgressSettings::ProgressSettings(Form& window, std::string_view name, Engine::Context& context)
    : Form(window, name),
      _gameData(context),
      _codes(context),
      _session(context),
      _windows(context),
      _fileChoice(context) {
    _export.OnClick = [this] { ExportProgress(); };
    _import.OnClick = [this] { ImportProgress(); };
    _delete.OnClick = [this] { DeleteProgress(); };
    _redeem.OnClick = [this] { RedeemCode(); };
    _sessionCreated = context.Get<Session::SessionCreatedSignal>().Subscribe([this] { Refresh(); });
}

// Before a game has begun nothing is saved, so there is nothing to export, and a code's loot would be lost.
void ProgressSettings::Refresh() {
    _export.SetInteractable(_session.IsGameStarted());
    _codesArea.SetActive(_codes.HasCodes());
    _redeem.SetInteractable(_session.IsGameStarted());
    _codeNeedsGame.SetActive(!_session.IsGameStarted());
}

void ProgressSettings::RedeemCode() {
    if (_codes.TryExecuteDatabaseCommand(_code.Get()))
        _code.Set("");
    else
        _windows.ShowMessage("$UnknownCode");
}

void ProgressSettings::DeleteProgress() {
    _windows.ShowConfirmationDialog("$DeleteConfirmationText", [this] { _gameData.CreateNewGame(); });
}

void ProgressSettings::ExportProgress() {
    _fileChoice.Begin();
    _gameData.ExportProgress([this](ExportResult result) {
        _fileChoice.End();
        if (result == ExportResult::Success) _windows.ShowMessageBox("$CloudGameSaved");
        if (result == ExportResult::Error) _windows.ShowMessageBox("$GameNotExported");
    });
}

void ProgressSettings::ImportProgress() {
    _fileChoice.PickFile([this](const std::filesystem::path& file) {
        if (!_session.IsGameStarted()) return Import(file);
        _windows.ShowConfirmationDialog("$LoadGameConfirmation", [this, file] { Import(file); });
    });
}

void ProgressSettings::Import(const std::filesystem::path& file) {
    const auto result = _gameData.ImportProgress(file);
    if (result == ImportResult::Success) _windows.ShowMessageBox("$CloudGameLoaded");
    if (result == ImportResult::Error) _windows.ShowMessageBox("$BadSavegameError");
    if (result == ImportResult::InvalidFormat) _windows.ShowMessageBox("$InvalidSavegame");
}

} // namespace Screens
