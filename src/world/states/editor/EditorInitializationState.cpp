#include "world/states/editor/EditorInitializationState.h"

#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "gui/windows/GuiManager.h"
#include "services/GameSettings.h"
#include "services/text/Localization.h"
#include "world/states/GameStates.h"

#include <algorithm>
#include <utility>

namespace Game {

EditorInitializationState::EditorInitializationState(Engine::Context& context, std::filesystem::path folder)
    : GameState(context),
      _states(context),
      _windows(context),
      _settings(context),
      _localization(context),
      _database(context),
      _quit(context),
      _folder(std::move(folder)) {}

// By the next frame the editor that was left has been destroyed, and with it all that refers to the old records.
void EditorInitializationState::Update(float) {
    if (IsActive() && std::exchange(_mustLoad, false)) OpenEditor();
}

void EditorInitializationState::OpenEditor() {
    if (std::string error; !_database.TryLoadFolder(_folder, error)) return Fail("Database loading failure: " + error);
    _localization.Initialize(_settings.Language, &_database, true);

    const auto builds = _database.All<GameDatabase::ShipBuild>();
    const auto build = std::ranges::find_if(builds, [this](const auto* one) { return _database.IsFromMod(one->Id); });
    if (build == builds.end()) return Fail(_localization.GetString("$NoBuildToEdit", _folder.string()));

    const auto ship = Constructor::CommonShip::CreateForEditor(**build, _database);
    LoadState(_states.CreateShipEditorState(ship, EditorMode::Database, shared_from_this()));
}

void EditorInitializationState::Fail(const std::string& message) {
    _windows.OpenWindow("MessageBoxWindow", Gui::WindowArgs(message),
                        [&quit = _quit](Gui::WindowExitCode) { quit.Fire(); });
}

} // namespace Game
