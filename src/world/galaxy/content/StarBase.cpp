#include "world/galaxy/content/StarBase.h"

#include "session/SessionData.h"
#include "world/galaxy/content/StarContents.h"
#include "world/galaxy/stars/Star.h"

namespace Galaxy {

bool StarBase::IsExists() const {
    return Star().HasStarBase();
}

} // namespace Galaxy
