#pragma once

#include "world/quests/requirements/Requirement.h"

namespace GameDatabase {
struct Requirement;
}

namespace Quests {

struct QuestInfo;
class QuestWorld;

// Brings a record to life for one quest. What a quest needs in order to start is built with a `QuestInfo` that has
// only a seed.
Requirement BuildRequirement(const GameDatabase::Requirement& record, const QuestInfo& quest, const QuestWorld& world);

} // namespace Quests
