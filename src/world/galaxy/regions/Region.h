#pragma once

#include "common/Signal.h"
#include "database/records/Forward.h"

namespace Engine {
class Context;
}
namespace GameDatabase {
class Database;
}
namespace Session {
class SessionData;
}

namespace Galaxy {

class Region;

struct BaseCapturedSignal : Common::Signal<Region&> {}; // The region was captured, was lost, or has another faction.
struct RegionFleetDefeatedSignal : Common::Signal<Region&> {};

// The territory of a faction: a star base at a home star, and the stars up to three steps around it. A pirate base and
// the player's home hold their home star alone. All space between regions is one more region, the unoccupied one, which
// is neutral, counts as captured and never changes.
class Region {
public:
    static constexpr int UnoccupiedRegionId = 0;
    static constexpr int PlayerHomeRegionId = 1;

    // What all regions share.
    struct Surroundings {
        explicit Surroundings(Engine::Context& context);

        const GameDatabase::Database& Database;
        Session::SessionData& Session;
        BaseCapturedSignal& BaseCaptured;
        RegionFleetDefeatedSignal& FleetDefeated;
    };

    Region(int id, bool isPirateBase, const Surroundings& surroundings);
    Region(const Region&) = delete;
    Region& operator=(const Region&) = delete;

    int Id() const { return _id; }
    int OwnerId() const { return _id; }
    bool IsUnoccupied() const { return _id == UnoccupiedRegionId; }
    int Size() const { return _size; } // the radius, in steps between stars
    static int SizeOf(int id, bool isPirateBase);
    int HomeStar() const { return _homeStar; }
    int HomeStarLevel() const;

    // The first call draws the faction from the game's seed and stores it in the session.
    const GameDatabase::Faction& Faction() const;
    void SetFaction(const GameDatabase::Faction& faction);
    bool IsPirateBase() const;

    bool IsCaptured() const { return _isCaptured; }
    void SetCaptured(bool captured);
    bool IsVisited() const;

    // Both go from -100 to 100. A captured region is friendly, whatever its faction thinks of the player.
    int PlayerReputation() const;
    int Relations() const;
    // The base's market, workshop and shipyard open to the player one after another, from these reputations on.
    static constexpr int ReputationForServices[] = {5, 60, 90};
    int OpenServices() const; // how many of them

    int BaseDefensePower() const; // in percent
    void SetBaseDefensePower(int power);
    int BaseDefendersLevel() const;
    void OnFleetDefeated();

private:
    const GameDatabase::Faction& FindOwner() const;
    const GameDatabase::Faction& FindFaction() const;

    const Surroundings& _world;
    int _id;
    int _size;
    int _homeStar;
    bool _isCaptured;
    mutable const GameDatabase::Faction* _faction; // none until it is needed
};

} // namespace Galaxy
