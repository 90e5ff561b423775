#include "world/quests/QuestWorld.h"

#include "common/math/Random.h"
#include "common/math/Wrap.h"
#include "database/Database.h"
#include "session/SessionData.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/Occupants.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/game/time/GameTime.h"
#include "world/quests/enemies/CombatPlan.h"
#include "world/quests/loot/LootItemFactory.h"
#include "world/quests/QuestInfo.h"
#include "world/quests/requirements/Requirement.h"

#include <algorithm>

using Common::Wrap;
using GameDatabase::QuestModel;
using GameDatabase::QuestType;

namespace Quests {

QuestWorld::QuestWorld(Engine::Context& context)
    : _database(context),
      _session(context),
      _time(context),
      _encounters(context),
      _regions(context),
      _loot(context) {}

bool QuestWorld::IsGameStarted() const {
    return _session.IsGameStarted();
}

int QuestWorld::GameSeed() const {
    return _session->Game.Seed();
}

std::int64_t QuestWorld::TotalPlayTime() const {
    return _time.TotalPlayTime();
}

// A damaged save may hold negative times, whose difference could overflow.
std::int64_t QuestWorld::PlayTimeSince(std::int64_t time) const {
    constexpr std::int64_t Longest = INT64_MAX / 2;
    return std::clamp<std::int64_t>(TotalPlayTime(), 0, Longest) - std::clamp<std::int64_t>(time, 0, Longest);
}

std::int64_t QuestWorld::QuestStartTime(const QuestModel& quest, int starId) const {
    const int id = quest.Id.Value;
    return Journal().IsQuestActive(id, starId) ? Journal().QuestStartTime(id, starId) : TotalPlayTime();
}

Session::QuestData& QuestWorld::Journal() const {
    return _session->Quests;
}

int QuestWorld::GetQuantity(const GameDatabase::QuestItem& item) const {
    return _session->Resources.Resources()[item.Id.Value];
}

int QuestWorld::CurrentStar() const {
    return _session->StarMap.PlayerPosition();
}

int QuestWorld::StarLevel(int starId) const {
    return Session::StarLayout::GetStarLevel(starId, GameSeed());
}

bool QuestWorld::IsSecured(int starId) const {
    return !Galaxy::Occupants(starId, _encounters).IsAggressive();
}

Galaxy::Region& QuestWorld::RegionOf(int starId) const {
    return _regions.GetStarRegion(starId);
}

int QuestWorld::NextBaseOutward(int starId, int level) const {
    const auto& region = _regions.GetRegionAhead(starId, level);
    return region.IsUnoccupied() ? NoStar : region.HomeStar();
}

int QuestWorld::RandomStarAtDistance(int centerStarId, int minDistance, int maxDistance, Common::Random& random) {
    const int distance = minDistance + (minDistance < maxDistance ? random.Next(maxDistance - minDistance + 1) : 0);
    return Common::RandomElement(Session::StarLayout::GetAdjacentStars(centerStarId, distance), random);
}

bool QuestWorld::CanBeStarted(const QuestModel& quest, int starId) const {
    const int id = quest.Id.Value;
    switch (quest.QuestType) {
    case QuestType::Common:
    case QuestType::Urgent: return !Journal().IsQuestActive(id, starId);
    case QuestType::Singleton: return !Journal().IsQuestActive(id);
    case QuestType::Storyline: return !Journal().IsActiveOrCompleted(id);
    case QuestType::Temporary: return true;
    }
    Common::Trace::LogError("Unknown quest type - " + quest.Name);
    return false;
}

int QuestWorld::GenerateSeed(const QuestModel& quest, int starId) const {
    if (quest.UseRandomSeed) return _random.Next();
    const int id = quest.Id.Value;
    const auto statistics = Journal().GetQuestStatistics(id);
    const auto active = std::ssize(Journal().GetQuestProgress(id));
    const std::int64_t attempt = Wrap(std::int64_t(active) + statistics.CompletionCount + statistics.FailureCount + 1);
    return Wrap(GameSeed() + Wrap(std::int64_t(starId) + id + 1) * attempt);
}

Loot QuestWorld::CreateLoot(const GameDatabase::LootModel* loot, const QuestInfo& quest) const {
    return loot ? _loot.CreateLoot(*loot, quest) : Loot();
}

QuestEnemyData QuestWorld::CreateEnemy(const GameDatabase::Fleet* fleet, const QuestInfo& quest) const {
    return fleet ? CreateCombatPlan(*fleet, quest, _database) : QuestEnemyData();
}

} // namespace Quests
