#include "screens/exploration/ExplorationWindows.h"

#include "gui/windows/Stage.h"
#include "screens/exploration/ExplorationHud.h"
#include "screens/exploration/ExplorationMenu.h"
#include "screens/exploration/LootPanel.h"
#include "screens/exploration/ScanningPanel.h"

namespace Screens {

void AddExplorationWindows(Gui::Stage& stage) {
    stage.Add<ExplorationHud>("ExplorationHud");
    stage.Add<ScanningPanel>("ScanningPanel");
    stage.Add<LootPanel>("LootPanel");
    stage.Add<ExplorationMenu>("CombatMenu");
}

} // namespace Screens
