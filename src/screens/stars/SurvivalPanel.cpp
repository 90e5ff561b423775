#include "screens/stars/SurvivalPanel.h"

#include "common/Trace.h"
#include "constructor/ship/CommonShip.h"
#include "gui/HullIcon.h"
#include "services/ResourceLocator.h"
#include "world/battle/fleets/Fleet.h"
#include "world/encounters/fights/Survival.h"

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

namespace Screens {

SurvivalPanel::SurvivalPanel(Engine::Context& context) : StarPanel(context), _resources(context) {
    _start.OnClick = [this] {
        Common::Trace::Log("SurvivalPanelViewModel.StartButtonClicked");
        Here<Galaxy::Survival>().Attack();
    };
}

void SurvivalPanel::Refresh() {
    std::vector<std::pair<const GameDatabase::Ship*, int>> hulls;
    for (const auto& ship : Here<Galaxy::Survival>().CreateFleet().Ships) {
        const auto* hull = &ship->Model().OriginalShip();
        const auto known = std::ranges::find(hulls, hull, [](const auto& entry) { return entry.first; });
        ++(known != hulls.end() ? *known : hulls.emplace_back(hull, 0)).second;
    }
    _ships.Show(hulls, [this](ShipIcon& row, const auto& entry) {
        Gui::ShowHullIcon(row.Icon, *entry.first, _resources);
        row.Count.Set("×" + std::to_string(entry.second));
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
