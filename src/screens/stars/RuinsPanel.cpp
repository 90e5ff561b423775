#include "screens/stars/RuinsPanel.h"

#include "common/Trace.h"

namespace Screens {

RuinsPanel::RuinsPanel(Engine::Context& context) : StarPanel(context) {
    _start.OnClick = [this] {
        Common::Trace::Log("RuinsPanelViewModel.StartButtonClicked");
        CurrentStar().Ruins().Attack();
    };
}

void RuinsPanel::Refresh() {
    const bool isDefeated = CurrentStar().Ruins().IsDefeated();
    _completed.SetActive(isDefeated);
    _notCompleted.SetActive(!isDefeated);
}

} // namespace Screens
