#pragma once

#include "world/states/battle/BattleState.h"
#include "world/states/GameStates.h"

namespace Game {

// A battle from the main menu. It earns nothing and changes nothing of the campaign.
class QuickCombatState : public BattleState {
public:
    QuickCombatState(Engine::Context& context, const QuickBattleSettings& settings);

    StateType Type() const override { return StateType::QuickCombat; }

private:
    void OnCombatCompleted(CombatModel&) override { LoadState(_states.CreateMainMenuState()); }

    GameStateFactory& _states;
};

} // namespace Game
