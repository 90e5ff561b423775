#include "screens/exploration/ExplorationHud.h"

#include "gui/windows/GuiManager.h"
#include "world/exploration/ExplorationSceneManager.h"

namespace Screens {

ExplorationHud::ExplorationHud(Engine::Context& scene) : FlightHud(scene), _manager(scene), _windows(scene) {
    _objectiveCompleted = _manager.ObjectiveCompleted.Subscribe([this](const auto& unit) {
        Radar().RemoveBeacon(unit);
        _hasFind = true;
    });
}

void ExplorationHud::Opened(const Gui::WindowArgs&) {
    for (const auto& [id, unit] : _manager.PendingObjectives()) Radar().AddBeacon(*unit);
}

// The scanning bar needs its place.
void ExplorationHud::Tick(float elapsedTime) {
    FlightHud::Tick(elapsedTime);
    const auto* scan = _windows.FindWindow("ScanningPanel");
    _briefing.SetActive(!_hasFind && !(scan && scan->IsVisible()));
}

} // namespace Screens
