#include "database/BuildSatellites.h"
#include "database/records/All.h"
#include "database/sources/ArchiveSource.h"
#include "engine/platform/Files.h"
#include "services/saves/Scrambler.h"
#include "support/Mutation.h"
#include "support/ProjectFolder.h"
#include "support/RecordingLog.h"
#include "support/TemporaryFolder.h"
#include "support/TextDatabase.h"

#include <gmock/gmock.h>

#include <zlib.h>

#include <cstdlib>
#include <fstream>

using namespace GameDatabase;
using Common::ByteWriter;
using testing::HasSubstr;

namespace {

constexpr auto Settings = R"({"ItemType": 102, "DatabaseVersion": 1, "DatabaseVersionMinor": 7})";

std::string Archive(ByteWriter content, bool isNew = true) {
    const auto plain = content.Take();
    Common::Bytes packed(compressBound(plain.size()));
    uLongf size = packed.size();
    compress(packed.data(), &size, plain.data(), plain.size());
    packed.resize(size);
    Services::Scrambler::Encrypt(packed);
    return (isNew ? "\x5E\xBA\x7A\xDA" : "") + std::string(packed.begin(), packed.end());
}

ByteWriter Header(const std::string& name, const std::string& id) {
    ByteWriter writer;
    writer.WriteInt(0);
    writer.WriteString(name);
    writer.WriteString(id);
    writer.WriteInt(1);
    writer.WriteInt(7);
    return writer;
}

void AddRecord(ByteWriter& writer, const std::string& json) {
    writer.WriteByte(1);
    writer.WriteString(json);
}

class Mods : public testing::Test {
protected:
    void Add(const std::string& name, const std::string& content) { Engine::WriteFile(_folder.Path / name, content); }
    std::string Read(const std::string& name) { return Engine::ReadFile(_folder.Path / name).value_or("missing"); }
    std::string Path(const std::string& name) { return (_folder.Path / name).string(); }

    const TemporaryFolder _folder;
    RecordingLog _log;
    TextDatabase _database{{
                               R"({"ItemType": 6, "Id": 1, "Name": "old"})",
                               R"({"ItemType": 6, "Id": 2, "Name": "gone"})",
                               R"({"ItemType": 6, "Id": 3, "Name": "kept"})",
                               R"({"ItemType": 8, "Id": 9, "ShipId": 3})",
                               R"({"ItemType": 100, "MaxVelocity": 50})",
                           },
                           _folder.Path};
    std::string _error;
};

TEST_F(Mods, AFolderJoinsOverTheBuiltInContent) {
    Add("mine/id", "My mod \r\nmy id\n");
    Add("mine/settings.json", Settings);
    Add("mine/ships/a.json", R"({"ItemType": 6, "Id": 1, "Name": "new"})");
    Add("mine/ships/b.json", R"({"ItemType": 6, "Id": 2, "Disabled": true})");
    Add("mine/Art/Hull.PNG", "picture");
    Add("mine/Art/boom.ogg", "sound");
    Add("mine/German.xml", "texts");
    Add("mine/notes.txt", "");
    _database.LookForMods();
    ASSERT_EQ(_database.AvailableMods().size(), 1u);
    EXPECT_EQ(_database.AvailableMods()[0].Name, "My mod ");

    std::string events;
    const auto loading = _database.DatabaseLoading.Subscribe([&](const Source* source) { events += source->Id(); });
    const auto loaded = _database.DatabaseLoaded.Subscribe([&] { events += " loaded"; });
    const auto* old = _database.Find<Ship>(1);
    ASSERT_TRUE(_database.TryLoad("MY ID", _error)) << _error;
    EXPECT_EQ(events, "my id loaded");
    EXPECT_EQ(_database.Id(), "my id");
    EXPECT_TRUE(_database.IsEditable());
    EXPECT_EQ(old->Name, "old"); // whoever still holds it may read it
    EXPECT_EQ(_database.Find<Ship>(1)->Name, "new");
    EXPECT_EQ(_database.Find<Ship>(2), nullptr);
    EXPECT_EQ(_database.Find<Ship>(3)->Name, "kept");
    EXPECT_EQ(_database.All<Ship>().size(), 2u);
    EXPECT_EQ(_database.GetImage("hull.png"), "picture");
    EXPECT_EQ(_database.GetAudioClip("Boom"), "sound");
    EXPECT_EQ(_database.GetLocalization("german"), "texts");
    EXPECT_EQ(_database.GetImage("hull"), std::nullopt);
    EXPECT_EQ(_log.Lines(), "");

    Add("mine/settings.json", R"({"ItemType": 102, "DatabaseVersion": 1, "DatabaseVersionMinor": 7,
                                  "UnloadOriginalDatabase": true, "ModName": "Alone"})");
    ASSERT_TRUE(_database.TryLoad("my id", _error)) << _error;
    EXPECT_EQ(_database.Name(), "Alone");
    EXPECT_EQ(_database.All<Ship>().size(), 1u);
    EXPECT_EQ(_database.Settings<ShipSettings>().MaxVelocity, 30);
}

