#pragma once

#include "engine/controls/layout/Groups.h"
#include "screens/stars/StarPanel.h"

namespace Screens {

// Offers the fight for the ruins, or says that they are empty.
class RuinsPanel : public StarPanel {
public:
    explicit RuinsPanel(Engine::Context& context);

private:
    void Refresh() override;

    Text _completed{*this, "Completed"};
    Engine::Column _notCompleted{*this, "NotCompleted"};
    Button _start{*this, "Start"};
};

} // namespace Screens
