#pragma once

#include "engine/Context.h"
#include "world/galaxy/Planet.h"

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

// What the contents of all stars share: the services that they use, and the way in which they start a battle.
class StarContents : public Engine::Service {
public:
    explicit StarContents(Engine::Context& context);

    const GameDatabase::Database& Database;
    Session::SessionData& Session;
    const Game::RandomGenerator& Random;
    StarData& Stars;
    const Planet::Factory& Planets;
    Player::MotherShip& MotherShip;
    const Player::PlayerFleet& PlayerFleet;
    const Player::ItemTypeFactory& Items;
    const Player::LootGenerator& Loot;
    StarContentChangedSignal& ContentChanged;
    Quests::QuestEventSignal& QuestEvents;
};

} // namespace Galaxy
