#include "world/galaxy/stars/Star.h"

namespace Galaxy {

bool Star::IsActive(StarObjectType type) const {
    switch (type) {
    case StarObjectType::Boss: return !Boss().IsDefeated();
    case StarObjectType::Challenge: return !Challenge().IsCompleted();
    case StarObjectType::Ruins: return !Ruins().IsDefeated();
    case StarObjectType::Event: return LocalEvent().IsActive();
    case StarObjectType::Hive: return !Pandemic().IsDefeated();
    default: return true;
    }
}

} // namespace Galaxy
