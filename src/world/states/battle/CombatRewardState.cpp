#include "world/states/battle/CombatRewardState.h"

#include "gui/windows/GuiManager.h"

namespace Game {

CombatRewardState::CombatRewardState(Engine::Context& context, Player::Reward reward, BattleSummary summary,
                                     StateMaker nextState)
    : GameState(context),
      _windows(context),
      _reward(std::move(reward)),
      _summary(std::move(summary)),
      _nextState(std::move(nextState)) {}

void CombatRewardState::OnLoad() {
    try {
        // The combat menu may still be open, and no dialog opens over another.
        _windows.CloseAllWindows([](const auto& window) { return window.Class() == Gui::WindowClass::ModalDialog; });
        _windows.OpenWindow("CombatRewardWindow", Gui::WindowArgs(_reward, _summary),
                            [isClosed = _isClosed](Gui::WindowExitCode) { *isClosed = true; });
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
        *_isClosed = true; // Without the window the player would have nothing to press.
    }
}

void CombatRewardState::Update(float) {
    if (*_isClosed && IsActive()) LoadState(_nextState());
}

} // namespace Game
