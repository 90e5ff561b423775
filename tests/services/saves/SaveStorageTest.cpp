#include "services/saves/SaveStorage.h"
#include "common/streams/Base64.h"
#include "engine/platform/FileDialog.h"
#include "engine/platform/Files.h"
#include "engine/platform/KeyValueStore.h"
#include "services/saves/PreferencesStorage.h"
#include "services/saves/SavegameExporter.h"
#include "services/saves/Scrambler.h"
#include "support/ExpectedErrors.h"
#include "support/FullDisk.h"
#include "support/Mutation.h"
#include "support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <csignal>
#include <sys/wait.h>
#include <thread>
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

TEST_F(SaveStorageTest, WritesOnlyWhatHasChangedOrIsGone) {
    TestGame game(7);
    EXPECT_TRUE(_storage.Save(game));
    Damage("savegame");
    EXPECT_TRUE(_storage.Save(game));
    EXPECT_EQ(Engine::ReadFile(_folder.Path / "savegame"), "nonsense");

    std::filesystem::remove(_folder.Path / "savegame");
    _storage.BeginSaving(game);
    EXPECT_TRUE(_storage.FinishSaving());
    EXPECT_TRUE(SaveStorage(_files).TryLoad(game, ""));
}

TEST_F(SaveStorageTest, AFullDiskIsReportedAndLeavesTheOlderGame) {
    const ExpectedErrors errors{"Can't write"};
    TestGame game(7), loaded;
    _storage.Save(game);
    game.Is.DataVersion = 2;
    {
        const FullDisk disk;
        EXPECT_FALSE(_storage.Save(game));
        _storage.BeginSaving(game);
        EXPECT_FALSE(_storage.FinishSaving());
    }
    EXPECT_FALSE(Exists("savegame.tmp")) << "It would take the last room on the disk";
    EXPECT_TRUE(SaveStorage(_files).TryLoad(loaded, ""));
    EXPECT_EQ(loaded.Is.DataVersion, 1);

    EXPECT_TRUE(_storage.Save(game)) << "It is tried again";
    EXPECT_TRUE(SaveStorage(_files).TryLoad(loaded, ""));
    EXPECT_EQ(loaded.Is.DataVersion, 2);
}

TEST_F(SaveStorageTest, AnImportedGameIsWrittenAtOnceAndTheOneBeforeIsTheBackup) {
    const ExpectedErrors errors{"CheckSumm error"};
    TestGame imported(8), game(7);
    _storage.Save(imported);
    std::filesystem::rename(_folder.Path / "savegame", _folder.Path / "exported");
    _storage.Save(game);

    _storage.TryLoad(game, "");
    game.Is.DataVersion = 2;
    _storage.Save(game);
    EXPECT_EQ(_storage.Import(game, "", _folder.Path / "exported"), ImportResult::Success);
    _storage.Save(game);
    EXPECT_TRUE(SaveStorage(_files).TryLoad(game, ""));
    EXPECT_EQ(game.Identity().GameId, 8);
    Damage("savegame");
    EXPECT_TRUE(SaveStorage(_files).TryLoad(game, ""));
    EXPECT_EQ(game.Identity().GameId, 7);
    EXPECT_EQ(game.Identity().DataVersion, 2);
}

TEST_F(SaveStorageTest, WithoutABackupTheSameGameIsSavedButNoOtherTakesItsPlace) {
    const ExpectedErrors errors{"savegame.bak"};
    TestGame imported(8), game(7), loaded;
    _storage.Save(imported);
    std::filesystem::rename(_folder.Path / "savegame", _folder.Path / "exported");
    _storage.Save(game);
    create_directories(_folder.Path / "savegame.bak" / "in the way");

    _storage.TryLoad(game, "");
    game.Is.DataVersion = 2;
    EXPECT_TRUE(_storage.Save(game));
    EXPECT_EQ(_storage.Import(game, "", _folder.Path / "exported"), ImportResult::Success);
    EXPECT_FALSE(_storage.Save(game));
    EXPECT_TRUE(SaveStorage(_files).TryLoad(loaded, ""));
    EXPECT_EQ(loaded.Is.GameId, 7);
    EXPECT_EQ(loaded.Is.DataVersion, 2);

    std::filesystem::remove(_folder.Path / "savegame");
    EXPECT_TRUE(_storage.Save(game)) << "there is nothing left to back up";
}

