#pragma once

#include "engine/controls/scrolling/List.h"
#include "gui/widgets/TimeLeft.h"
#include "screens/stars/StarPanel.h"

namespace Services {
class ResourceLocator;
}

namespace Screens {

// Shows how many ships of each hull come in a survival battle, the first ones first, and counts down until it is open
// again.
class SurvivalPanel : public StarPanel {
public:
    explicit SurvivalPanel(Engine::Context& context);

private:
    struct ShipIcon : Engine::Form {
        Engine::Picture Icon{*this, "Icon"};
        Engine::Text Count{*this, "Count"};
    };

    void Refresh() override;
    void Tick(float elapsedTime) override;
    void ShowCooldown();

    Services::ResourceLocator& _resources;

    Engine::List<ShipIcon, Engine::Grid> _ships{*this, "Ships"};
    Engine::Row _cooldown{*this, "Cooldown"};
    Gui::TimeLeft _timer{*this, "Timer"};
    Button _start{*this, "Start"};
};

} // namespace Screens
