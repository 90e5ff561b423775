#pragma once

#include "engine/controls/layout/Groups.h"
#include "screens/stars/StarPanel.h"

namespace Screens {

// Offers the fight with the boss, or says that it is beaten.
class BossPanel : public StarPanel {
public:
    explicit BossPanel(Engine::Context& context);

private:
    void Refresh() override;

    Text _completed{*this, "Completed"};
    Engine::Column _notCompleted{*this, "NotCompleted"};
    Button _start{*this, "Start"};
};

} // namespace Screens
