#pragma once

#include "common/values/ResourceIds.h"

namespace GameDatabase {
struct QuestModel;
}

namespace Quests {

// The picture of what an answer leads to: a fight, a payment, a shop, the way back. Most only go on with the story.
Common::SpriteId AnswerIcon(const GameDatabase::QuestModel& quest, int targetNode);

bool LeadsToBattle(const GameDatabase::QuestModel& quest, int targetNode);
bool LeadsToStarbaseBattle(const GameDatabase::QuestModel& quest, int targetNode);

} // namespace Quests
