#include "world/states/AnnouncementState.h"

#include "gui/windows/GuiManager.h"
#include "services/GameSettings.h"
#include "world/states/GameStates.h"

namespace Game {

AnnouncementState::AnnouncementState(Engine::Context& context)
    : GameState(context),
      _states(context),
      _windows(context),
      _settings(context) {}

void AnnouncementState::OnLoad() {
    if (_settings.DontAskAgainId.Get() > 0) return OpenMainMenu();

    _windows.OpenWindow("AnnouncementWindow", Gui::WindowArgs(), [this, alive = weak_from_this()](Gui::WindowExitCode) {
        if (const auto state = alive.lock()) OpenMainMenu();
    });
}

void AnnouncementState::OpenMainMenu() {
    LoadState(_states.CreateMainMenuState());
}

} // namespace Game
