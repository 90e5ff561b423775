#include "../TestSession.h"
#include "engine/platform/Files.h"
#include "KeyedSave.h"
#include "services/saves/CloudStorage.h"
#include "services/saves/SaveStorage.h"
#include "services/saves/Scrambler.h"
#include "support/ExpectedErrors.h"
#include "support/RecordingLog.h"
#include "support/TemporaryFolder.h"

#include <gmock/gmock.h>

using namespace Session;
using Common::Bytes;

namespace {

KeyedBlock MoneyBlock(int money) {
    return {"resources", Fields(3, money, 50, 10, 1, 2, 20)};
}

// A file with the oldest header: its format, the game's id and the time played.
void WriteSaveFile(const std::filesystem::path& path, const Bytes& game) {
    auto bytes = Fields(0, Long(123), Long(90), game);
    Services::Scrambler::Encrypt(bytes);
    Engine::WriteFile(path, bytes);
}

TEST(KeyedContainer, HoldsBlocksUnderTheirKeys) {
    // clang-format off
    const Bytes bytes = {
        1, 0, 0, 0,   4, 0, 0, 0,                                 // the version, four entries
        4, 0, 0, 0,   'G', 'a', 'm', 'e',   1, 0, 0, 0,   9,      // an unknown key
        3, 0, 0, 0,   'p', 'v', 'p',   0, 0, 0, 0,                // an empty block
        6, 0, 0, 0,   's', 'o', 'c', 'i', 'a', 'l',   16, 0, 0, 0,
        1, 0, 0, 0,   9, 0, 0, 0,   2, 1, 0, 0,   3, 1, 0, 0,     // the days 258 and 259
        5, 0, 0, 0,   'f', 'l', 'e', 'e', 't',                    // a key at the very end
    };
    // clang-format on
    ImportLog log;
    const auto game = Deserialize(bytes, Content());
    ASSERT_TRUE(game);
    EXPECT_EQ(game->Social.FirstDailyRewardDate, 258);
    EXPECT_EQ(game->Social.LastDailyRewardDate, 259);
    EXPECT_EQ(log.Take(), "DatabaseContent: unknown key - Game\n");
}

TEST(KeyedContainer, WithoutBlocksItIsANewGame) {
    for (const auto& bytes : {Fields(1, 0), Fields(1, -1, "stray"), KeyedSave({MoneyBlock(5), {"resources", {}}})}) {
        const auto game = Deserialize(bytes, Content());
        ASSERT_TRUE(game);
        Model::SaveGameData fresh;
        fresh.Game.Seed = int(game->Game.Seed);
        EXPECT_EQ(Serialize(*game), Serialize(fresh));
    }
}

TEST(KeyedContainer, TheLaterOfTwoBlocksCounts) {
    const auto game = Import({MoneyBlock(5), MoneyBlock(6)});
    EXPECT_EQ(game->Resources.Money, 6);
    EXPECT_EQ(game->Resources.Resources[2], 20);
}

TEST(KeyedContainer, ADamagedOneIsRefusedWithOneLine) {
    const std::pair<Bytes, const char*> cases[] = {
        {Fields(1), "The data ends too early\n"},
        {Fields(1, INT32_MAX, "pvp", 0), "The data ends too early\n"},
        {Fields(1, 1, "pvp", INT32_MAX, 1), "The data ends too early\n"},
        {Fields(1, 1, "pvp", -1), "A block of negative length\n"},
        {KeyedSave({{"other", {}}, {"other", {}}}), "A key is stored twice\n"},
        {KeyedSave({{"resources", Fields(3)}, MoneyBlock(6)}), "The data ends too early\n"},
    };
    for (const auto& [bytes, complaint] : cases) {
        RecordingLog log;
        EXPECT_FALSE(Deserialize(bytes, Content()));
        EXPECT_EQ(log.Lines(), complaint);
    }
}

TEST(KeyedContainer, AnOldSaveFileIsPlayedOnAndSavedAnew) {
    TemporaryFolder folder;
    Services::DesktopSaveFolder files(folder.Path);
    const KeyedBlock quests{"quests", Fields(1, 0, 0, 0, 1, 11, 1, 9, 555, 5)};
    WriteSaveFile(folder.Path / "savegame", KeyedSave({GameBlock(42), MoneyBlock(1000), quests}));

    TestSession session;
    Services::SaveStorage storage(files);
    ASSERT_TRUE(storage.TryLoad(session.Session, ""));
    EXPECT_TRUE(session.Session.IsGameStarted());
    session->Quests.SetQuestProgress(11, 9, 555, 6, 0); // A change inside a map of a map has to be noticed too.
    storage.Save(session.Session);

    TestSession next;
    ASSERT_TRUE(Services::SaveStorage(files).TryLoad(next.Session, ""));
    EXPECT_EQ(next->Resources.Money(), 1000);
    EXPECT_EQ(next->Data().Quests.Progress[11][9].ActiveNode, 6);
}

TEST(KeyedContainer, AnImportTakesAllOfAFileOrNothing) {
    TemporaryFolder folder;
    Services::DesktopSaveFolder files(folder.Path);
    Services::SaveStorage storage(files);
    WriteSaveFile(folder.Path / "damaged", KeyedSave({GameBlock(42), MoneyBlock(1000), {"quests", Fields(2)}}));
    WriteSaveFile(folder.Path / "sound", KeyedSave({GameBlock(42), MoneyBlock(1000)}));
    TestSession session;
    Play(session);
    const auto before = session.Session.Serialize();

    const ExpectedErrors errors{"The data ends too early", "Data deserialization failed"};
    EXPECT_EQ(storage.Import(session.Session, "", folder.Path / "damaged"), Services::ImportResult::InvalidFormat);
    EXPECT_EQ(session.Session.Serialize(), before);
    EXPECT_EQ(storage.Import(session.Session, "", folder.Path / "sound"), Services::ImportResult::Success);
    EXPECT_EQ(session->Resources.Money(), 1000);
}

TEST(KeyedContainer, OldSavedCopiesLoad) {
    // The first copies have no keys. The game's block is the first of their twelve, the resources' the eleventh.
    const auto game = GameBlock(42).second, money = MoneyBlock(1000).second;
    const auto first = Fields(1, int(game.size()), game, Bytes(9 * sizeof(int)), int(money.size()), money, 0);
    const auto second = Fields(2, Long(123), Long(90), KeyedSave({GameBlock(42), MoneyBlock(1000)}));
    for (const auto& copy : {first, second}) {
        TestSession session;
        ASSERT_TRUE(Services::TryLoadCloudData(session.Session, "", copy));
        EXPECT_EQ(session->Game.Seed(), 42);
        EXPECT_EQ(session->Resources.Money(), 1000);
    }
}

} // namespace