TEST_F(SaveStorageTest, ADamagedGameIsSetAsideAndTheBackupRead) {
    const ExpectedErrors errors{"CheckSumm error"};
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
    EXPECT_EQ(next.TakeUselessFile(), _folder.Path / "savegame.err");
    EXPECT_EQ(Engine::ReadFile(_folder.Path / "savegame.err"), "nonsense");

    loaded.Is.DataVersion = 3;
    next.Save(loaded);
    Damage("savegame");
    EXPECT_TRUE(next.TryLoad(loaded, "")); // the bad file has not replaced the backup
    EXPECT_EQ(next.TakeUselessFile(), _folder.Path / "savegame.2.err");
    EXPECT_TRUE(next.TryLoad(loaded, ""));
    EXPECT_EQ(next.TakeUselessFile(), std::nullopt);
}

TEST_F(SaveStorageTest, AGameThatCannotBeOpenedIsNeverWrittenOver) {
    const ExpectedErrors errors{"The saved game can't be read", "can't be set aside", "no folder"};
    TestGame game(7);
    _storage.Save(game);
    // Nobody can read a link to itself, not even the administrator who may be running the test.
    const auto lockMainFile = [&] {
        std::filesystem::rename(_folder.Path / "savegame", _folder.Path / "savegame.bak");
        std::filesystem::create_symlink("savegame", _folder.Path / "savegame");
    };
    const auto loadAndSave = [&](SaveFolder& folder) {
        TestGame loaded;
        SaveStorage storage(folder);
        EXPECT_TRUE(storage.TryLoad(loaded, ""));
        EXPECT_EQ(loaded.Is.GameId, 7);
        ++loaded.Is.DataVersion;
        storage.Save(loaded);
    };

    lockMainFile();
    loadAndSave(_files);
    EXPECT_TRUE(is_symlink(_folder.Path / "savegame.err"));
    EXPECT_FALSE(is_symlink(_folder.Path / "savegame"));

    // Where it can't be set aside either, it stays in its place.
    lockMainFile();
    Engine::WriteFile(_folder.Path / "no folder", "");
    PhoneSaveFolder phone(_folder.Path, _folder.Path / "no folder", _folder.Path / "last resort");
    loadAndSave(phone);
    EXPECT_TRUE(is_symlink(_folder.Path / "savegame"));
    EXPECT_TRUE(Exists("last resort/savegame"));
}

TEST_F(SaveStorageTest, EachModHasItsOwnGame) {
    const ExpectedErrors errors{"Invalid mod id"};
    TestGame original(1), mod(2, "Foo");
    _storage.Save(original);
    EXPECT_FALSE(_storage.TryLoad(mod, "Foo"));
    EXPECT_FALSE(_storage.TryImportOriginalSave(mod, ""));
    EXPECT_TRUE(_storage.TryImportOriginalSave(mod, "Foo"));
    EXPECT_EQ(mod.Identity().ModId, "Foo");
    _storage.Save(mod);
    EXPECT_TRUE(Exists("Foo"));

    EXPECT_EQ(_storage.Import(mod, "foo", _folder.Path / "Foo"), ImportResult::Success);
    EXPECT_EQ(mod.Identity().ModId, "foo"); // so that the next save is the file that the next start looks for
    EXPECT_EQ(_storage.Import(mod, "Foo", _folder.Path / "savegame"), ImportResult::InvalidFormat);
    EXPECT_EQ(_storage.Import(mod, "Foo", _folder.Path / "missing"), ImportResult::Error);
    EXPECT_EQ(_storage.Import(mod, "Foo", ""), ImportResult::Cancelled);
}

