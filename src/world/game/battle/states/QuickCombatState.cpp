#include "world/game/battle/states/QuickCombatState.h"

#include "database/Database.h"
#include "session/SessionData.h"
#include "world/game/battle/model/QuickBattle.h"

namespace Game {
namespace {

std::shared_ptr<CombatModel> CreateCombatModel(Engine::Context& context, const QuickBattleSettings& settings) {
    Common::Random random;
    const auto setup = SetUpQuickBattle(settings, context, context, random);
    return context.Get<CombatModelBuilder>().Build(setup);
}

} // namespace

QuickCombatState::QuickCombatState(Engine::Context& context, const QuickBattleSettings& settings)
    : BattleState(context, CreateCombatModel(context, settings)),
      _states(context) {}

} // namespace Game
