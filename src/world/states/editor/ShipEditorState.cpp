#include "world/states/editor/ShipEditorState.h"

#include "world/states/editor/ShipEditorContext.h"

namespace Game {

ShipEditorState::ShipEditorState(Engine::Context& context, std::shared_ptr<Constructor::CommonShip> ship,
                                 EditorMode mode, std::shared_ptr<GameState> nextState)
    : GameState(context),
      _ship{std::move(ship)},
      _mode(mode),
      _nextState(std::move(nextState)),
      _closed(_close.Subscribe([this] { LoadState(_nextState); })) {}

// When the editor runs without the game, no state below it keeps the dialogs.
std::vector<Services::GameScene> ShipEditorState::RequiredScenes() const {
    return {Services::GameScene::ShipEditor, Services::GameScene::CommonGui};
}

void ShipEditorState::InstallBindings(Engine::Context& scene) {
    scene.Refer(_ship);
    scene.Refer(_close);
    if (_mode == EditorMode::Database) return ShipEditor::AddDatabaseContext(scene);
    scene.Add<ShipEditorContext, ShipEditor::IShipEditorContext>();
}

} // namespace Game
