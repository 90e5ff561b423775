#include "world/states/ModalDialogState.h"

#include "world/states/GameStates.h"

namespace Game {

ModalDialogState::ModalDialogState(Engine::Context& context, std::string window,
                                   std::vector<Services::GameScene> scenes)
    : WindowState(context, {.Type = StateType::ModalDialog, .Scenes = std::move(scenes), .Window = std::move(window)}),
      _application(context) {
    _reloadUi = context.Get<ReloadUiSignal>().Subscribe([this] { Reload(); });
}

void ModalDialogState::OnLoad() {
    _pause = _application.RequestPause();
    OpenWindow();
}

} // namespace Game
