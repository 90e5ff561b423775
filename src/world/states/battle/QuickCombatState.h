#pragma once

#include "world/states/battle/BattleState.h"
#include "world/states/GameStates.h"

namespace Services {
class Localization;
}

namespace Game {

// A battle from the main menu. It earns nothing and changes nothing of the campaign. The player is shown the result,
// except after giving up.
class QuickCombatState : public BattleState {
public:
    QuickCombatState(Engine::Context& context, const QuickBattleSettings& settings);

    StateType Type() const override { return StateType::QuickCombat; }

private:
    void OnCombatCompleted(CombatModel& model) override;

    GameStateFactory& _states;
    const Services::Localization& _localization;
};

} // namespace Game
