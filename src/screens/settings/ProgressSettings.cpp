#include "screens/settings/ProgressSettings.h"

#include "screens/settings/FileChoice.h"
#include "services/saves/SaveStorage.h"
#include "world/game/saves/GameDataManager.h"

using Services::ImportResult;

namespace Screens {

ProgressSettings::ProgressSettings(Form& window, std::string_view name, Engine::Context& context)
    : Form(window, name),
      _gameData(context),
      _windows(context) {
    _export.OnClick = [this] { ExportProgress(); };
    _import.OnClick = [this] { ImportProgress(); };
    _delete.OnClick = [this] { DeleteProgress(); };
}

void ProgressSettings::DeleteProgress() {
    _windows.ShowConfirmationDialog("$DeleteConfirmationText", [this] { _gameData.CreateNewGame(); });
}

void ProgressSettings::ExportProgress() {
    BeginFileChoice(_windows);
    _gameData.ExportProgress([this](bool success) {
        EndFileChoice(_windows);
        if (success) _windows.ShowMessageBox("$CloudGameSaved");
    });
}

void ProgressSettings::ImportProgress() {
    BeginFileChoice(_windows);
    _gameData.ImportProgress([this](ImportResult result) {
        EndFileChoice(_windows);
        if (result == ImportResult::Success) _windows.ShowMessageBox("$CloudGameLoaded");
        if (result == ImportResult::InvalidFormat) _windows.ShowMessageBox("$InvalidSavegame");
    });
}

} // namespace Screens