TEST_F(SaveStorageTest, NoModReachesOtherFiles) {
    const ExpectedErrors errors{"No file can be named after the mod"};
    const std::pair<std::string, std::optional<std::string>> cases[] = {
        {"Foo", "Foo"},
        {"Мод 2.0", "Мод 2.0"},
        {"..", std::nullopt},
        {"../x", std::nullopt},
        {"a\\b", std::nullopt},
        {"a\nb", std::nullopt},
        {std::string(250, 'x'), std::nullopt},
        {"SaveGame", "mod.SaveGame.save"},
        {"savegame.bak", "mod.savegame.bak.save"},
        {"Mods", "mod.Mods.save"},
        {"settings.json", "mod.settings.json.save"},
        {"arena.json", "mod.arena.json.save"},
        {"Saved games", "mod.Saved games.save"},
        {"Foo.bak", "mod.Foo.bak.save"},
        {"mod.Mods.save", "mod.mod.Mods.save.save"},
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
        Services::Scrambler::Encrypt(bytes);
        Engine::WriteFile(_folder.Path / "savegame", {reinterpret_cast<char*>(bytes.data()), bytes.size()});
        TestGame game;
        ASSERT_TRUE(_storage.TryLoad(game, "")) << format;
        EXPECT_EQ(game.Identity().GameId, 70 + format);
        EXPECT_EQ(game.Identity().DataVersion, format >= 1 ? 5 : 0);
    }
}

TEST_F(SaveStorageTest, FindsTheGameWhereEarlierVersionsKeptIt) {
    TestGame game(7);
    _storage.Save(game);
    DesktopSaveFolder beside(_folder.Path / "SavesDir", _folder.Path);
    SaveStorage storage(beside);
    EXPECT_TRUE(storage.TryLoad(game, ""));
    game.Is.DataVersion = 2;
    storage.Save(game);
    EXPECT_TRUE(Exists("SavesDir/savegame"));
}

TEST_F(SaveStorageTest, APhoneLoadsTheNewerOfItsTwoCopies) {
    const ExpectedErrors errors{"CheckSumm error"};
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
    std::filesystem::create_directory(_folder.Path / "out/savegame.");
    for (const auto* hostile : {"/../../escaped", "bak"}) phone.KeepOldVersion("savegame", {1}, hostile);
    EXPECT_TRUE(Exists("out/savegame.1.0"));
    EXPECT_FALSE(Exists("escaped") || Exists("out/savegame.bak"));
}

// The desktop's dialog, played by a script that notes what it was asked and answers with a path.
class SavegameExporterTest : public SaveStorageTest {
protected:
    struct Services : Engine::Context {
        explicit Services(SaveStorage& storage) {
            Refer(storage);
            Add<Engine::FileDialog>();
            Add<SavegameExporter>();
        }
    };

    SavegameExporterTest() {
        setenv("PATH", (_folder.Path / "bin").c_str(), 1);
        _context.Initialize();
    }
    ~SavegameExporterTest() override { setenv("PATH", _path.c_str(), 1); }

    void Answer(const std::string& script) {
        const auto program = _folder.Path / "bin/kdialog";
        Engine::WriteFile(program, "#!/bin/sh\necho \"$@\" > '" + (_folder.Path / "asked").string() + "'\n" + script);
        std::filesystem::permissions(program, std::filesystem::perms::owner_all);
    }
    template <class Result> Result WaitFor(const std::optional<Result>& result) {
        for (int i = 0; i < 1000 && !result; ++i) {
            _context.Tick(0);
            usleep(5000);
        }
        return result.value();
    }
    ExportResult Export(GameData& game) {
        std::optional<ExportResult> result;
        _exporter.Export(game, [&](ExportResult answer) { result = answer; });
        return WaitFor(result);
    }

    const std::string _path = getenv("PATH");
    Services _context{_storage};
    SavegameExporter& _exporter = _context.Get<SavegameExporter>();
};

TEST_F(SavegameExporterTest, TheGameGoesOutAsAFileAndComesBack) {
    const ExpectedErrors errors{"No dialog for files was found", "Can't write"};
    TestGame game(7), other(8);
    _storage.Save(other); // The file is older than the game at hand.
    EXPECT_EQ(Export(game), ExportResult::Cancelled) << "there is no dialog";

    const auto place = _folder.Path / "my game; $(date)";
    Answer("echo '" + place.string() + "'");
    EXPECT_EQ(Export(game), ExportResult::Success);
    EXPECT_EQ(Engine::ReadFile(_folder.Path / "asked"), "--getsavefilename ./savegame\n");
    EXPECT_EQ(_storage.Import(other, "", place), ImportResult::Success);
    EXPECT_EQ(other.Identity().GameId, 7);

    Answer("exit 1");
    EXPECT_EQ(Export(game), ExportResult::Cancelled);
    Answer("echo '" + place.string() + "'");
    const FullDisk disk;
    EXPECT_EQ(Export(game), ExportResult::Error);
}

