#include "world/game/GameStates.h"

#include "world/game/editor/EditorInitializationState.h"
#include "world/game/editor/ShipEditorState.h"
#include "world/game/InitializationState.h"
#include "world/game/MainMenuState.h"
#include "world/game/ModalDialogState.h"

namespace Game {

std::shared_ptr<GameState> GameStateFactory::CreateInitializationState() {
    return std::make_shared<InitializationState>(_context);
}

std::shared_ptr<GameState> GameStateFactory::CreateMainMenuState() {
    return std::make_shared<MainMenuState>(_context);
}

std::shared_ptr<GameState> GameStateFactory::CreateEditorInitializationState(std::filesystem::path folder) {
    return std::make_shared<EditorInitializationState>(_context, std::move(folder));
}

std::shared_ptr<GameState> GameStateFactory::CreateShipEditorState(std::shared_ptr<Constructor::CommonShip> ship,
                                                                   EditorMode mode,
                                                                   std::shared_ptr<GameState> nextState) {
    return std::make_shared<ShipEditorState>(_context, std::move(ship), mode, std::move(nextState));
}

std::shared_ptr<GameState> GameStateFactory::CreateModalDialogState(std::string window,
                                                                    std::vector<Services::GameScene> scenes) {
    return std::make_shared<ModalDialogState>(_context, std::move(window), std::move(scenes));
}

} // namespace Game
