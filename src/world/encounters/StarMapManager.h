#pragma once

#include "database/records/Forward.h"
#include "world/game/GameServiceBase.h"

#include <unordered_set>

namespace Galaxy {
class RegionMap;
class Encounters;
class StarData;
} // namespace Galaxy
namespace Quests {
struct QuestEventSignal;
}
namespace Services {
class MessengerContext;
}
namespace Session {
class SessionData;
}

namespace Player {

class PlayerSkills;

// Turns the mother ship's travels into knowledge and news: the factions that the player has met, the stars that the
// scanner shows, and the arrivals that quests wait for.
class StarMapManager : public Game::GameServiceBase {
public:
    explicit StarMapManager(Engine::Context& context);

    bool IsFactionDiscovered(const GameDatabase::Faction& faction) const;

private:
    static constexpr int NoStar = -1;

    void OnSessionDataLoaded() override { _lastReportedStar = NoStar; }
    void OnSessionCreated() override;
    void OnPlayerPositionChanged(int starId);
    void OnNewStarSecured(int starId);
    void ReportPlayerArrived(int starId);
    void ExploreAdjacentStars(int starId);

    const Session::SessionData& _session;
    Services::MessengerContext& _messenger;
    Galaxy::RegionMap& _regions;
    Galaxy::StarData& _stars;
    const Galaxy::Encounters& _encounters;
    const PlayerSkills& _skills;
    Quests::QuestEventSignal& _questEvents;
    std::unordered_set<const GameDatabase::Faction*> _discoveredFactions;
    int _lastReportedStar = NoStar;
};

} // namespace Player
