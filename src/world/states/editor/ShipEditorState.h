#pragma once

#include "editor/EditorScene.h"
#include "world/states/GameStates.h"

namespace Game {

// The ship editor. It takes the place of the state that opens it, and gives it to `nextState` when the player leaves.
class ShipEditorState : public GameState {
public:
    ShipEditorState(Engine::Context& context, std::shared_ptr<Constructor::CommonShip> ship, EditorMode mode,
                    std::shared_ptr<GameState> nextState);

    StateType Type() const override { return StateType::ShipEditor; }
    std::vector<Services::GameScene> RequiredScenes() const override;
    void InstallBindings(Engine::Context& scene) override;

private:
    ShipEditor::EditedShip _ship;
    EditorMode _mode;
    std::shared_ptr<GameState> _nextState;
    ShipEditor::CloseEditorSignal _close;
    Common::Subscription _closed;
};

} // namespace Game
