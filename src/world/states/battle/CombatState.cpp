#include "world/states/battle/CombatState.h"

#include "engine/Guard.h"
#include "services/text/Localization.h"
#include "world/battle/model/BattleSummary.h"
#include "world/battle/model/CombatModel.h"
#include "world/battle/model/CombatReward.h"
#include "world/player/loot/LootGenerator.h"
#include "world/player/MotherShip.h"
#include "world/player/skills/PlayerSkills.h"

namespace Game {

CombatState::CombatState(Engine::Context& context, std::shared_ptr<CombatModel> model,
                         CombatCompletedAction onCompleted, StateMaker nextState)
    : BattleState(context, std::move(model)),
      _states(context),
      _skills(context),
      _motherShip(context),
      _loot(context),
      _localization(context),
      _completed(context),
      _onCompleted(std::move(onCompleted)),
      _nextState(std::move(nextState)) {}

// Grants the reward and tells whoever began the battle. Whatever fails on the way, the player must not be left on the
// empty battlefield.
Player::Reward CombatState::Settle() {
    _isSettled = true;
    Player::Reward reward;
    Engine::Guard([&] {
        reward = CombatReward(Model(), _skills, _loot, _motherShip.CurrentStar());
        reward.Give(_skills);
    });
    if (_onCompleted) Engine::Guard([&] { _onCompleted(Model()); });
    return reward;
}

void CombatState::OnCombatCompleted(CombatModel& model) {
    const auto summary = Summarize(model, _localization);
    const auto reward = Settle();
    _completed.Fire(model);

    const bool hasNews = reward.Any() || summary.Ending != BattleEnding::Victory;
    LoadState(hasNews ? _states.CreateCombatRewardState(reward, summary, _nextState) : _nextState());
}

// Where a defeat keeps the loot, the end of the program is a surrender. A battle without any can be fought again.
void CombatState::OnUnload() {
    const bool isLootKept = Model().Rules.Rules->LootCondition == GameDatabase::RewardCondition::Always;
    if (!_isSettled && isLootKept && Model().EnemyFleet.Count(ShipStatus::Destroyed) > 0) Settle();
}

} // namespace Game
