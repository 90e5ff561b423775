#include "world/battle/BattleServices.h"

#include "combat/units/Scene.h"
#include "world/battle/BattleSeed.h"
#include "world/battle/BattleSignals.h"
#include "world/battle/model/CombatModelBuilder.h"

namespace Game {

void AddBattles(Engine::Context& context) {
    context.Add<Combat::ShipCreatedSignal>();
    context.Add<Combat::ShipDestroyedSignal>();
    context.Add<StartBattleSignal>();
    context.Add<StartQuickBattleSignal>();
    context.Add<CombatCompletedSignal>();
    context.Add<ShipSelectionRequestedSignal>();
    context.Add<BattleSeed>();
    context.Add<CombatModelBuilder>();
}

} // namespace Game
