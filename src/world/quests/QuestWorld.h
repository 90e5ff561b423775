#pragma once

#include "common/math/PcgRandom.h"
#include "database/records/Forward.h"
#include "engine/Context.h"
#include "world/quests/enemies/QuestEnemyData.h"
#include "world/quests/loot/Loot.h"

#include <cstdint>

namespace Common {
class Random;
}
namespace Galaxy {
class Region;
class RegionMap;
class Encounters;
} // namespace Galaxy
namespace Game {
class GameTime;
}
namespace GameDatabase {
class Database;
}
namespace Session {
class QuestData;
class SessionData;
} // namespace Session

namespace Quests {

class LootItemFactory;
struct QuestInfo;

// The game as quests see it. Every answer comes from the present session.
class QuestWorld : public Engine::Service {
public:
    explicit QuestWorld(Engine::Context& context);

    bool IsGameStarted() const;
    int GameSeed() const;
    std::int64_t TotalPlayTime() const; // in ticks
    std::int64_t PlayTimeSince(std::int64_t time) const;
    // When the quest set out at that star, in play time. One that the journal doesn't hold is only setting out.
    std::int64_t QuestStartTime(const GameDatabase::QuestModel& quest, int starId) const;

    Session::QuestData& Journal() const; // which quests run, how others ended, and what characters think
    int GetQuantity(const GameDatabase::QuestItem& item) const;

    int CurrentStar() const;
    int StarLevel(int starId) const;
    // Asking may pacify weak occupants, and that fires quest events before this returns.
    bool IsSecured(int starId) const;
    Galaxy::Region& RegionOf(int starId) const;
    Galaxy::RegionMap& Regions() const { return _regions; }
    int NextBaseOutward(int starId, int level) const; // a star base of at least that level, or `NoStar`
    static int RandomStarAtDistance(int centerStarId, int minDistance, int maxDistance, Common::Random& random);

    // Whether the quest's type allows another one of it.
    bool CanBeStarted(const GameDatabase::QuestModel& quest, int starId) const;
    // It changes each time the quest ends or starts, and comes out the same when the game is replayed.
    int GenerateSeed(const GameDatabase::QuestModel& quest, int starId) const;

    // Without a record there is no loot, or no enemy.
    Loot CreateLoot(const GameDatabase::LootModel* loot, const QuestInfo& quest) const;
    QuestEnemyData CreateEnemy(const GameDatabase::Fleet* fleet, const QuestInfo& quest) const;

private:
    const GameDatabase::Database& _database;
    Session::SessionData& _session;
    const Game::GameTime& _time;
    const Galaxy::Encounters& _encounters;
    Galaxy::RegionMap& _regions;
    const LootItemFactory& _loot;
    mutable Common::PcgRandom _random;
};

} // namespace Quests
