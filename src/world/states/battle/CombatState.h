#pragma once

#include "world/battle/BattleSignals.h"
#include "world/states/battle/BattleState.h"
#include "world/states/GameStates.h"

namespace Player {
class LootGenerator;
class MotherShip;
class PlayerSkills;
} // namespace Player

namespace Game {

// A battle of the campaign. At its end the reward is granted, whoever began the battle is told, and the reward is
// shown if there is any. Then the next state is made, which is the star map.
class CombatState : public BattleState {
public:
    CombatState(Engine::Context& context, std::shared_ptr<CombatModel> model, CombatCompletedAction onCompleted,
                StateMaker nextState);

    StateType Type() const override { return StateType::Combat; }

private:
    void OnCombatCompleted(CombatModel& model) override;

    GameStateFactory& _states;
    Player::PlayerSkills& _skills;
    const Player::MotherShip& _motherShip;
    const Player::LootGenerator& _loot;
    CombatCompletedSignal& _completed;
    CombatCompletedAction _onCompleted;
    StateMaker _nextState;
};

} // namespace Game
