#include "world/states/battle/QuickCombatState.h"

#include "database/Database.h"
#include "services/text/Localization.h"
#include "session/SessionData.h"
#include "world/battle/BattleSeed.h"
#include "world/battle/model/BattleSummary.h"
#include "world/battle/model/QuickBattle.h"
#include "world/player/loot/Reward.h"

namespace Game {
namespace {

std::shared_ptr<CombatModel> CreateCombatModel(Engine::Context& context, const QuickBattleSettings& settings) {
    const auto seed = context.Get<BattleSeed>().Value;
    auto random = seed ? Common::Random(*seed) : Common::Random();
    const auto setup =
        SetUpQuickBattle(settings, context.Get<GameDatabase::Database>(), context.Get<Session::SessionData>(), random);
    return context.Get<CombatModelBuilder>().Build(setup);
}

} // namespace

QuickCombatState::QuickCombatState(Engine::Context& context, const QuickBattleSettings& settings)
    : BattleState(context, CreateCombatModel(context, settings)),
      _states(context),
      _localization(context) {}

void QuickCombatState::OnCombatCompleted(CombatModel& model) {
    const auto toMenu = [&states = _states] { return states.CreateMainMenuState(); };
    if (model.IsSurrendered) return LoadState(toMenu());
    LoadState(_states.CreateCombatRewardState({}, Summarize(model, _localization), toMenu));
}

} // namespace Game
