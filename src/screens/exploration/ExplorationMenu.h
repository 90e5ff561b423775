#pragma once

#include "gui/windows/Screen.h"
#include "services/Application.h"

namespace Screens {

// The menu of a flight over a planet, which stands still under it.
class ExplorationMenu : public Gui::Screen {
public:
    explicit ExplorationMenu(Engine::Context& scene);

protected:
    void Activated(bool isActive) override;

private:
    Services::Application& _application;
    Services::Application::Pause _pause;
    Button _killAll{*this, "KillAll"};
    Button _leave{*this, "Leave"};
};

} // namespace Screens
