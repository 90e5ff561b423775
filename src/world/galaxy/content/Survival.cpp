#include "world/galaxy/content/Survival.h"

#include "session/SessionData.h"
#include "world/galaxy/content/StarContents.h"
#include "world/galaxy/stars/Star.h"

namespace Galaxy {

std::int64_t Survival::LastAttackTime() const {
    return _world->Session->CommonObjects.GetUseTime(_starId);
}

std::int64_t Survival::TimeLeft() const {
    return Session::Difference(CooldownTime, Session::Difference(Engine::Time::UtcTicks(), LastAttackTime()));
}

} // namespace Galaxy
