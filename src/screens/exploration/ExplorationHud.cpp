#include "screens/exploration/ExplorationHud.h"

#include "combat/units/Scene.h"
#include "engine/Time.h"
#include "gui/windows/GuiManager.h"
#include "world/exploration/ExplorationSceneManager.h"

#include <algorithm>

namespace Screens {
namespace {

constexpr float HeightAboveKeys = 90, HeightWithoutKeys = 24;

} // namespace

ExplorationHud::ExplorationHud(Engine::Context& scene)
    : FlightHud(scene),
      _manager(scene),
      _windows(scene),
      _time(scene),
      _finds(*this, "Finds", scene.Get<Combat::Scene>()) {
    _objectiveCompleted = _manager.ObjectiveCompleted.Subscribe([this](const auto& unit) {
        _finds.RemoveBeacon(unit);
        _briefingTime = 0; // The player knows by now what to do.
    });
    auto controls = Frame();
    controls.push_back(&_briefing);
    Radar().KeepClearOf(controls);
    _finds.KeepClearOf(controls, Controls().TouchControls());
}

void ExplorationHud::Opened(const Gui::WindowArgs&) {
    for (const auto& [id, unit] : _manager.PendingObjectives()) _finds.AddBeacon(*unit);
}

// While the scanning bar stands in its place, the briefing only keeps the marks away from there. Without keys below it,
// it leaves more room to the ship.
void ExplorationHud::Tick(float elapsedTime) {
    FlightHud::Tick(elapsedTime);
    const auto* scan = _windows.FindWindow("ScanningPanel");
    const bool isScanning = scan && scan->IsVisible();
    _briefingTime = std::max(_briefingTime - _time.Elapsed(), 0.0f);
    _briefing.SetActive(_briefingTime > 0 || isScanning);
    _briefing.SetOpacity(isScanning ? 0 : std::min(_briefingTime, 1.0f));
    auto anchor = _briefing.GetAnchor();
    anchor.Offset.Y = isScanning || Controls().Keys().IsActive() ? HeightAboveKeys : HeightWithoutKeys;
    _briefing.SetAnchor(anchor);
}

} // namespace Screens
