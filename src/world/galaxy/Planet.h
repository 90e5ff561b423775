#pragma once

#include "common/math/Color.h"
#include "common/values/Price.h"
#include "database/records/Forward.h"
#include "engine/Context.h"
#include "world/galaxy/PlanetType.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Game {
class RandomGenerator;
}
namespace GameDatabase {
class Database;
}
namespace Session {
class SessionData;
}

namespace Galaxy {

class Star;
class StarData;

// A body of a star system that the player can explore. It grows from the game's seed, its star and its index whenever
// it is needed; the session stores only how far it has been explored.
class Planet {
public:
    class Factory;

    static constexpr int RequiredFuel = 10;      // for one exploration
    static constexpr int InfectedPlanetId = 666; // the index of a hive's planet

    Planet(Star star, int index, Session::SessionData& session, const Game::RandomGenerator& random,
           const GameDatabase::Database& database);

    int Index;
    int StarId;
    PlanetType Type;
    float Size; // 0 to 1
    Common::Color Color;
    int Level;
    int Seed;
    const GameDatabase::Faction* Faction; // never null
    int TotalObjectives;

    std::string Name() const;

    bool WasExplored() const { return Progress() != 0; }
    // Whether a landing was paid and not ended, because the game was closed. The next one carries it on for free.
    bool IsLandingOpen() const;
    int LandingFuel() const { return IsLandingOpen() ? 0 : RequiredFuel; }
    Common::Price LandingPrice() const; // The first landing costs only fuel.
    int ObjectivesExplored() const;
    bool IsFullyExplored() const { return ObjectivesExplored() == TotalObjectives; }
    bool IsObjectiveCompleted(int id) const;
    void CompleteObjective(int id) const;
    void OnExplorationStarted() const;
    void OnExplorationEnded() const;

private:
    // A bit for each completed objective. The highest says that the player was here, the next that a landing is open.
    std::uint32_t Progress() const;

    Session::SessionData* _session;
};

class Planet::Factory : public Engine::Service {
public:
    explicit Factory(Engine::Context& context);

    Planet Create(int starId, int index) const;
    std::vector<Planet> CreatePlanets(int starId) const; // one to four; a hive's planet is not among them

private:
    StarData& _stars;
    Session::SessionData& _session;
    const Game::RandomGenerator& _random;
    const GameDatabase::Database& _database;
};

} // namespace Galaxy
