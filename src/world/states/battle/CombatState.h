#pragma once

#include "world/battle/BattleSignals.h"
#include "world/states/battle/BattleState.h"
#include "world/states/GameStates.h"

namespace Player {
class LootGenerator;
class MotherShip;
class PlayerSkills;
struct Reward;
} // namespace Player

namespace Services {
class Localization;
}

namespace Game {

// A battle of the campaign. At its end the reward is granted, whoever began the battle is told, and the player is shown
// the result, unless the battle was won and earned nothing. Then the next state is made, which is the star map.
class CombatState : public BattleState {
public:
    CombatState(Engine::Context& context, std::shared_ptr<CombatModel> model, CombatCompletedAction onCompleted,
                StateMaker nextState);

    StateType Type() const override { return StateType::Combat; }

private:
    void OnCombatCompleted(CombatModel& model) override;
    void OnUnload() override;
    Player::Reward Settle();

    GameStateFactory& _states;
    Player::PlayerSkills& _skills;
    const Player::MotherShip& _motherShip;
    const Player::LootGenerator& _loot;
    const Services::Localization& _localization;
    CombatCompletedSignal& _completed;
    CombatCompletedAction _onCompleted;
    StateMaker _nextState;
    bool _isSettled = false;
};

} // namespace Game
