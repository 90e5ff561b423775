#include "session/legacy/keyed/SectionWriter.h"

#include "session/legacy/keyed/Sections.h"
#include "session/legacy/KeyedSave.h"

#include <gtest/gtest.h>

using namespace Session::Legacy;

TEST(SectionWriterTest, EachSectionIsWrittenAsItWasRead) {
    const struct {
        const char* Key;
        void (*Read)(Block&, ImportedGame&);
        Common::Bytes Bytes;
    } sections[] = {
        {"game", ReadGame, Fields(4, 11, Long(12), Long(13), Long(14), 15, 0, 0, 0)},
        {"starmap", ReadStarMap, Fields(7, 11, 0, 1.5f, 2.5f, 1, 11, 3, 1, Long(12), 13, 1, 14, "Home")},
        {"inventory2", ReadInventory, Fields(3, 1, Long(11), 12, 1, 13, 14, 0, 0)},
        {"fleet", ReadFleet, Fields(5, 0, 1, 11, 12, -1, 0, 0, 0, 0)},
        {"stores", ReadShop, Fields(3, 1, 11, 1, "f", 12, Long(13))},
        {"events", ReadEvents, Fields(3, 1, 11, Long(12))},
        {"boss", ReadBosses, Fields(2, 1, 11, 12, Long(13))},
        {"regions", ReadRegions, Fields(3, 1, 11, -1, 1, 11, 12, 0, 0, 0)},
        {"wormholes", ReadWormholes, Fields(1, 2, 11, 12, 14, 13)},
        {"achievements", ReadAchievements, Fields(3, 2, 11, 12, 0, 0)},
        {"objects", ReadCommonObjects, Fields(3, 1, 11, Long(12), 1, 13, 14)},
        {"research", ReadResearch, Fields(3, 1, 11, 1, 12, 13)},
        {"craft", ReadStatistics, Fields(4, 1, 11, 12, 0, 0)},
        {"resources", ReadResources, Fields(6, Long(11), Long(12), 13, 14, 1, 15, 16, 0, 0, 0, 0)},
        {"upgrades", ReadUpgrades, Fields(3, 1, 11, Long(12), 13, 0, 0)},
        {"pvp", ReadPvp, Fields(2, Long(11), Long(12), 13, 0, 0, 0, 0)},
        {"social", ReadSocial, Fields(1, 0, 11, 12, 0, 0, 0)},
        {"quests", ReadQuests,
         Fields(2, 1, 11, 12, 1, 13, 14, 1, 15, 16, 17, Long(18), Long(19), 1, 20, 1, 21, 22, 23, Long(24))},
    };
    for (const auto& section : sections) {
        Session::Model::SaveGameData data;
        ImportedGame game(data, Content());
        Block block(section.Bytes);
        section.Read(block, game);
        EXPECT_EQ(SerializeSection(section.Key, game), section.Bytes) << section.Key;
    }
}
