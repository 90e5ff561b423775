#include "world/game/messages/NotificationManager.h"

#include "common/Trace.h"
#include "gui/windows/GuiManager.h"
#include "services/Notices.h"
#include "services/saves/CloudStorage.h"
#include "services/text/Localization.h"
#include "world/game/messages/MessageSignals.h"
#include "world/game/StateSignals.h"

namespace Game {
namespace {

bool LeavesTimeToRead(StateType state) {
    using enum StateType;
    return state == MainMenu || state == StarMap || state == ShipEditor || state == ModalDialog;
}

} // namespace

NotificationManager::NotificationManager(Engine::Context& context)
    : _windows(context),
      _localization(context),
      _notices(context) {
    _subscriptions += context.Get<GameStateChangedSignal>().Subscribe(
        [this](StateType state) { _isPlayerFree = LeavesTimeToRead(state); });
    _subscriptions +=
        context.Get<ShowMessageSignal>().Subscribe([this](const std::string& message) { ShowMessage(message); });
    _subscriptions += context.Get<ShowDebugMessageSignal>().Subscribe(
        [this](const std::string& message) { ShowDebugMessage(message); });
    _subscriptions += context.Get<Services::CloudLoadingCompletedSignal>().Subscribe(
        [this] { ShowMessage(_localization.GetString("$CloudGameLoaded")); });
    _subscriptions += context.Get<Services::CloudSavingCompletedSignal>().Subscribe(
        [this] { ShowMessage(_localization.GetString("$CloudGameSaved")); });
    _subscriptions += context.Get<Services::CloudOperationFailedSignal>().Subscribe(
        [this](const std::string& error) { ShowMessage(_localization.GetString("$CloudOperationFailed", error)); });
}

void NotificationManager::Tick(float) {
    if (!_isPlayerFree || _windows.IsDialogOpen() || !_windows.FindWindow("MessageBoxWindow")) return;
    if (const auto notice = _notices.TakeNext())
        _windows.ShowMessageBox(_localization.Lookup(notice->Key, notice->Parameters));
}

void NotificationManager::ShowMessage(const std::string& message) {
    Common::EngineLog().Log("OnShowMessage: " + message);
    _windows.ShowMessage(message);
}

void NotificationManager::ShowDebugMessage(const std::string& message) {
    Common::EngineLog().Log("OnDebugMessage: " + message);
    _windows.OpenWindow("DebugLogWindow", Gui::WindowArgs(message));
}

} // namespace Game
