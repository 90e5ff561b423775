#pragma once

#include "engine/controls/display/Panel.h"
#include "screens/battle/hud/FlightHud.h"
#include "screens/exploration/FindMarks.h"

namespace Engine {
class Time;
}
namespace Galaxy {
class ExplorationSceneManager;
}
namespace Gui {
class GuiManager;
}

namespace Screens {

// What lies over a flight above a planet. Marks show the way to each objective that is still open, and for a while a
// briefing says what to do, at most until the first one is completed.
class ExplorationHud : public FlightHud {
public:
    explicit ExplorationHud(Engine::Context& scene);

protected:
    void Opened(const Gui::WindowArgs&) override;
    void Tick(float elapsedTime) override;

private:
    static constexpr float BriefingTime = 15; // seconds; it fades during the last one

    Galaxy::ExplorationSceneManager& _manager;
    Gui::GuiManager& _windows;
    const Engine::Time& _time;
    float _briefingTime = BriefingTime; // that is left
    FindMarks _finds;
    Engine::Panel _briefing{*this, "Briefing"};
    Common::Subscription _objectiveCompleted;
};

} // namespace Screens
