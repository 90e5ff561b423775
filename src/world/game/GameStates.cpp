#include "world/game/GameStates.h"

#include "world/game/battle/states/CombatRewardState.h"
#include "world/game/battle/states/CombatState.h"
#include "world/game/battle/states/QuickCombatState.h"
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

std::shared_ptr<GameState> GameStateFactory::CreateQuickCombatState(const QuickBattleSettings& settings) {
    return std::make_shared<QuickCombatState>(_context, settings);
}

std::shared_ptr<GameState> GameStateFactory::CreateCombatState(std::shared_ptr<CombatModel> model,
                                                               CombatCompletedAction onCompleted,
                                                               StateMaker nextState) {
    return std::make_shared<CombatState>(_context, std::move(model), std::move(onCompleted), std::move(nextState));
}

std::shared_ptr<GameState> GameStateFactory::CreateCombatRewardState(const Player::Reward& reward,
                                                                     StateMaker nextState) {
    return std::make_shared<CombatRewardState>(_context, reward, std::move(nextState));
}

std::shared_ptr<GameState> GameStateFactory::CreateModalDialogState(std::string window,
                                                                    std::vector<Services::GameScene> scenes) {
    return std::make_shared<ModalDialogState>(_context, std::move(window), std::move(scenes));
}

} // namespace Game
