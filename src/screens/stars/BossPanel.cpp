#include "screens/stars/BossPanel.h"

#include "common/Trace.h"

namespace Screens {

BossPanel::BossPanel(Engine::Context& context) : StarPanel(context) {
    _start.OnClick = [this] {
        Common::Trace::Log("BossPanelViewModel.StartButtonClicked");
        CurrentStar().Boss().Attack();
    };
}

void BossPanel::Refresh() {
    const bool isDefeated = CurrentStar().Boss().IsDefeated();
    _completed.SetActive(isDefeated);
    _notCompleted.SetActive(!isDefeated);
}

} // namespace Screens
