#include "world/galaxy/content/Boss.h"

#include "session/SessionData.h"
#include "world/game/RandomGenerator.h"
#include "world/galaxy/content/StarContents.h"
#include "world/galaxy/stars/Star.h"

namespace Galaxy {
namespace {

constexpr int FewestHoursAway = 24;
constexpr int MostHoursAway = 72;
constexpr int LevelsPerDefeat = 5;

} // namespace

int Boss::DefeatCount() const {
    return _world->Session->Bosses.DefeatCount(_starId);
}

std::int64_t Boss::DefeatTime() const {
    return _world->Session->Bosses.CompletedTime(_starId);
}

std::int64_t Boss::RespawnTime() const {
    const int index = Common::Wrap(std::int64_t(_starId) + DefeatCount());
    return _world->Random.RandomInt(index, FewestHoursAway, MostHoursAway) * Game::TicksPerHour;
}

bool Boss::IsDefeated() const {
    return Session::Difference(Engine::Time::UtcTicks(), DefeatTime()) < RespawnTime();
}

int Boss::Level() const {
    return Common::Wrap(Star().Level() + std::int64_t(LevelsPerDefeat) * DefeatCount());
}

} // namespace Galaxy
