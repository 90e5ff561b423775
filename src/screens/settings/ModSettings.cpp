#include "screens/settings/ModSettings.h"

#include "common/text/Unicode.h"
#include "database/Database.h"
#include "services/GameSettings.h"
#include "services/text/Localization.h"
#include "world/game/saves/GameDataManager.h"
#include "world/states/GameStates.h"

#include <algorithm>

using GameDatabase::ModInfo;

namespace Screens {

ModSettings::ModSettings(Form& window, std::string_view name, Engine::Context& context)
    : Widget(window, name),
      _database(context),
      _settings(context),
      _gameData(context),
      _reloadUi(context),
      _windows(context),
      _fileChoice(context) {
    _findModFile.OnClick = [this] {
        _fileChoice.PickFile([this](const std::filesystem::path& file) { OnFileSelected(file); });
    };
}

void ModSettings::Refresh() {
    auto mods = _database.AvailableMods();
    mods.insert(mods.begin(), ModInfo());
    _mods.Show(mods, [this](ModInfoItem& item, const ModInfo& mod) {
        item.Choose.SetText(mod.Id.empty() ? Texts().GetString("$NoMods") : mod.Name);
        item.Choose.SetStrong(IsActiveMod(mod.Id));
        item.Choose.OnClick = [this, id = mod.Id] { OnModSelected(id); };
        item.ActiveMark.SetActive(IsActiveMod(mod.Id));
    });

    const auto& error = _gameData.ModError().empty() ? _database.ModSearchError() : _gameData.ModError();
    _error.SetActive(!error.empty());
    _error.Set(Texts().GetString("$DatabaseLoadingError", error));
    _folder.Set(Texts().GetString("$ModsFolder", _database.ModsFolder().string()));
}

bool ModSettings::IsActiveMod(const std::string& id) const {
    return Common::EqualsIgnoringCase(id, _database.Id());
}

void ModSettings::OnModSelected(const std::string& id) {
    if (IsActiveMod(id)) {
        _settings.ActiveMod = id; // It may still name a mod that has failed, which every start would try again.
        return;
    }
    _windows.ShowConfirmationDialog("$LoadModConfirmation", [this, id] {
        _gameData.LoadMod(id, false);
        _reloadUi.Fire();
    });
}

void ModSettings::OnFileSelected(const std::filesystem::path& file) {
    const auto& known = _database.AvailableMods();
    if (std::ranges::find(known, file, &ModInfo::Path) != known.end()) return;

    if (std::string cause; !_database.TryAddModFromFile(file, &cause)) {
        _windows.ShowMessageBox(Texts().GetString("$InvalidModFile") + '\n' + file.filename().string() + ": " + cause);
        return;
    }
    _settings.ExternalMods.Remove(file.string()); // It is listed already if it was missing at the start.
    _settings.ExternalMods.Add(file.string());
    Refresh();
}

} // namespace Screens
