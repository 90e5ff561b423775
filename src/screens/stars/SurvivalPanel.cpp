#include "screens/stars/SurvivalPanel.h"

#include "common/Trace.h"
#include "constructor/ship/CommonShip.h"
#include "gui/HullIcon.h"
#include "services/ResourceLocator.h"
#include "world/battle/fleets/Fleet.h"
#include "world/encounters/fights/Survival.h"

namespace Screens {

SurvivalPanel::SurvivalPanel(Engine::Context& context) : StarPanel(context), _resources(context) {
    _start.OnClick = [this] {
        Common::Trace::Log("SurvivalPanelViewModel.StartButtonClicked");
        Here<Galaxy::Survival>().Attack();
    };
}

void SurvivalPanel::Refresh() {
    _ships.Show(Here<Galaxy::Survival>().CreateFleet().Ships, [this](ShipIcon& row, const Player::SharedShip& ship) {
        row.Icon.Set(Gui::HullIcon(ship->Model().OriginalShip(), _resources));
    });
    ShowCooldown();
}

void SurvivalPanel::Tick(float elapsedTime) {
    StarPanel::Tick(elapsedTime);
    if (IsVisible()) ShowCooldown();
}

void SurvivalPanel::ShowCooldown() {
    const auto timeLeft = Here<Galaxy::Survival>().TimeLeft();
    _timer.SetTime(timeLeft);
    _cooldown.SetActive(timeLeft > 0);
    _start.SetActive(timeLeft <= 0);
}

} // namespace Screens
