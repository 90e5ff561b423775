#include "session/content/QuestData.h"

#include "common/math/Wrap.h"

#include <algorithm>

namespace Session {

bool QuestData::HasBeenStarted(int questId) const {
    return _quests.Statistics.ContainsKey(questId) || IsQuestActive(questId);
}

bool QuestData::IsQuestActive(int questId, int starId) const {
    return _quests.Progress.ValueOr(questId).ContainsKey(starId);
}

std::int64_t QuestData::QuestStartTime(int questId, int starId) const {
    return _quests.Progress.ValueOr(questId).ValueOr(starId).StartTime;
}

int QuestData::TotalQuestCount() const {
    std::int64_t count = 0;
    for (const auto& [quest, statistics] : _quests.Statistics)
        count += std::int64_t(statistics.CompletionCount) + statistics.FailureCount;
    for (const auto& [quest, stars] : _quests.Progress) count += stars.Count();
    return Common::Wrap(count);
}

std::vector<QuestInformation> QuestData::GetActiveQuests() const {
    std::vector<QuestInformation> quests;
    for (const auto& [quest, stars] : _quests.Progress) {
        const auto ofQuest = GetQuestProgress(quest);
        quests.insert(quests.end(), ofQuest.begin(), ofQuest.end());
    }
    return quests;
}

std::vector<QuestInformation> QuestData::GetQuestProgress(int questId) const {
    std::vector<QuestInformation> quests;
    const auto stars = _quests.Progress.ValueOr(questId);
    for (const auto& [star, progress] : stars) quests.push_back({questId, star, progress.Seed, progress.ActiveNode});
    return quests;
}

void QuestData::SetQuestProgress(int questId, int starId, int seed, int activeNode, std::int64_t currentTime) {
    if (!IsQuestActive(questId)) _quests.Progress.Add(questId, Model::StarQuestMap(_quests.Owner));
    auto stars = _quests.Progress[questId];
    Model::QuestProgress progress;
    if (stars.TryGetValue(starId, progress)) {
        if (progress.Seed == seed && progress.ActiveNode == activeNode) return;
    } else {
        progress.StartTime = currentTime;
        auto statistics = GetQuestStatistics(questId);
        statistics.LastStartTime = currentTime;
        _quests.Statistics.SetValue(questId, statistics);
    }
    stars.SetValue(starId, {seed, activeNode, progress.StartTime});
}

void QuestData::SetQuestCompleted(int questId, int starId, bool success, std::int64_t completionTime) {
    auto statistics = GetQuestStatistics(questId);
    auto& count = success ? statistics.CompletionCount : statistics.FailureCount;
    count = Common::Wrap(std::int64_t(count) + 1);
    statistics.LastCompletionTime = std::max(statistics.LastCompletionTime, completionTime);
    _quests.Statistics.SetValue(questId, statistics);
    CancelQuest(questId, starId);
}

void QuestData::CancelQuest(int questId, int starId) {
    if (!IsQuestActive(questId)) return;
    auto stars = _quests.Progress[questId];
    stars.Remove(starId);
    if (stars.Count() == 0) _quests.Progress.Remove(questId);
}

void QuestData::SetFactionRelations(int starId, int value) {
    _quests.FactionRelations.SetValue(starId, std::clamp(value, -100, 100));
}

void QuestData::SetCharacterRelations(int characterId, int value) {
    _quests.CharacterRelations.SetValue(characterId, std::clamp(value, -100, 100));
}

void QuestData::Reset() {
    _quests.Progress.Clear();
    _quests.Statistics.Clear();
    _quests.FactionRelations.Clear();
    _quests.CharacterRelations.Clear();
}

} // namespace Session
