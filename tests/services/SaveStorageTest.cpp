#include "services/SaveStorage.h"
#include "common/Scrambler.h"
#include "engine/Files.h"
#include "TemporaryFolder.h"

#include <gtest/gtest.h>

#include <csignal>
#include <sys/wait.h>
#include <unistd.h>

using namespace Services;

namespace {

struct TestGame : GameData {
    explicit TestGame(std::int64_t id = 0, std::string mod = "") : Is{.GameId = id, .DataVersion = 1, .ModId = mod} {}

    GameIdentity Identity() const override { return Is; }
    Common::Bytes Serialize() override { return Common::Bytes(Text.begin(), Text.end()); }
    bool TryDeserialize(const GameIdentity& identity, std::span<const std::uint8_t> bytes) override {
        const std::string text(bytes.begin(), bytes.end());
        if (!text.starts_with("game")) return false;
        Is = identity;
        Text = text.substr(0, text.find('.') + 1);
        return true;
    }

    GameIdentity Is;
    std::string Text = "game.";
};

class SaveStorageTest : public testing::Test {
protected:
    void Damage(const char* file) { Engine::WriteFile(_folder.Path / file, "nonsense"); }
    bool Exists(const char* file) { return std::filesystem::exists(_folder.Path / file); }

    TemporaryFolder _folder;
    DesktopSaveFolder _files{_folder.Path};
    SaveStorage _storage{_files};
};

TEST_F(SaveStorageTest, WritesOnlyWhatHasChanged) {
    TestGame game(7);
    game.Text = "game one.";
    _storage.Save(game);
    std::filesystem::remove(_folder.Path / "savegame");
    _storage.Save(game);
    EXPECT_FALSE(Exists("savegame"));

    // Another copy of the same game came from a cloud and reaches the same version.
    _storage.ForgetWhatWasSaved();
    _storage.Save(game);

    TestGame loaded;
    EXPECT_TRUE(SaveStorage(_files).TryLoad(loaded, ""));
    EXPECT_EQ(loaded.Identity().GameId, 7);
    EXPECT_EQ(loaded.Text, "game one.");
}

TEST_F(SaveStorageTest, ADamagedGameIsSetAsideAndTheBackupRead) {
    TestGame game(7);
    _storage.Save(game);
    _storage.TryLoad(game, "");
    game.Is.DataVersion = 2;
    _storage.Save(game); // the file that was read well is the backup now
    Damage("savegame");

    SaveStorage next(_files);
    TestGame loaded;
    EXPECT_TRUE(next.TryLoad(loaded, ""));
    EXPECT_EQ(loaded.Identity().DataVersion, 1);
    EXPECT_EQ(std::filesystem::file_size(_folder.Path / "savegame.err"), 8u);

    loaded.Is.DataVersion = 3;
    next.Save(loaded);
    Damage("savegame");
    EXPECT_TRUE(SaveStorage(_files).TryLoad(loaded, "")); // the bad file has not replaced the backup
}

TEST_F(SaveStorageTest, EachModHasItsOwnGame) {
    TestGame original(1), mod(2, "Foo");
    _storage.Save(original);
    EXPECT_FALSE(_storage.TryLoad(mod, "Foo"));
    EXPECT_FALSE(_storage.TryImportOriginalSave(mod, ""));
    EXPECT_TRUE(_storage.TryImportOriginalSave(mod, "Foo"));
    EXPECT_EQ(mod.Identity().ModId, "Foo");
    _storage.Save(mod);
    EXPECT_TRUE(Exists("Foo"));

    EXPECT_EQ(_storage.Import(mod, "foo", _folder.Path / "Foo"), ImportResult::Success);
    EXPECT_EQ(_storage.Import(mod, "Foo", _folder.Path / "savegame"), ImportResult::InvalidFormat);
    EXPECT_EQ(_storage.Import(mod, "Foo", _folder.Path / "missing"), ImportResult::Error);
    EXPECT_EQ(_storage.Import(mod, "Foo", ""), ImportResult::Cancelled);
}

TEST_F(SaveStorageTest, NoModReachesOtherFiles) {
    const std::pair<const char*, std::optional<std::string>> cases[] = {
        {"Foo", "Foo"},
        {"Мод 2.0", "Мод 2.0"},
        {"..", std::nullopt},
        {"../x", std::nullopt},
        {"a\\b", std::nullopt},
        {"a\nb", std::nullopt},
        {"SaveGame", "mod.SaveGame"},
        {"savegame.bak", "mod.savegame.bak"},
        {"Mods", "mod.Mods"},
        {"Foo.bak", "mod.Foo.bak"},
    };
    for (const auto& [id, name] : cases) EXPECT_EQ(ModFileName(id), name) << id;

    TestGame game(1, "../escaped");
    _storage.Save(game);
    EXPECT_FALSE(_storage.TryLoad(game, "../escaped"));
    EXPECT_FALSE(std::filesystem::exists(_folder.Path.parent_path() / "escaped"));
}

TEST_F(SaveStorageTest, ReadsTheHeadersOfEarlierVersions) {
    for (int format = 0; format < 3; ++format) {
        Common::ByteWriter writer;
        writer.WriteInt(format);
        writer.WriteLong(70 + format);
        writer.WriteLong(9);
        if (format >= 1) writer.WriteLong(5);
        if (format >= 2) writer.WriteString("1.12.0");
        for (const auto letter : std::string("game.")) writer.WriteByte(static_cast<std::uint8_t>(letter));
        auto bytes = writer.Take();
        Common::Scrambler::Encrypt(bytes);
        Engine::WriteFile(_folder.Path / "savegame", {reinterpret_cast<char*>(bytes.data()), bytes.size()});
        TestGame game;
        ASSERT_TRUE(_storage.TryLoad(game, "")) << format;
        EXPECT_EQ(game.Identity().GameId, 70 + format);
        EXPECT_EQ(game.Identity().DataVersion, format >= 1 ? 5 : 0);
    }
}

TEST_F(SaveStorageTest, APhoneLoadsTheNewerOfItsTwoCopies) {
    PhoneSaveFolder phone(_folder.Path / "in", _folder.Path / "out", _folder.Path);
    SaveStorage storage(phone);
    TestGame game(1);
    storage.Save(game);
    EXPECT_TRUE(Exists("in/savegame") && Exists("out/savegame"));

    Engine::WriteFile(_folder.Path / "out/savegame", "newer, but damaged");
    std::filesystem::last_write_time(_folder.Path / "in/savegame",
                                     std::filesystem::file_time_type::clock::now() - std::chrono::hours(1));
    EXPECT_TRUE(storage.TryLoad(game, ""));
    phone.KeepOldVersion("savegame", {1}, "1.0");
    phone.KeepOldVersion("savegame", {1}, "/../../escaped");
    EXPECT_TRUE(Exists("out/savegame.1.0"));
    EXPECT_FALSE(Exists("escaped"));
}

// A program that saves without pause is killed again and again. What it had finished must never be lost.
TEST_F(SaveStorageTest, SurvivesAKillAtAnyMoment) {
    std::int64_t version = 1;
    for (int kill = 0; kill < 150; ++kill) {
        int pipe[2];
        ASSERT_EQ(::pipe(pipe), 0);
        const auto child = fork();
        if (child == 0) {
            TestGame game(1);
            game.Text = "game" + std::string(20000, '-') + ".";
            SaveStorage storage(_files);
            for (game.Is.DataVersion = version;; ++game.Is.DataVersion) {
                storage.Save(game);
                if (write(pipe[1], &game.Is.DataVersion, sizeof(std::int64_t)) < 0) _exit(1);
            }
        }
        close(pipe[1]);
        std::int64_t finished = 0;
        if (read(pipe[0], &finished, sizeof finished) < 0) FAIL();
        usleep(static_cast<useconds_t>(kill * 37 % 1500));
        ::kill(child, SIGKILL);
        while (read(pipe[0], &finished, sizeof finished) > 0) {
        }
        close(pipe[0]);
        waitpid(child, nullptr, 0);

        TestGame game;
        ASSERT_TRUE(SaveStorage(_files).TryLoad(game, ""));
        ASSERT_GE(game.Identity().DataVersion, finished);
        ASSERT_FALSE(Exists("savegame.err"));
        version = game.Identity().DataVersion + 1;
    }
}

} // namespace
