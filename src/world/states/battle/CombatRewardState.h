#pragma once

#include "world/player/loot/Reward.h"
#include "world/states/GameStates.h"

namespace Gui {
class GuiManager;
}

namespace Game {

// Shows over the empty battlefield what a battle has earned. The window's one argument is the `Player::Reward`, which
// the player owns already.
class CombatRewardState : public GameState {
public:
    CombatRewardState(Engine::Context& context, Player::Reward reward, StateMaker nextState);

    StateType Type() const override { return StateType::CombatReward; }
    std::vector<Services::GameScene> RequiredScenes() const override { return {Services::GameScene::Combat}; }
    void Update(float elapsedTime) override;

private:
    void OnLoad() override;

    Gui::GuiManager& _windows;
    Player::Reward _reward;
    StateMaker _nextState;
    std::shared_ptr<bool> _isClosed = std::make_shared<bool>(false); // The window may outlive the state.
};

} // namespace Game