TEST_F(Mods, EditedBuildsAreWrittenBackAndKeepWhatTheirAuthorAdded) {
    Add("mod/settings.json", Settings);
    Add("mod/stats.json", R"({"ItemType": 11, "Id": 4})");
    Add("mod/part.json", R"({"ItemType": 1, "Id": 7, "ComponentStatsId": 4})");
    Add("mod/build.json", R"({"ItemType": 8, "Note": "four    spaces", "Id": 5, "ShipId": 3, "Components": []})");
    Add("mod/unused.json", R"({"ItemType": 8, "Id": 10, "Disabled": true})");
    Add("mod/escorted.json",
        R"({"ItemType": 8, "Id": 6, "ShipId": 3, "LeftSatelliteBuild": 0, "RightSatelliteBuild": 12})");
    Add("mod/satellite.json", R"({"ItemType": 7, "Id": 4})");
    Add("mod/escort.json", R"({"ItemType": 9, "Id": 11, "SatelliteId": 4})");
    Add("mod/old_escort.json", R"({"ItemType": 9, "Id": 12, "SatelliteId": 4, "Disabled": true})");
    _database.LookForMods();
    ASSERT_TRUE(_database.TryLoad("mod", _error)) << _error;

    const auto* build = _database.Find<ShipBuild>(5);
    InstalledComponent installed;
    installed.Component = _database.Find<Component>(7);
    installed.X = 2;
    _database.SetComponents(*build, {installed});
    _database.SaveShipBuild(5);
    EXPECT_EQ(build->Components.size(), 1u);
    EXPECT_EQ(Read("mod/build.json"), R"({
  "ItemType": 8,
  "Note": "four    spaces",
  "Id": 5,
  "ShipId": 3,
  "Components": [
    {
      "ComponentId": 7,
      "Modification": 0,
      "Quality": 0,
      "X": 2,
      "Y": 0,
      "BarrelId": 0,
      "Behaviour": 0,
      "KeyBinding": 0
    }
  ]
})");

    // A satellite's number changes with the satellite only: the one on the right is disabled.
    SetSatellites(*_database.Find<ShipBuild>(6), _database.Find<SatelliteBuild>(11), nullptr);
    _database.SaveShipBuild(6);
    EXPECT_NE(Read("mod/escorted.json").find(R"("LeftSatelliteBuild": 11,
  "RightSatelliteBuild": 12)"),
              std::string::npos);

    _database.SaveShipBuild(9); // not the mod's
    _database.SaveShipBuild(10);
    EXPECT_EQ(_log.Lines(), "SaveShipBuild: ShipBuild_9 belongs to the built-in database\n"
                            "SaveShipBuild: not found ShipBuild_10\n");
}

TEST_F(Mods, ABuildIsWrittenBackAlsoWhereTheModsFolderIsARelativePath) {
    Add("mod/settings.json", Settings);
    Add("mod/build.json", R"({"ItemType": 8, "Id": 5, "ShipId": 1})");
    const auto before = std::filesystem::current_path();
    std::filesystem::current_path(_folder.Path);
    TextDatabase database({R"({"ItemType": 6, "Id": 1})"}, ".");
    database.LookForMods();
    EXPECT_TRUE(database.TryLoad("mod", _error)) << _error;
    database.SaveShipBuild(5);
    std::filesystem::current_path(before);
    EXPECT_NE(Read("mod/build.json").find("Components"), std::string::npos);
}

