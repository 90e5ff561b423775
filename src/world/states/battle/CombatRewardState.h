#pragma once

#include "world/battle/model/BattleSummary.h"
#include "world/player/loot/Reward.h"
#include "world/states/GameStates.h"

namespace Gui {
class GuiManager;
}

namespace Game {

// Shows over the empty battlefield how a battle has ended and what it has earned. The window's arguments are the
// `Player::Reward`, which the player owns already, and the `BattleSummary`.
class CombatRewardState : public GameState {
public:
    CombatRewardState(Engine::Context& context, Player::Reward reward, BattleSummary summary, StateMaker nextState);

    StateType Type() const override { return StateType::CombatReward; }
    std::vector<Services::GameScene> RequiredScenes() const override { return {Services::GameScene::Combat}; }
    void Update(float elapsedTime) override;

private:
    void OnLoad() override;

    Gui::GuiManager& _windows;
    Player::Reward _reward;
    BattleSummary _summary;
    StateMaker _nextState;
    std::shared_ptr<bool> _isClosed = std::make_shared<bool>(false); // The window may outlive the state.
};

} // namespace Game
