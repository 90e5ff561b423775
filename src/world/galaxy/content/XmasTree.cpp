#include "world/galaxy/content/XmasTree.h"

#include "session/SessionData.h"
#include "world/galaxy/content/StarContents.h"
#include "world/galaxy/stars/Star.h"

namespace Galaxy {

bool XmasTree::IsDefeated() const {
    return _world->Session->Bosses.DefeatCount(_starId) > 0;
}

} // namespace Galaxy
