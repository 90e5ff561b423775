#include "database/Database.h"
#include "engine/platform/Compression.h"
#include "main/random/RandomPlayer.h"
#include "main/random/Shortcuts.h"
#include "main/TestMod.h"
#include "services/saves/Scrambler.h"
#include "support/LogWatcher.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <iostream>

namespace {

constexpr int ShortRun = 1500;      // frames
constexpr int LongestGame = 20'000; // A longer run is several games, so that a failure is soon repeated.

int FromEnvironment(const char* name, int otherwise) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
}

// The guide's weapon and build, a code that gives money, and a talk in the small dialog of a star system.
ModFiles NewWeapon() {
    auto files = FilesOfTheGuide();
    files["codes.json"] =
        R"({"ItemType": 108, "Codes": [{"Code": 7, "Loot": {"Type": 2, "MinAmount": 9, "MaxAmount": 9}}]})";
    files["talk.json"] = R"({"ItemType": 15, "Id": 9001, "QuestType": 3, "StartCondition": 6, "Weight": 0.3, "Nodes": [
        {"Id": 1, "Type": 10, "RequiredView": 1, "Message": "Hello", "Actions": [{"TargetNode": 2, "ButtonText": "Bye"}]},
        {"Id": 2, "Type": 40}]})";
    return files;
}

void InstallFolder() {
    WriteMod("starfall", NewWeapon());
}

void InstallArchive() {
    constexpr std::uint8_t RecordTag = 1, TextsTag = 3;
    Common::ByteWriter writer;
    writer.WriteInt(0);
    for (const auto* nameAndId : {"Archive", "archive"}) writer.WriteString(nameAndId);
    for (const int version : {1, 7}) writer.WriteInt(version);
    for (const auto& [name, text] : NewWeapon()) {
        if (name == "id") continue;
        writer.WriteByte(name.ends_with(".json") ? RecordTag : TextsTag);
        if (name == "English.xml") writer.WriteString("English");
        writer.WriteString(text);
    }
    auto bytes = Engine::Compress(writer.Take());
    Services::Scrambler::Encrypt(bytes);
    Engine::WriteFile(Services::DataFolder() / "Mods" / "archive.mod",
                      "\x5E\xBA\x7A\xDA" + std::string(bytes.begin(), bytes.end()));
}

// A hull and its build in the words of version 1.0, with which the player sets out.
void InstallOldMod() {
    WriteMod("old", {{"hull.json", R"({"ItemType": 6, "Id": 9001, "Name": "Veteran", "ShipCategory": 1, "Faction": 1,
                          "IconImage": "brannoch_depot", "ModelImage": "brannoch_depot", "IconScale": 1, "ModelScale": 1.5,
                          "Layout": "040111111", "Barrels": [{"PlatformType": 2}],
                          "EngineSize": 0.5, "EnginePosition": {"x": -0.8}, "Regeneration": true})"},
                     {"build.json", R"({"ItemType": 8, "Id": 9001, "ShipId": 9001, "BuildFaction": -1})"},
                     {"faction.json", R"({"ItemType": 14, "Id": 40, "Name": "Elders", "Hostile": true})"},
                     {"galaxy.json", R"({"ItemType": 101, "StartingShipBuilds": [9001, 34]})"}});
}

constexpr auto NothingBuiltIn =
    R"({"ItemType": 102, "DatabaseVersion": 1, "DatabaseVersionMinor": 7, "UnloadOriginalDatabase": true})";

void InstallEmptyMod() {
    InstallMod("empty", {{"settings.json", NothingBuiltIn}});
}

void InstallOneShip() {
    InstallMod("lonely", {{"settings.json", NothingBuiltIn},
                          {"hull.json", R"({"ItemType": 6, "Id": 1, "Layout": "1"})"},
                          {"armor.json", R"({"ItemType": 100, "BaseArmorPoints": 10})"},
                          {"build.json", R"({"ItemType": 8, "Id": 1, "ShipId": 1})"},
                          {"galaxy.json", R"({"ItemType": 101, "StartingShipBuilds": [1]})"}});
}

struct Beginning {
    const char* Name;
    bool IsLate;
    const char* Mod = "";
    void (*Install)() = nullptr;
    std::vector<std::string> Complaints = {}; // the errors that tell the mod's author what is wrong with it
};

// The random player edits the builds of a mod in a folder, and may well leave them without a weapon.
const std::string BadBuild = "invalid build: ShipBuild_";
const std::string TooFewShips = "Challenge: no more ships";
const std::string NoStronghold = "The exploration settings name no";
const std::string OtherModsCopy = "Invalid mod id"; // It may choose another mod, and then load a copy from this one.

const Beginning Beginnings[] = {
    {"NewGame", false},
    {"LateGame", true},
    {"ModInAFolder", true, "starfall", InstallFolder, {BadBuild, OtherModsCopy}},
    {"ModInAnArchive", false, "archive", InstallArchive, {OtherModsCopy}},
    {"ModOfVersion1_0", true, "old", InstallOldMod, {BadBuild, OtherModsCopy}},
    {"ModWithoutContent", true, "empty", InstallEmptyMod, {TooFewShips, OtherModsCopy}},
    {"ModWithOneShip", true, "lonely", InstallOneShip, {BadBuild, TooFewShips, NoStronghold, OtherModsCopy}},
};

class RandomPlay : public testing::TestWithParam<Beginning> {};

TEST_P(RandomPlay, BreaksNothing) {
    const auto& beginning = GetParam();
    const int frames = FromEnvironment("MERIDIAN_RANDOM_FRAMES", ShortRun);
    const LogWatcher complaints([&](Common::LogKind, std::string_view line) {
        return std::ranges::any_of(beginning.Complaints,
                                   [&](const auto& text) { return line.find(text) != line.npos; });
    });
    const char* save = std::getenv("MERIDIAN_RANDOM_SAVE");
    Coverage coverage;
    int played = 0;
    for (int seed = FromEnvironment("MERIDIAN_RANDOM_SEED", 1); played < frames; ++seed) {
        RandomPlayer player(seed, coverage);
        if (beginning.Install) {
            beginning.Install();
            ChooseMod(beginning.Mod);
        }
        if (save) std::filesystem::copy_file(save, Services::DataFolder() / "savegame");
        player.BeginGame();
        ASSERT_EQ(player.Get<GameDatabase::Database>().Id(), beginning.Mod);
        if (beginning.IsLate) GrowRich(player, player.Random());
        player.Play(std::min(frames - played, LongestGame));
        played += player.FramesPlayed();
    }
    std::cout << "Frames played: " << played << "\n" << coverage.Report();
    EXPECT_TRUE(coverage.HasSeen("StarMap"));
}

INSTANTIATE_TEST_SUITE_P(From, RandomPlay, testing::ValuesIn(Beginnings),
                         [](const auto& test) { return test.param.Name; });

} // namespace
