#include "world/states/battle/CombatState.h"

#include "engine/Guard.h"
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
      _completed(context),
      _onCompleted(std::move(onCompleted)),
      _nextState(std::move(nextState)) {}

// Whatever fails on the way, the player must not be left on the empty battlefield.
void CombatState::OnCombatCompleted(CombatModel& model) {
    Player::Reward reward;
    Engine::Guard([&] {
        reward = CombatReward(model, _skills, _loot, _motherShip.CurrentStar());
        reward.Give(_skills);
    });
    if (_onCompleted) Engine::Guard([&] { _onCompleted(model); });
    _completed.Fire(model);

    LoadState(reward.Any() ? _states.CreateCombatRewardState(reward, _nextState) : _nextState());
}

} // namespace Game
