#pragma once

namespace Quests {

enum class QuestStatus { InProgress, ActionRequired, Completed, Failed, Error, Cancelled };

constexpr bool IsFinished(QuestStatus status) {
    return status >= QuestStatus::Completed;
}

} // namespace Quests
