#include "screens/exploration/ExplorationMenu.h"

#include "services/scenes/Messenger.h"
#include "world/game/messages/DebugConsoleLogger.h"

using Services::EventType;

namespace Screens {

ExplorationMenu::ExplorationMenu(Engine::Context& scene) : Screen(scene), _application(scene) {
    auto& messenger = scene.Get<Services::Messenger>();
    _killAll.SetActive(scene.Get<Game::DebugConsoleLogger>().Enabled()); // It helps to try out a mod.
    _killAll.OnClick = [this, &messenger] {
        Close(Gui::WindowExitCode::Ok);
        messenger.Broadcast<EventType::KillAllEnemies>();
    };
    _leave.OnClick = [this, &messenger] {
        Close(Gui::WindowExitCode::Ok);
        messenger.Broadcast<EventType::Surrender>();
    };
}

void ExplorationMenu::Activated(bool isActive) {
    _pause = isActive ? _application.RequestPause() : Services::Application::Pause();
}

} // namespace Screens
