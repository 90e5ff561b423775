#include "world/game/messages/NotificationManager.h"

#include "common/Trace.h"
#include "gui/windows/GuiManager.h"
#include "services/saves/CloudStorage.h"
#include "services/text/Localization.h"
#include "world/game/messages/MessageSignals.h"

namespace Game {

NotificationManager::NotificationManager(Engine::Context& context) : _windows(context), _localization(context) {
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

void NotificationManager::ShowMessage(const std::string& message) {
    Common::EngineLog().Log("OnShowMessage: " + message);
    _windows.ShowMessage(message);
}

void NotificationManager::ShowDebugMessage(const std::string& message) {
    Common::EngineLog().Log("OnDebugMessage: " + message);
    _windows.OpenWindow("DebugLogWindow", Gui::WindowArgs(message));
}

} // namespace Game