TEST_F(SaveStorageTest, AGameFitsAmongTheSettings) {
    Engine::KeyValueStore store(_folder.Path / "settings");
    TestGame game(7), mod(0);
    game.Text = "game" + std::string(1000, '-') + ".";
    PreferencesStorage(store).Save(game);
    EXPECT_LT(store.GetString("savegame").value().size(), 200u);

    PreferencesStorage storage(store);
    EXPECT_FALSE(storage.TryLoad(mod, "Foo"));
    EXPECT_TRUE(storage.TryImportOriginalSave(mod, "Foo"));
    EXPECT_EQ(mod.Text, game.Text);
    storage.Save(mod);
    EXPECT_TRUE(storage.TryLoad(mod, "Foo"));
    EXPECT_EQ(mod.Identity().ModId, "Foo");
    EXPECT_EQ(mod.Identity().GameId, 7);

    ReadDamaged(Common::FromBase64(store.GetString("savegame").value()), [&](const Common::Bytes& bytes) {
        store.Set("savegame", Common::ToBase64(bytes));
        storage.TryLoad(game, "");
    });
}

TEST_F(SaveStorageTest, SurvivesHostileBytes) {
    Common::ByteWriter writer;
    writer.WriteInt(3);
    for (const auto number : {1, 2, 3}) writer.WriteLong(number);
    writer.WriteString("1.13.0");
    writer.WriteString("Foo");
    writer.WriteString("game.");
    ReadDamaged(writer.Take(), [&](Common::Bytes bytes) {
        Services::Scrambler::Encrypt(bytes); // with a checksum that fits
        struct : DesktopSaveFolder {
            using DesktopSaveFolder::DesktopSaveFolder;
            std::optional<Common::Bytes> LoadMain(const std::string&) override { return File; }
            Common::Bytes File;
        } files(_folder.Path);
        files.File = std::move(bytes);
        TestGame game;
        SaveStorage(files).TryLoad(game, "Foo");
    });
}

// A program that loads and saves without pause is killed again and again. What it had finished must never be lost, and
// its backup never be cut short.
//
// Tests with this ending run first, while the process that is copied is small.
using SaveStorageDeathTest = SaveStorageTest;
TEST_F(SaveStorageDeathTest, SurvivesAKillAtAnyMoment) {
    using Clock = std::chrono::steady_clock;
    TestGame game(1), backup;
    game.Text = "game" + std::string(2000, '-') + ".";
    _storage.Save(game);
    std::mt19937 random(1);
    for (int kill = 0; kill < 300 && !HasFailure(); ++kill) {
        int pipe[2];
        ASSERT_EQ(::pipe(pipe), 0);
        const auto program = fork();
        ASSERT_GE(program, 0);
        if (program == 0) {
            close(pipe[0]);
            stdout = std::fopen("/dev/null", "w"); // thousands of saves
            while (_storage.TryLoad(game, "")) {
                ++game.Is.DataVersion;
                _storage.Save(game);
                if (write(pipe[1], &game.Is.DataVersion, sizeof(std::int64_t)) < 0) break;
            }
            _exit(1);
        }
        close(pipe[1]);
        std::int64_t finished = 0;
        const auto awaitSave = [&] { return read(pipe[0], &finished, sizeof finished) > 0; };

        // One save tells how long this disk takes for the next.
        EXPECT_TRUE(awaitSave());
        const auto start = Clock::now();
        EXPECT_TRUE(awaitSave());
        std::this_thread::sleep_for((Clock::now() - start) * static_cast<int>(random() % 100) / 100);
        ::kill(program, SIGKILL);
        waitpid(program, nullptr, 0);
        while (awaitSave()) {
        }
        close(pipe[0]);

        EXPECT_TRUE(SaveStorage(_files).TryLoad(game, ""));
        EXPECT_GE(game.Identity().DataVersion, finished);
        EXPECT_FALSE(Exists("savegame.err"));
        EXPECT_EQ(SaveStorage(_files).Import(backup, "", _folder.Path / "savegame.bak"), ImportResult::Success);
    }
}

} // namespace
