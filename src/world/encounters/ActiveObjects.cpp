#include "world/encounters/ActiveObjects.h"

#include "world/encounters/fights/Boss.h"
#include "world/encounters/fights/Challenge.h"
#include "world/encounters/fights/Hive.h"
#include "world/encounters/fights/Ruins.h"
#include "world/encounters/LocalEvent.h"

namespace Galaxy {

bool IsActive(StarObjectType type, int starId, const Encounters& encounters) {
    switch (type) {
    case StarObjectType::Boss: return !Boss(starId, encounters).IsDefeated();
    case StarObjectType::Challenge: return !Challenge(starId, encounters).IsCompleted();
    case StarObjectType::Ruins: return !Ruins(starId, encounters).IsDefeated();
    case StarObjectType::Event: return LocalEvent(starId, encounters).IsActive();
    case StarObjectType::Hive: return !Hive(starId, encounters).IsDefeated();
    default: return true;
    }
}

} // namespace Galaxy
