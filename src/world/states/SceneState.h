#pragma once

#include "world/states/GameStates.h"

namespace Game {

// A scene that runs by itself until it fires `ExitSignal`: the skill tree, the encyclopedia, the set-up of controls.
class SceneState : public GameState {
public:
    // The next state takes its place. Without one, the game goes back to the state below.
    SceneState(Engine::Context& context, StateType type, Services::GameScene scene, StateMaker next = {})
        : GameState(context),
          _type(type),
          _scene(scene) {
        _exit = context.Get<ExitSignal>().Subscribe([this, next] { next ? LoadState(next()) : Unload(); });
    }

    StateType Type() const override { return _type; }
    std::vector<Services::GameScene> RequiredScenes() const override { return {_scene}; }

private:
    StateType _type;
    Services::GameScene _scene;
    Common::Subscription _exit;
};

} // namespace Game
