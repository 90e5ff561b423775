#include "world/game/ModalDialogState.h"

#include "gui/GuiManager.h"
#include "world/game/GameStates.h"

namespace Game {

ModalDialogState::ModalDialogState(Engine::Context& context, std::string window,
                                   std::vector<Services::GameScene> scenes)
    : GameState(context),
      _windows(context),
      _application(context),
      _window(std::move(window)),
      _scenes(std::move(scenes)) {
    _reloadUi = context.Get<ReloadUiSignal>().Subscribe([this] { Reload(); });
}

void ModalDialogState::OnLoad() {
    _pause = _application.RequestPause();
    OpenWindow();
}

void ModalDialogState::OpenWindow() {
    _windows.OpenWindow(_window, Gui::WindowArgs(), [this](Gui::WindowExitCode) { Unload(); });
}

} // namespace Game
