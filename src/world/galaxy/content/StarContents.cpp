#include "world/galaxy/content/StarContents.h"

#include "database/Database.h"
#include "database/records/Settings.h"
#include "session/SessionData.h"
#include "world/galaxy/fleets/Fleets.h"
#include "world/galaxy/stars/StarData.h"
#include "world/game/RandomGenerator.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/items/ItemTypeFactory.h"
#include "world/player/loot/LootGenerator.h"
#include "world/player/MotherShip.h"
#include "world/quests/QuestManager.h"

namespace Galaxy {

StarContents::StarContents(Engine::Context& context)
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
      QuestManager(context),
      Builder(context),
      BattleRequested(context),
      _playerFleet(context) {}

const GameDatabase::GalaxySettings& StarContents::Settings() const {
    return Database.Settings<GameDatabase::GalaxySettings>();
}

Fleet StarContents::PlayerFleet() const {
    return Fleets::Player(_playerFleet, Database);
}

float StarContents::PlayerPower() const {
    return _playerFleet.Power();
}

Player::Products StarContents::ResearchPoint(const GameDatabase::Faction& faction) const {
    return {Player::Product::Create(Items.CreateResearchItem(&faction))};
}

void StarContents::StartBattle(const Game::CombatSetup& setup, std::function<void()> onVictory) const {
    StartBattle(Builder.Build(setup), std::move(onVictory));
}

void StarContents::StartBattle(std::shared_ptr<Game::CombatModel> model, std::function<void()> onVictory) const {
    BattleRequested.Fire(std::move(model), [onVictory = std::move(onVictory)](const Game::CombatModel& result) {
        if (result.IsVictory()) onVictory();
    });
}

} // namespace Galaxy
