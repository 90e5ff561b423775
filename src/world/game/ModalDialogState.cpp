#include "world/game/ModalDialogState.h"

#include "gui/windows/GuiManager.h"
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

// Without a window to close, the game would stand still for ever. It leaves only now, when everybody has heard that it
// came: the last news must be of the state below.
void ModalDialogState::Update(float) {
    if (_lacksWindow && IsActive()) Unload();
}

void ModalDialogState::OpenWindow() {
    try {
        _windows.OpenWindow(_window, Gui::WindowArgs(), [this](Gui::WindowExitCode) { Unload(); });
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
        _lacksWindow = true;
    }
}

} // namespace Game
