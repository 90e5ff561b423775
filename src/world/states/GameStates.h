#pragma once

#include "engine/Context.h"
#include "gui/windows/Window.h"
#include "world/battle/BattleSignals.h"
#include "world/states/StateMachine.h"

#include <filesystem>
#include <functional>
#include <memory>
#include <string>

namespace Constructor {
class CommonShip;
}
namespace Galaxy {
class Planet;
}
namespace Player {
struct Reward;
}
namespace Quests {
struct UserInteraction;
}

namespace Game {

struct BattleSummary;
struct QuickBattleSettings;

struct ReloadUiSignal : Common::Signal<> {}; // the language or the database has changed
struct OpenGameSettingsSignal : Common::Signal<> {};
struct OpenShipEditorSignal : Common::Signal<std::shared_ptr<Constructor::CommonShip>> {};

enum class EditorMode {
    Game,     // a ship of the fleet, with the player's inventory
    Database, // a mod's build, with everything that the database has
};

using StateMaker = std::function<std::shared_ptr<GameState>()>;

// Makes the states that others ask for. Each call makes a new one.
class GameStateFactory : public Engine::Service {
public:
    explicit GameStateFactory(Engine::Context& context) : _context(context) {}

    std::shared_ptr<GameState> CreateInitializationState();
    std::shared_ptr<GameState> CreateMainMenuState();
    std::shared_ptr<GameState> CreateEditorInitializationState(std::filesystem::path folder);
    std::shared_ptr<GameState> CreateShipEditorState(std::shared_ptr<Constructor::CommonShip> ship, EditorMode mode,
                                                     std::shared_ptr<GameState> nextState);
    std::shared_ptr<GameState> CreateQuickCombatState(const QuickBattleSettings& settings);
    std::shared_ptr<GameState> CreateCombatState(std::shared_ptr<CombatModel> model, CombatCompletedAction onCompleted,
                                                 StateMaker nextState);
    std::shared_ptr<GameState> CreateCombatRewardState(const Player::Reward& reward, const BattleSummary& summary,
                                                       StateMaker nextState);
    std::shared_ptr<GameState> CreateModalDialogState(std::string window, std::vector<Services::GameScene> scenes);
    std::shared_ptr<GameState> CreateGameSettingsState() {
        return CreateModalDialogState("Settings", {Services::GameScene::Settings});
    }

    // Over or in place of the main menu
    std::shared_ptr<GameState> CreateAnnouncementState();
    std::shared_ptr<GameState> CreateDailyRewardState();
    std::shared_ptr<GameState> CreateTestingState(); // the set-up of the touch controls
    std::shared_ptr<GameState> CreateStarloreState();
    std::shared_ptr<GameState> CreateStartingNewGameState();

    // The campaign
    std::shared_ptr<GameState> CreateStarMapState();
    std::shared_ptr<GameState> CreateTravelState(int destination);
    std::shared_ptr<GameState> CreateRetreatState();
    std::shared_ptr<GameState> CreateExplorationState(const Galaxy::Planet& planet);
    std::shared_ptr<GameState> CreateSkillTreeState();
    std::shared_ptr<GameState> CreateQuestState(const Quests::UserInteraction& interaction);
    std::shared_ptr<GameState> CreateDialogState(std::string window, Gui::WindowArgs args,
                                                 std::function<void(Gui::WindowExitCode)> onClosed = {});

private:
    Engine::Context& _context;
};

} // namespace Game
