#include "common/math/Wrap.h"
#include "common/Trace.h"
#include "database/LegacyNames.h"
#include "session/GameTime.h"
#include "session/legacy/keyed/Sections.h"

#include <cmath>
#include <cstdint>
#include <string>

namespace Session::Legacy {
namespace {

constexpr int AssumedDaysPlayed = 30;   // by a game that did not count its play time
constexpr int ExperiencePerLevel = 100; // times the square of the level

void ReadNamesInto(Block& block, ObservableSet<std::int32_t>& ids, const GameDatabase::LegacyNames& names) {
    block.ForEach([&] { ids.Add(names.GetId(block.ReadString())); });
}

// Version 1 of the research section kept experience with each faction. Every level of it is worth a point.
std::int32_t ToResearchPoints(std::int32_t experience) {
    return experience < 0 ? 0 : static_cast<std::int32_t>(std::sqrt(experience / ExperiencePerLevel));
}

// Version 1 of the upgrades section kept a level for each skill. Together they are the player's level.
std::int64_t ReadExperienceFromLevels(Block& block) {
    std::int32_t level = 0;
    block.ForEach([&] {
        block.Skip<std::int32_t>(); // the skill
        level = Common::Wrap(std::int64_t(level) + block.ReadInt());
    });
    const auto square = static_cast<std::uint64_t>(std::int64_t(level) * level); // unsigned, so that it may wrap
    return static_cast<std::int64_t>(square * ExperiencePerLevel);
}

// Version 1 of the quests section has no times.
std::int64_t ReadQuestTime(Block& block) {
    return block.Version() == 1 ? 0 : block.ReadLong();
}

Model::QuestStatistics ReadQuestStatistics(Block& block) {
    Model::QuestStatistics statistics;
    statistics.CompletionCount = block.ReadInt();
    statistics.FailureCount = block.ReadInt();
    statistics.LastStartTime = ReadQuestTime(block);
    statistics.LastCompletionTime = ReadQuestTime(block);
    return statistics;
}

Model::QuestProgress ReadQuestProgress(Block& block) {
    Model::QuestProgress progress;
    progress.Seed = block.ReadInt();
    progress.ActiveNode = block.ReadInt();
    progress.StartTime = ReadQuestTime(block);
    return progress;
}

} // namespace

void ReadGame(Block& block, ImportedGame& game) {
    auto& data = game.Data.Game;
    data.Seed = game.Seed = block.ReadInt();
    data.StartTime = block.ReadLong();
    Common::Trace::Log("Start time: " + std::to_string(data.StartTime));
    if (block.Version() == 4) {
        data.SupplyShipStartTime = block.ReadLong();
        data.TotalPlayTime = block.ReadLong();
        data.Counter = block.ReadInt();
        return;
    }

    data.TotalPlayTime = AssumedDaysPlayed * TicksPerUnit(TimeUnits::Days);
    if (block.Version() == 1) block.Skip<std::int32_t, std::int64_t>();
    block.Skip<std::uint8_t>(); // a flag
    if (block.Version() == 3) {
        data.SupplyShipStartTime = block.ReadLong();
    } else {
        block.Skip<std::uint8_t>(); // another flag
    }
}

void ReadResearch(Block& block, ImportedGame& game) {
    auto& research = game.Data.Research;
    if (block.Version() == 3) {
        block.ReadInto(research.Technologies);
    } else {
        ReadNamesInto(block, research.Technologies, GameDatabase::LegacyTechnologyNames);
    }
    block.ReadInto(research.ResearchPoints,
                   [&] { return block.Version() == 1 ? ToResearchPoints(block.ReadInt()) : block.ReadInt(); });
}

void ReadUpgrades(Block& block, ImportedGame& game) {
    auto& upgrades = game.Data.Upgrades;
    if (block.Version() == 1) {
        upgrades.PlayerExperience = ReadExperienceFromLevels(block);
        return;
    }
    block.ReadInto(upgrades.Skills);
    if (block.Version() == 2) upgrades.Skills.Clear(); // The player spends the points anew, and it counts as no reset.
    upgrades.PlayerExperience = block.ReadLong();
    if (block.Remaining() > 0) upgrades.ResetCounter = block.ReadInt();
}

void ReadQuests(Block& block, ImportedGame& game) {
    auto& quests = game.Data.Quests;
    block.ReadInto(quests.FactionRelations);
    block.ReadInto(quests.CharacterRelations);
    block.ReadInto(quests.Statistics, [&] { return ReadQuestStatistics(block); });
    block.ReadInto(quests.Progress, [&] {
        Model::StarQuestMap stars(&game.Data);
        block.ReadInto(stars, [&] { return ReadQuestProgress(block); });
        return stars;
    });
}

void ReadStatistics(Block& block, ImportedGame& game) {
    if (block.Version() < 3) Common::Trace::Log("StatisticsData.Upgrade_3");
    if (block.Version() < 4) Common::Trace::Log("StatisticsData.Upgrade_3_4");
    if (block.Version() < 3) return;

    auto& statistics = game.Data.Statistics;
    if (block.Version() == 4) {
        block.ReadInto(statistics.UnlockedShips);
    } else {
        ReadNamesInto(block, statistics.UnlockedShips, GameDatabase::LegacyShipBuildNames);
    }
    statistics.DefeatedEnemies = block.ReadInt();
}

void ReadAchievements(Block& block, ImportedGame& game) {
    if (block.Version() < 3) return Common::Trace::Log("AchievementData.Upgrade_3");
    block.ReadInto(game.Data.Achievements.Gained);
}

void ReadPvp(Block& block, ImportedGame& game) {
    if (block.Version() == 1) return Common::Trace::Log("PvpData.Upgrade_1_2");
    auto& pvp = game.Data.Pvp;
    pvp.TimerStartTime = block.ReadLong();
    pvp.LastFightTime = block.ReadLong();
    pvp.FightsFromTimerStart = block.ReadInt();
    block.Skip<std::int32_t[4]>(); // reserved
}

void ReadSocial(Block& block, ImportedGame& game) {
    block.Skip<std::int32_t>(); // the day of the player's last post
    game.Data.Social.FirstDailyRewardDate = block.ReadInt();
    game.Data.Social.LastDailyRewardDate = block.ReadInt();
}

} // namespace Session::Legacy
