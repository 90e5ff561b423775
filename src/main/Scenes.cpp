#include "main/Program.h"

#include "editor/EditorScene.h"
#include "gui/windows/Stage.h"
#include "screens/arena/MultiplayerWindow.h"
#include "screens/battle/BattleWindows.h"
#include "screens/battle/setup/ControlSetupScreen.h"
#include "screens/dialogs/BuyConfirmationDialog.h"
#include "screens/dialogs/DebugConsole.h"
#include "screens/dialogs/DebugConsoleButton.h"
#include "screens/dialogs/DebugLogWindow.h"
#include "screens/dialogs/LootWindow.h"
#include "screens/dialogs/MessageDialog.h"
#include "screens/dialogs/StatusWindow.h"
#include "screens/encyclopedia/StarloreWindow.h"
#include "screens/exploration/ExplorationWindows.h"
#include "screens/exploration/PlanetPanel.h"
#include "screens/fleet/ManageShipsPanel.h"
#include "screens/items/ItemInfoWindow.h"
#include "screens/loader/LoadingScreen.h"
#include "screens/market/CargoHold.h"
#include "screens/market/IapStore.h"
#include "screens/market/MarketDialog.h"
#include "screens/market/MilitaryBase.h"
#include "screens/menu/AnnouncementWindow.h"
#include "screens/menu/DailyRewardDialog.h"
#include "screens/menu/MainMenu.h"
#include "screens/quests/QuestEventDialog.h"
#include "screens/quests/QuestLog.h"
#include "screens/research/ResearchPanel.h"
#include "screens/settings/SettingsWindow.h"
#include "screens/shipyard/ShipyardWindow.h"
#include "screens/skills/PlayerPanel.h"
#include "screens/skills/SkillTree.h"
#include "screens/starmap/FlightConfirmation.h"
#include "screens/starmap/GameMenu.h"
#include "screens/starmap/InformationPanel.h"
#include "screens/starmap/MapSurface.h"
#include "screens/stars/StarPanels.h"
#include "screens/workshop/CraftDialog.h"
#include "services/scenes/Messenger.h"
#include "services/scenes/Preloader.h"
#include "services/scenes/SceneManager.h"
#include "world/battle/PracticeFight.h"
#include "world/battle/scene/CombatBackground.h"
#include "world/battle/scene/CombatScene.h"
#include "world/battle/scene/FlightScene.h"
#include "world/battle/StarloreSceneManager.h"
#include "world/exploration/ExplorationScene.h"
#include "world/starmap/GalaxyMap.h"

using namespace Screens;
using Services::GameScene;

