#include "world/encounters/Encounters.h"

#include "database/Database.h"
#include "database/records/Settings.h"
#include "session/SessionData.h"
#include "world/battle/fleets/Fleets.h"
#include "world/encounters/QuestEvent.h"
#include "world/galaxy/stars/StarData.h"
#include "world/game/RandomGenerator.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/items/ItemTypeFactory.h"
#include "world/player/loot/LootGenerator.h"
#include "world/player/MotherShip.h"

namespace Galaxy {

Encounters::Encounters(Engine::Context& context)
    : Database(context),
      Session(context),
      Random(context),
      Stars(context),
      Planets(context),
      MotherShip(context),
      Items(context),
      Loot(context),
      ContentChanged(context),
      QuestEvents(context),
      Builder(context),
      BattleRequested(context),
      _playerFleet(context) {}

const GameDatabase::GalaxySettings& Encounters::Settings() const {
    return Database.Settings<GameDatabase::GalaxySettings>();
}

Fleet Encounters::PlayerFleet() const {
    return Fleets::Player(_playerFleet, Database);
}

float Encounters::PlayerPower() const {
    return _playerFleet.Power();
}

Player::Products Encounters::ResearchPoint(const GameDatabase::Faction& faction) const {
    return {Player::Product::Create(Items.CreateResearchItem(&faction))};
}

void Encounters::StartBattle(const Game::CombatSetup& setup, std::function<void()> onVictory) const {
    StartBattle(Builder.Build(setup), std::move(onVictory));
}

void Encounters::StartBattle(std::shared_ptr<Game::CombatModel> model, std::function<void()> onVictory) const {
    BattleRequested.Fire(std::move(model), [onVictory = std::move(onVictory)](const Game::CombatModel& result) {
        if (result.IsVictory()) onVictory();
    });
}

} // namespace Galaxy
