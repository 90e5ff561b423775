#pragma once

#include "engine/Context.h"
#include "world/battle/BattleSignals.h"
#include "world/battle/model/CombatModelBuilder.h"
#include "world/galaxy/Planet.h"

#include <functional>

namespace GameDatabase {
struct GalaxySettings;
}
namespace Player {
class ItemTypeFactory;
class LootGenerator;
class MotherShip;
class PlayerFleet;
} // namespace Player
namespace Quests {
struct QuestEventSignal;
}

namespace Galaxy {

struct StarContentChangedSignal;

// What the encounters at all stars share: the services that they use, and the way in which they start a battle.
class Encounters : public Engine::Service {
public:
    explicit Encounters(Engine::Context& context);

    const GameDatabase::GalaxySettings& Settings() const;
    Fleet PlayerFleet() const;
    float PlayerPower() const;
    Player::Products ResearchPoint(const GameDatabase::Faction& faction) const;

    // The action runs after the battle, and only if the player has won.
    void StartBattle(const Game::CombatSetup& setup, std::function<void()> onVictory) const;
    void StartBattle(std::shared_ptr<Game::CombatModel> model, std::function<void()> onVictory) const;

    const GameDatabase::Database& Database;
    Session::SessionData& Session;
    const Game::RandomGenerator& Random;
    StarData& Stars;
    const Planet::Factory& Planets;
    Player::MotherShip& MotherShip;
    const Player::ItemTypeFactory& Items;
    const Player::LootGenerator& Loot;
    StarContentChangedSignal& ContentChanged;
    Quests::QuestEventSignal& QuestEvents;
    const Game::CombatModelBuilder& Builder;
    Game::StartBattleSignal& BattleRequested;

private:
    const Player::PlayerFleet& _playerFleet;
};

} // namespace Galaxy
