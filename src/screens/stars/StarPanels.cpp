#include "screens/stars/StarPanels.h"

#include "gui/windows/Stage.h"
#include "screens/stars/BlackMarketPanel.h"
#include "screens/stars/ChallengePanel.h"
#include "screens/stars/FactionPanel.h"
#include "screens/stars/FightPanel.h"
#include "screens/stars/SurvivalPanel.h"
#include "screens/stars/WormholePanel.h"
#include "screens/stars/XmasPanel.h"

namespace Screens {

void AddStarPanels(Gui::Stage& stage) {
    stage.Add<BlackMarketPanel>("BlackMarket");
    stage.Add<FightPanel<Galaxy::Boss>>("Boss");
    stage.Add<ChallengePanel>("Challenge");
    stage.Add<FactionPanel>("Faction");
    stage.Add<FightPanel<Galaxy::Ruins>>("Ruins");
    stage.Add<SurvivalPanel>("Survival");
    stage.Add<WormholePanel>("Wormhole");
    stage.Add<XmasPanel>("Xmas");
}

} // namespace Screens
