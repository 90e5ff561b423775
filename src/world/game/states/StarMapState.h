#pragma once

#include "world/game/battle/BattleSignals.h"
#include "world/game/StateMachine.h"
#include "world/player/markets/Inventory.h"

#include <string>

namespace Gui {
class GuiManager;
}
namespace Player {
class MotherShip;
class PlayerResources;
} // namespace Player
namespace Services {
class MusicPlayer;
}

namespace Game {

class GameStateFactory;

// The campaign's own screen, from which every other one is reached. It turns what screens, stars and quests ask for
// into other states. Each time it becomes active, waiting quests act, and then the star's occupants may attack.
class StarMapState : public GameState {
public:
    explicit StarMapState(Engine::Context& context);

    StateType Type() const override { return StateType::StarMap; }
    std::vector<Services::GameScene> RequiredScenes() const override { return {Services::GameScene::StarMap}; }

    std::string DesiredWindowOnActivate; // It is opened once, the next time that the state becomes active.

protected:
    void OnActivate() override;

private:
    void ListenForScreens(Engine::Context& context);
    void CheckStarGuardian();
    void StartBattle(std::shared_ptr<CombatModel> model, CombatCompletedAction onCompleted);
    void OnStartTravel(int destination);
    void OnEscapePressed();
    void OnOpenShipEditor(const Player::SharedShip& ship);
    void OpenShop(const Player::SharedInventory& market, const Player::SharedInventory& player);
    void OpenFactionService(std::string window, const GameDatabase::Faction& faction, int level);

    GameStateFactory& _states;
    Gui::GuiManager& _windows;
    Services::MusicPlayer& _music;
    Player::MotherShip& _motherShip;
    const Player::PlayerResources& _resources;
    Common::Subscriptions _subscriptions;
};

} // namespace Game