TEST_F(Mods, LinksInAModLeadNowhere) {
    const TemporaryFolder elsewhere;
    Engine::WriteFile(elsewhere.Path / "ship.json", R"({"ItemType": 6, "Id": 8})");
    Engine::WriteFile(elsewhere.Path / "letter", "mine");
    Add("mod/settings.json", Settings);
    Add("mod/build.json", R"({"ItemType": 8, "Id": 5, "ShipId": 3})");
    std::filesystem::create_directory_symlink(elsewhere.Path, Path("mod/out"));
    std::filesystem::create_directory_symlink(".", Path("mod/again"));
    std::filesystem::create_symlink(elsewhere.Path / "letter", Path("mod/build.json.tmp"));
    std::filesystem::create_symlink("circle", Path("circle"));
    _database.LookForMods();
    ASSERT_TRUE(_database.TryLoad("mod", _error)) << _error;
    EXPECT_EQ(_database.Find<Ship>(8), nullptr);
    _database.SaveShipBuild(5);
    EXPECT_EQ(Engine::ReadFile(elsewhere.Path / "letter"), "mine");
}

TEST_F(Mods, ASoundThatHasGoneIsLoggedAndSilent) {
    Add("mod/settings.json", Settings);
    Add("mod/boom.wav", "sound");
    _database.LookForMods();
    ASSERT_TRUE(_database.TryLoad("mod", _error)) << _error;
    std::filesystem::remove(Path("mod/boom.wav"));
    EXPECT_NO_THROW(EXPECT_EQ(_database.GetAudioClip("boom"), std::nullopt));
    EXPECT_NE(_log.Lines().find("Cannot read " + Path("mod/boom.wav")), std::string::npos);
}

TEST_F(Mods, AFaultyModLeavesTheBuiltInDatabaseToLoad) {
    Add("twice/settings.json", Settings);
    Add("twice/a.json", R"({"ItemType": 6, "Id": 7})");
    Add("twice/b.json", R"({"ItemType": 6, "Id": 7})");
    Add("broken/a.json", "{");
    Add("stray.txt", "no mod");
    Add("void.mod", "");
    _database.LookForMods();
    const std::string cause = "\n[^\n]+\n";
    EXPECT_THAT(_log.Take(),
                testing::MatchesRegex("invalid mod file - " + Path("stray.txt") + cause + "invalid mod file - " +
                                      Path("void.mod") + cause + "invalid database - " + Path("broken") + cause));
    EXPECT_FALSE(_database.TryLoad("twice", _error));
    EXPECT_THAT(_log.Take(), HasSubstr(_error));
    EXPECT_EQ(_error, "Duplicate Ship ID - 7 (" + Path("twice/b.json") + ")");
    EXPECT_EQ(_database.Find<Ship>(1), nullptr);

    EXPECT_FALSE(_database.TryLoad("nobody", _error));
    EXPECT_EQ(_error, "Mod nobody is not found");
    _database.LoadDefault();
    EXPECT_EQ(_database.Find<Ship>(1)->Name, "old");
    EXPECT_EQ(_database.Id(), "");
}

