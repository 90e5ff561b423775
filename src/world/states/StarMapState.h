#pragma once

#include "world/battle/BattleSignals.h"
#include "world/player/markets/Inventory.h"
#include "world/quests/QuestActionProcessor.h"
#include "world/states/StateMachine.h"

#include <string>

namespace Galaxy {
class Encounters;
class StarMap;
} // namespace Galaxy
namespace Gui {
class GuiManager;
}
namespace Player {
class InventoryFactory;
class MotherShip;
class PlayerResources;
} // namespace Player
namespace Quests {
class QuestCombatModelFactory;
struct QuestEventSignal;
class QuestManager;
} // namespace Quests
namespace Services {
class MusicPlayer;
}
namespace Session {
class SessionData;
}

namespace Game {

class GameStateFactory;

// The campaign's own screen, from which every other one is reached. It turns what screens, stars and quests ask for
// into other states. Each time it becomes active, waiting quests act, and then the star's occupants may attack.
class StarMapState : public GameState, private Quests::QuestActionProcessor {
public:
    explicit StarMapState(Engine::Context& context);

    StateType Type() const override { return StateType::StarMap; }
    std::vector<Services::GameScene> RequiredScenes() const override { return {Services::GameScene::StarMap}; }
    void Update(float elapsedTime) override;

    std::string DesiredWindowOnActivate; // It is opened once, the next time that the state becomes active.

protected:
    void OnActivate() override;

private:
    void ListenForScreens(Engine::Context& context);
    void UpdateQuests();
    void CheckStarGuardian();
    void OnArrived();
    void StartBattle(std::shared_ptr<CombatModel> model, CombatCompletedAction onCompleted);
    void OnStartTravel(int destination);
    void OnEscapePressed();
    void OnOpenShipEditor(const Player::SharedShip& ship);
    void OpenShop(const Player::SharedInventory& market, const Player::SharedInventory& player);

    // What quests ask for: StarMapQuestActions.cpp
    void ShowUiDialog(const Quests::UserInteraction& interaction) override;
    void StartCombat(const Quests::QuestEnemyData& enemy, const Quests::Loot& specialLoot) override;
    void AttackStarbase(int starId) override;
    void AttackOccupants(int starId) override;
    void SuppressOccupants(int starId, bool destroy) override;
    void StartTrading(const Quests::Loot& merchantItems) override;
    void Retreat() override;
    void SetCharacterRelations(int characterId, int value, bool additive) override;
    void SetFactionRelations(int starId, int value, bool additive) override;
    void SetFactionStarbasePower(int starId, int value, bool additive) override;
    void StartQuest(const GameDatabase::QuestModel* quest, int seed) override;
    void OpenShipyard(const GameDatabase::Faction& faction, int level) override;
    void OpenWorkshop(const GameDatabase::Faction& faction, int level) override;
    void CaptureStarBase(int starId, bool capture) override;
    void ChangeFaction(int starId, const GameDatabase::Faction& faction) override;
    void StartQuestBattle(std::shared_ptr<CombatModel> model);

    GameStateFactory& _states;
    Gui::GuiManager& _windows;
    Services::MusicPlayer& _music;
    Player::MotherShip& _motherShip;
    const Player::PlayerResources& _resources;
    const Player::InventoryFactory& _inventories;
    Session::SessionData& _session;
    const Galaxy::StarMap& _starMap;
    const Galaxy::Encounters& _encounters;
    Quests::QuestManager& _quests;
    Quests::QuestEventSignal& _questEvents;
    const Quests::QuestCombatModelFactory& _questBattles;
    bool _isQuestPostponed = false;
    bool _isGuardianCheckDue = false;
    Common::Subscriptions _subscriptions;
};

} // namespace Game
