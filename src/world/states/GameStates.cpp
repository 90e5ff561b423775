#include "world/states/GameStates.h"

#include "world/states/AnnouncementState.h"
#include "world/states/battle/CombatRewardState.h"
#include "world/states/battle/CombatState.h"
#include "world/states/battle/QuickCombatState.h"
#include "world/states/DailyRewardState.h"
#include "world/states/editor/EditorInitializationState.h"
#include "world/states/editor/ShipEditorState.h"
#include "world/states/ExplorationState.h"
#include "world/states/FlightState.h"
#include "world/states/ModalDialogState.h"
#include "world/states/QuestState.h"
#include "world/states/SceneState.h"
#include "world/states/StarMapState.h"
#include "world/states/startup/InitializationState.h"
#include "world/states/startup/MainMenuState.h"
#include "world/states/startup/StartingNewGameState.h"

using Services::GameScene;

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
                                                                     const BattleSummary& summary,
                                                                     StateMaker nextState) {
    return std::make_shared<CombatRewardState>(_context, reward, summary, std::move(nextState));
}

std::shared_ptr<GameState> GameStateFactory::CreateModalDialogState(std::string window,
                                                                    std::vector<Services::GameScene> scenes) {
    return std::make_shared<ModalDialogState>(_context, std::move(window), std::move(scenes));
}

std::shared_ptr<GameState> GameStateFactory::CreateAnnouncementState() {
    return std::make_shared<AnnouncementState>(_context);
}

std::shared_ptr<GameState> GameStateFactory::CreateDailyRewardState() {
    return std::make_shared<DailyRewardState>(_context);
}

std::shared_ptr<GameState> GameStateFactory::CreateTestingState() {
    return std::make_shared<SceneState>(_context, StateType::Testing, GameScene::ConfigureControls,
                                        [this] { return CreateMainMenuState(); });
}

std::shared_ptr<GameState> GameStateFactory::CreateStarloreState() {
    return std::make_shared<SceneState>(_context, StateType::Starlore, GameScene::Starlore);
}

std::shared_ptr<GameState> GameStateFactory::CreateStartingNewGameState() {
    return std::make_shared<StartingNewGameState>(_context, CreateStarMapState());
}

std::shared_ptr<GameState> GameStateFactory::CreateStarMapState() {
    return std::make_shared<StarMapState>(_context);
}

std::shared_ptr<GameState> GameStateFactory::CreateTravelState(int destination) {
    return std::make_shared<FlightState>(_context, destination);
}

std::shared_ptr<GameState> GameStateFactory::CreateRetreatState() {
    return std::make_shared<FlightState>(_context, std::nullopt);
}

std::shared_ptr<GameState> GameStateFactory::CreateExplorationState(const Galaxy::Planet& planet) {
    return std::make_shared<ExplorationState>(_context, planet);
}

std::shared_ptr<GameState> GameStateFactory::CreateSkillTreeState() {
    return std::make_shared<SceneState>(_context, StateType::SkillTree, GameScene::SkillTree,
                                        [this] { return CreateStarMapState(); });
}

std::shared_ptr<GameState> GameStateFactory::CreateDialogState(std::string window, Gui::WindowArgs args,
                                                               std::function<void(Gui::WindowExitCode)> onClosed) {
    return std::make_shared<WindowState>(_context,
                                         WindowState::Setup{.Scenes = {GameScene::StarMap},
                                                            .Window = std::move(window),
                                                            .Prepare = [args = std::move(args)] { return args; },
                                                            .OnClosed = std::move(onClosed)});
}

std::shared_ptr<GameState> GameStateFactory::CreateQuestState(const Quests::UserInteraction& interaction) {
    return std::make_shared<QuestState>(_context, interaction);
}

} // namespace Game
