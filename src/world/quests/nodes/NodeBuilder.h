#pragma once

#include "world/quests/nodes/Node.h"

namespace Quests {

struct QuestInfo;
class QuestWorld;

// Makes the nodes of one quest. It throws `DatabaseException` for a record that can't be built.
Nodes BuildNodes(const QuestInfo& quest, const QuestWorld& world);

} // namespace Quests
