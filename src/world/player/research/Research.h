#pragma once

#include "world/game/GameServiceBase.h"
#include "world/player/research/Technologies.h"

#include <unordered_map>
#include <unordered_set>

namespace Services {
class MessengerContext;
}
namespace Session {
class SessionData;
}

namespace Player {

// The technologies that the player knows, and the research points of each faction that are left to spend.
//
// The session does not subtract what research has cost. It holds the points obtained, and a load takes the prices of
// the researched technologies off them.
class Research : public Game::GameServiceBase {
public:
    explicit Research(Engine::Context& context);

    const Player::Technologies& Technologies() const { return _technologies; }

    bool IsTechResearched(const Technology& technology) const { return _researched.contains(&technology); }
    bool IsTechAvailable(const Technology& technology) const; // All that leads to it is researched.
    TechnologyList GetAvailableTechs() const;                 // those of them that are not researched yet
    TechnologyList GetAvailableTechs(const GameDatabase::Faction& faction) const {
        return GetAvailableTechs().OfFaction(faction);
    }

    bool ResearchTech(const Technology& technology);
    void ResearchTechForFree(const Technology& technology); // from a blueprint
    void ForgetTech(const Technology& technology);

    // These throw for a faction that the database doesn't have.
    int GetAvailablePoints(const GameDatabase::Faction& faction) const;
    void AddResearchPoints(const GameDatabase::Faction& faction, std::int64_t amount); // or takes them
    bool AnyResearchPointsObtained(const GameDatabase::Faction& faction) const;

private:
    using Answers = std::unordered_map<const Technology*, bool>;

    void OnSessionDataLoaded() override;
    bool IsAvailable(const Technology& technology, Answers& known) const;
    void Learn(const Technology& technology);
    void OnResearchChanged();
    void AddStoredPoints(const GameDatabase::Faction& faction, std::int64_t amount);

    const GameDatabase::Database& _database;
    Session::SessionData& _session;
    Services::MessengerContext& _messenger;
    const Player::Technologies& _technologies;
    std::unordered_set<const Technology*> _researched;
    std::unordered_map<int, int> _points; // by the id of a faction
    std::vector<int> _unknownIds;         // of the save's technologies that the database lacks
};

} // namespace Player
