#pragma once

#include "engine/controls/interactive/Button.h"
#include "gui/windows/Screen.h"
#include "services/Application.h"

#include <functional>

namespace Game {
class CombatManager;
class CombatModel;
} // namespace Game
namespace Gui {
class GuiManager;
}
namespace Services {
class Localization;
}

namespace Screens {

// The menu of a battle, which stands still under it. The escape key opens it.
class CombatMenu : public Gui::Screen {
public:
    explicit CombatMenu(Engine::Context& scene);

protected:
    void Opened(const Gui::WindowArgs&) override;
    void Activated(bool isActive) override;

private:
    void CloseWith(Button& button, std::function<void()> command);
    void AskToSurrender();

    Game::CombatManager& _manager;
    const Game::CombatModel& _model;
    Services::Application& _application;
    Gui::GuiManager& _windows;
    const Services::Localization& _localization;
    Services::Application::Pause _pause;
    Button _nextEnemy{*this, "NextEnemy"};
    Button _changeShip{*this, "ChangeShip"};
    Button _killAll{*this, "KillAll"};
    Button _surrender{*this, "Surrender"};
    Common::Subscriptions _subscriptions;
};

} // namespace Screens
