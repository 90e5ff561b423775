#include "world/battle/fleets/Fleet.h"

#include "constructor/Distance.h"
#include "constructor/ship/ShipTools.h"
#include "constructor/Threat.h"

namespace Galaxy {

float Fleet::Power() const {
    return Constructor::Threat::GetShipsPower(Ships);
}

Fleet CommonFleet(const GameDatabase::Database& database, ShipBuilds builds, int distance, int seed, int aiLevel) {
    Common::Random random(seed);
    return {Constructor::CreateEnemies(builds, distance, random, database),
            aiLevel < 0 ? Constructor::Distance::AiLevel(distance) : aiLevel};
}

Fleet TestFleet(const GameDatabase::Database& database, ShipBuilds builds, int aiLevel) {
    return {CommonFleet(database, builds, 0, 0).Ships, aiLevel};
}

Fleet SurvivalFleet(const GameDatabase::Database& database, ShipBuilds builds, int level, int seed) {
    Fleet fleet{.AiLevel = Constructor::Distance::AiLevel(level)};
    for (std::size_t wave = 0; wave < builds.size(); ++wave)
        for (auto& ship : CommonFleet(database, builds.subspan(wave, 1), level + static_cast<int>(wave), seed).Ships)
            fleet.Ships.push_back(std::move(ship));
    return fleet;
}

Fleet ArenaFleet(std::span<const Player::SharedShip> ships, float powerMultiplier) {
    Fleet fleet{.AiLevel = Fleet::BestAiLevel};
    for (const auto& ship : ships)
        fleet.Ships.push_back(Constructor::CommonShip::CreateForArena(*ship, powerMultiplier));
    return fleet;
}

} // namespace Galaxy
