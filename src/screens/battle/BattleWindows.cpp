#include "screens/battle/BattleWindows.h"

#include "gui/windows/Stage.h"
#include "screens/battle/BattleNews.h"
#include "screens/battle/CombatMenu.h"
#include "screens/battle/CombatRewardWindow.h"
#include "screens/battle/hud/BattleHud.h"
#include "screens/battle/selection/ShipSelectionPanel.h"

namespace Screens {

void AddBattleWindows(Gui::Stage& stage) {
    stage.Add<BattleHud>("BattleHud");
    stage.Add<BattleNews>("BattleNews");
    stage.Add<ShipSelectionPanel>("ShipSelection");
    stage.Add<CombatMenu>("CombatMenu");
    stage.Add<CombatRewardWindow>("CombatRewardWindow");
}

} // namespace Screens
