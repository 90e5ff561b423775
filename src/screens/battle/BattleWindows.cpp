#include "screens/battle/BattleWindows.h"

#include "gui/windows/Stage.h"
#include "screens/battle/CombatMenu.h"
#include "screens/battle/CombatRewardWindow.h"
#include "screens/battle/hud/BattleHud.h"
#include "screens/battle/ShipSelectionPanel.h"

namespace Screens {

void AddBattleWindows(Gui::Stage& stage) {
    stage.Add<BattleHud>("BattleHud");
    stage.Add<ShipSelectionPanel>("ShipSelection");
    stage.Add<CombatMenu>("CombatMenu");
    stage.Add<CombatRewardWindow>("CombatRewardWindow");
}

} // namespace Screens
