#include "world/states/battle/QuickCombatState.h"

#include "database/Database.h"
#include "session/SessionData.h"
#include "world/battle/BattleSeed.h"
#include "world/battle/model/QuickBattle.h"

namespace Game {
namespace {

std::shared_ptr<CombatModel> CreateCombatModel(Engine::Context& context, const QuickBattleSettings& settings) {
    const auto seed = context.Get<BattleSeed>().Value;
    auto random = seed ? Common::Random(*seed) : Common::Random();
    const auto setup = SetUpQuickBattle(settings, context, context, random);
    return context.Get<CombatModelBuilder>().Build(setup);
}

} // namespace

QuickCombatState::QuickCombatState(Engine::Context& context, const QuickBattleSettings& settings)
    : BattleState(context, CreateCombatModel(context, settings)),
      _states(context) {}

} // namespace Game