TEST_F(Mods, AFolderIsPackedIntoAFileThatIsTheSameMod) {
    Add("folder/id", "Packed mod\r\npacked\r\n");
    Add("folder/settings.json", Settings);
    Add("folder/a/ship.json", R"({"ItemType": 6, "Id": 1, "Name": "from a folder"})");
    Add("folder/b.json", "\xEF\xBB\xBF"
                         R"({"ItemType": 6, "Id": 2, "Name": "wide"})");
    Add("folder/German.xml", "<resources/>");
    Add("folder/hull.PNG", std::string("\0picture", 8));
    Add("folder/boom.ogg", "sound");
    const auto pack = ProjectFolder() + "/tools/pack_mod.py '" + Path("folder") + "' '" + Path("packed.mod") + "'";
    ASSERT_EQ(std::system(pack.c_str()), 0);

    std::filesystem::remove_all(Path("folder"));
    std::ofstream(Path("video.mp4")).close();
    std::filesystem::resize_file(Path("video.mp4"), std::uintmax_t(1) << 36); // It takes no room, but minutes to read.
    _database.LookForMods();
    EXPECT_THAT(_log.Take(), HasSubstr("invalid mod file"));
    ASSERT_TRUE(_database.TryLoad("packed", _error)) << _error;
    EXPECT_EQ(_log.Lines(), "");
    EXPECT_EQ(_database.Name(), "Packed mod");
    EXPECT_EQ(_database.Find<Ship>(1)->Name, "from a folder");
    EXPECT_EQ(_database.Find<Ship>(2)->Name, "wide");
    EXPECT_EQ(_database.GetLocalization("German"), "<resources/>");
    EXPECT_EQ(_database.GetImage("hull.png"), std::string("\0picture", 8));
    EXPECT_EQ(_database.GetAudioClip("boom"), "sound");
}

TEST_F(Mods, AnArchiveSkipsWhatItCannotUse) {
    auto writer = Header("Archive", "archive");
    AddRecord(writer, R"({"ItemType": 6, "Id": 1, "Name": "first"})");
    writer.WriteByte(7); // no such thing
    AddRecord(writer, R"({"ItemType": 6, "Id": 1, "Name": "second"})");
    for (const auto& [tag, name] : {std::pair(2, "hull.png"), std::pair(3, "German"), std::pair(5, "boom")}) {
        writer.WriteByte(static_cast<std::uint8_t>(tag));
        writer.WriteString(name);
        writer.WriteString("data");
    }
    writer.WriteByte(1);
    writer.WriteInt(1 << 30); // cut off
    Add("archive.mod", Archive(std::move(writer)));
    _database.LookForMods();

    EXPECT_TRUE(_database.TryLoad("archive", _error)) << _error;
    const auto log = _log.Lines();
    EXPECT_NE(log.find("Duplicate Ship ID - 1"), std::string::npos);
    EXPECT_EQ(std::count(log.begin(), log.end(), '\n'), 2) << log;
    EXPECT_EQ(_database.Find<Ship>(1)->Name, "first");
    EXPECT_EQ(_database.Find<Ship>(3)->Name, "kept");
    EXPECT_EQ(_database.GetImage("Hull.png"), "data");
    EXPECT_FALSE(_database.IsEditable());
}

TEST_F(Mods, AFolderWhoseNameCannotNameASavedGameNeedsAnId) {
    for (const auto& name : {std::string("a\\b"), std::string(240, 'x')}) {
        Add(name + "/settings.json", Settings);
        _database.LookForMods();
        EXPECT_THAT(_log.Take(), HasSubstr("A mod's id cannot be")) << name;
        Add(name + "/id", "Long\nshort\n");
        _database.LookForMods();
        EXPECT_TRUE(_database.TryLoad("short", _error)) << _error;
        std::filesystem::remove_all(Path(name));
    }
}

TEST_F(Mods, ArchivesCannotNameFilesElsewhereNorCrashTheGame) {
    for (const auto* id : {"../savegame", "a\\b", "..", "a\nb"}) {
        Add("evil.mod", Archive(Header("Evil", id)));
        EXPECT_FALSE(_database.TryAddModFromFile(Path("evil.mod"))) << id;
        EXPECT_THAT(_log.Take(), HasSubstr("A mod's id cannot be"));
    }

    // The oldest archives have no magic, and count as version 1.0.
    ByteWriter old;
    old.WriteString("Old");
    old.WriteString("old");
    Add("old.mod", Archive(std::move(old), false));
    EXPECT_EQ(ArchiveSource(Path("old.mod")).Version(), Version());

    auto writer = Header("Archive", "archive");
    AddRecord(writer, R"({"ItemType": 6, "Id": 1, "Layout": "4104", "Barrels": [{"Position": {"x": 1}}]})");
    const auto plain = writer.Take();
    struct Receiver : ContentReceiver {
        void LoadJson(const std::string&, const std::string& text) override { TextDatabase({text}); }
        void LoadLocalization(const std::string&, std::string) override {}
        void LoadImage(const std::string&, MediaFile) override {}
        void LoadAudioClip(const std::string&, MediaFile) override {}
    } receiver;
    const auto read = [&](const std::string& file) {
        Add("damaged.mod", file);
        ArchiveSource(Path("damaged.mod")).LoadContent(receiver);
    };
    ReadDamaged(plain, [&](const Common::Bytes& bytes) {
        ByteWriter damaged;
        damaged.Write(bytes);
        read(Archive(std::move(damaged)));
    });
    ByteWriter whole;
    whole.Write(plain);
    const auto file = Archive(std::move(whole));
    ReadDamaged({file.begin(), file.end()}, [&](const Common::Bytes& bytes) { read({bytes.begin(), bytes.end()}); });
}