namespace Main {
namespace {

Gui::Stage& AddStage(Engine::Context& scene) {
    scene.Add<Services::Messenger>();
    scene.Add<Services::Preloader>();
    scene.Add<Gui::Stage>();
    return scene.Get<Gui::Stage>();
}

void AddLoader(Engine::Context& scene) {
    auto& stage = AddStage(scene);
    stage.Add<LoadingScreen>("LoadingScreen");
}

void AddCommonGui(Engine::Context& scene) {
    auto& stage = AddStage(scene);
    stage.Add<MessageDialog>("ConfirmationDialog");
    stage.Add<BuyConfirmationDialog>("BuyConfirmationDialog");
    stage.Add<MessageDialog>("MessageBoxWindow");
    stage.Add<MessageDialog>("ShowMessageWindow");
    stage.Add<LootWindow>("LootWindow");
    stage.Add<ItemInfoWindow>("ItemInfoWindow");
    stage.Add<DebugLogWindow>("DebugLogWindow");
    stage.Add<DebugConsoleButton>("DebugConsoleButton");
    stage.Add<DebugConsole>("DebugConsole");
    stage.Add<LoadingWindow>("LoadingWindow");
    stage.Add<SavingWindow>("SavingWindow");
    stage.Add<SignInWindow>("SignInWindow");
}

void AddMainMenu(Engine::Context& scene) {
    auto& stage = AddStage(scene);
    stage.Add<MainMenu>("MainMenu");
    stage.Add<Gui::Screen>("SelectDifficultyDialog");
    stage.Add<DailyRewardDialog>("DailyRewardWindow");
    stage.Add<AnnouncementWindow>("AnnouncementWindow");
}

void AddStarMap(Engine::Context& scene) {
    Galaxy::AddGalaxyMap(scene);
    auto& stage = AddStage(scene);
    stage.Add<MapSurface>("MapSurface");
    stage.Add<GameMenu>("GameMenu");
    stage.Add<PlayerPanel>("PlayerPanel");
    stage.Add<InformationPanel>("Information");
    stage.Add<ResearchPanel>("Research");
    stage.Add<CraftDialog>("CraftDialog");
    stage.Add<ShipyardWindow>("ShipyardWindow");
    stage.Add<PlanetPanel>("Planet");
    stage.Add<FlightConfirmation>("FlightConfirmationDialog");
    stage.Add<Gui::Screen>("NoFuelBalloon");
    AddStarPanels(stage);
    stage.Add<MultiplayerWindow>("Arena");
    stage.Add<MarketDialog>("MarketDialog");
    stage.Add<CargoHold>("CargoHold");
    stage.Add<SpecialStore>("SpecialStore");
    stage.Add<IapStore>("IapStore");
    stage.Add<MilitaryBase>("MilitaryBase");
    stage.Add<ManageShipsPanel>("ShipsPanel");
    stage.Add<QuestLog>("QuestLog");
    stage.Add<QuestEventDialog>("EventDialog");
    stage.Add<QuestEventDialog>("MiniEventDialog");
}

void AddSkillTree(Engine::Context& scene) {
    AddStage(scene).Add<SkillTree>("SkillTree");
}

void AddSettings(Engine::Context& scene) {
    auto& stage = AddStage(scene);
    stage.Add<SettingsWindow>("Settings");
    stage.Add<Gui::Screen>("FileChoiceWindow");
}

void AddCombat(Engine::Context& scene) {
    Game::AddCombatScene(scene);
    AddBattleWindows(AddStage(scene));
}

void AddConfigureControls(Engine::Context& scene) {
    Game::AddFlightScene(scene);
    scene.Add<Game::CombatBackground>();
    scene.Add<Game::PracticeFight>();
    AddStage(scene).Add<ControlSetupScreen>("ControlSetup");
}

void AddExploration(Engine::Context& scene) {
    Galaxy::AddExplorationScene(scene);
    AddExplorationWindows(AddStage(scene));
}

void AddStarlore(Engine::Context& scene) {
    Game::AddFlightScene(scene, {.Camera = {.ZoomOverride = 1}, .HasPlayerInput = false});
    scene.Add<Game::CombatBackground>();
    scene.Add<Game::StarloreSceneManager>();
    AddStage(scene).Add<StarloreWindow>("Encyclopedia");
}

void AddShipEditor(Engine::Context& scene) {
    AddStage(scene);
    ShipEditor::AddEditor(scene);
}

} // namespace

void AddScenes(Engine::Context& context) {
    context.Add<LastSettingsPage>();

    auto& scenes = context.Get<Services::SceneManager>();
    scenes.SetRecipe(GameScene::Loader, AddLoader);
    scenes.SetRecipe(GameScene::CommonGui, AddCommonGui);
    scenes.SetRecipe(GameScene::MainMenu, AddMainMenu);
    scenes.SetRecipe(GameScene::StarMap, AddStarMap);
    scenes.SetRecipe(GameScene::SkillTree, AddSkillTree);
    scenes.SetRecipe(GameScene::Settings, AddSettings);
    scenes.SetRecipe(GameScene::Combat, AddCombat);
    scenes.SetRecipe(GameScene::ConfigureControls, AddConfigureControls);
    scenes.SetRecipe(GameScene::Exploration, AddExploration);
    scenes.SetRecipe(GameScene::Starlore, AddStarlore);
    scenes.SetRecipe(GameScene::ShipEditor, AddShipEditor);
}

} // namespace Main
