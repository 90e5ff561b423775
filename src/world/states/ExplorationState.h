#pragma once

#include "world/galaxy/Planet.h"
#include "world/states/StateMachine.h"

namespace Services {
class MusicPlayer;
}

namespace Game {

// A flight over a planet, in place of the star map. It grants nothing: the scene gives the loot as it is found.
class ExplorationState : public GameState {
public:
    ExplorationState(Engine::Context& context, const Galaxy::Planet& planet);

    StateType Type() const override { return StateType::Exploration; }
    std::vector<Services::GameScene> RequiredScenes() const override { return {Services::GameScene::Exploration}; }
    void InstallBindings(Engine::Context& scene) override;

private:
    void OnLoad() override;

    Services::MusicPlayer& _music;
    Galaxy::Planet _planet;
    Common::Subscriptions _subscriptions;
};

} // namespace Game