std::string Repeat(const std::string& text, int count) {
    std::string all;
    for (int i = 0; i < count; ++i) all += text;
    return all;
}

TEST_F(Mods, ASmallArchiveThatUnpacksIntoTooMuchIsRefusedByName) {
    const struct {
        std::string Record;
        int Copies;
        const char* Excess;
    } cases[] = {
        {R"({"ItemType": 6, "Barrels": [)" + Repeat("{},", 1'100'000) + "{}]}", 1, "1000000 objects and lists"},
        {R"({"ItemType": 6, "Barrels": [)" + Repeat("0,", 100'000) + "0]}", 60, "5000000 values"},
        {"{" + Repeat(R"("key": {"a": ":"}, )", 300) + R"("ItemType": 6})", 1, "250 keys in one object"},
        {Repeat("[", 100'000), 1, "1000 levels of nesting"},
        {"", 100'001, "100000 files"},
    };
    for (const auto& [record, copies, excess] : cases) {
        auto writer = Header("Bomb", "bomb");
        for (int i = 0; i < copies; ++i) AddRecord(writer, record);
        Add("bomb.mod", Archive(std::move(writer)));
        _database.LookForMods();
        EXPECT_FALSE(_database.TryLoad("bomb", _error));
        EXPECT_EQ(_error, std::string("The mod Bomb has more than ") + excess);
        EXPECT_LT(_log.Take().size(), 200u);
    }

    // A folder is parsed as soon as it is found.
    Add("deep/a.json", Repeat("[", 100'000));
    _database.LookForMods();
    EXPECT_THAT(_log.Take(), HasSubstr("The mod deep has more than 1000 levels of nesting"));
}

TEST_F(Mods, AFloodOfFaultyRecordsEndsInOneLine) {
    auto writer = Header("Flood", "flood");
    AddRecord(writer,
              R"({"ItemType": 6, "Id": 1, "Name": ")" + Repeat(R"([{\":,)", 2000) + "\"}"); // Text counts for nothing.
    for (int i = 0; i < 5000; ++i) AddRecord(writer, "");
    Add("flood.mod", Archive(std::move(writer)));
    _database.LookForMods();
    EXPECT_TRUE(_database.TryLoad("flood", _error)) << _error;
    EXPECT_THAT(_log.Lines(), testing::EndsWith("The mod Flood has 5000 faulty records\n"));
    EXPECT_EQ(std::ranges::count(_log.Lines(), '\n'), 101);
}

TEST_F(Mods, AFormulaThatTakesTooLongIsGivenUpAndNamesItsMod) {
    Add("slow/settings.json", Settings);
    Add("slow/galaxy.json",
        R"json({"ItemType": 101,
            "EnemyLevel": "IF(distance < 1, 1, MAX(EnemyLevel(distance - 1), EnemyLevel(distance - 1)))"})json");
    _database.LookForMods();
    ASSERT_TRUE(_database.TryLoad("slow", _error)) << _error;
    const auto& level = _database.Settings<GalaxySettings>().EnemyLevel;
    EXPECT_EQ(level(5), 1);
    EXPECT_EQ(level(12), 0);
    EXPECT_THAT(_log.Lines(), testing::EndsWith("it takes too many steps (mod slow)\n"));
}

} // namespace
