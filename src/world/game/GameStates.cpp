#include "world/game/GameStates.h"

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

std::shared_ptr<GameState> GameStateFactory::CreateModalDialogState(std::string window,
                                                                    std::vector<Services::GameScene> scenes) {
    return std::make_shared<ModalDialogState>(_context, std::move(window), std::move(scenes));
}

} // namespace Game
