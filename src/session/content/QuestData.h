#pragma once

#include "session/model/SaveGameData.h"

namespace Session {

struct QuestInformation {
    std::int32_t QuestId = 0;
    std::int32_t StarId = 0;
    std::int32_t Seed = 0;
    std::int32_t ActiveNode = 0;

    bool operator==(const QuestInformation&) const = default;
};

// Which quests run and how others ended, and what factions and characters think of the player. The same quest may run
// at several stars. Times are whatever the caller counts them in.
class QuestData {
public:
    explicit QuestData(Model::SaveGameData& model) : _quests(model.Quests) {}

    bool HasBeenStarted(int questId) const;
    bool HasBeenCompleted(int questId) const { return GetQuestStatistics(questId).CompletionCount > 0; }
    bool IsQuestActive(int questId) const { return _quests.Progress.ContainsKey(questId); }
    bool IsQuestActive(int questId, int starId) const;
    bool IsActiveOrCompleted(int questId) const { return IsQuestActive(questId) || HasBeenCompleted(questId); }
    std::int64_t LastStartTime(int questId) const { return GetQuestStatistics(questId).LastStartTime; }
    std::int64_t LastCompletionTime(int questId) const { return GetQuestStatistics(questId).LastCompletionTime; }
    std::int64_t QuestStartTime(int questId, int starId) const;
    Model::QuestStatistics GetQuestStatistics(int questId) const { return _quests.Statistics.ValueOr(questId); }
    int TotalQuestCount() const; // running or ended

    std::vector<QuestInformation> GetActiveQuests() const;
    std::vector<QuestInformation> GetQuestProgress(int questId) const;

    // Starts the quest at the star, or moves it on.
    void SetQuestProgress(int questId, int starId, int seed, int activeNode, std::int64_t currentTime);
    void SetQuestCompleted(int questId, int starId, bool success, std::int64_t completionTime);
    void CancelQuest(int questId, int starId);

    // From -100 to 100. A faction is known by the home star of its region.
    int GetFactionRelations(int starId) const { return _quests.FactionRelations.ValueOr(starId); }
    void SetFactionRelations(int starId, int value);
    int GetCharacterRelations(int characterId) const { return _quests.CharacterRelations.ValueOr(characterId); }
    void SetCharacterRelations(int characterId, int value);

    void Reset();

private:
    Model::QuestData& _quests;
};

} // namespace Session
