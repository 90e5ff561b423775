#include "world/game/battle/BattleServices.h"

#include "combat/units/Scene.h"
#include "world/game/battle/BattleSeed.h"
#include "world/game/battle/BattleSignals.h"
#include "world/game/battle/model/CombatModelBuilder.h"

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
