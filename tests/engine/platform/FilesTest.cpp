#include "engine/platform/Files.h"
#include "common/streams/Base64.h"
#include "engine/platform/Compression.h"
#include "engine/platform/KeyValueStore.h"
#include "engine/Timer.h"
#include "support/ExpectedErrors.h"
#include "support/Mutation.h"
#include "support/TemporaryFolder.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

TEST(Files, AWriteReplacesTheWholeFileOrNothing) {
    const TemporaryFolder folder;
    const auto path = folder.Path / "deep" / "file";
    EXPECT_EQ(ReadFile(path), std::nullopt);
    WriteFile(path, "a long first version");
    WriteFile(path, "second");
    EXPECT_EQ(ReadFile(path), "second");

    std::filesystem::create_directories(folder.Path / "deep" / "file.tmp"); // nothing can be written beside it
    EXPECT_THROW(WriteFile(path, "third"), std::exception);
    EXPECT_EQ(ReadFile(path), "second");

    WriteFile(folder.Path / "empty", Common::Bytes());
    EXPECT_EQ(ReadFile(folder.Path / "empty"), "");
}

TEST(Files, AssetsAreFoundByNameAndNothingElseIs) {
    const TemporaryFolder folder;
    for (const auto* name : {"assets/Texts/b.xml", "assets/Texts/a.xml", "assets/Texts/More/0.xml", "secret.txt"})
        WriteFile(folder.Path / name, name);
    const Assets assets(folder.Path / "assets");
    EXPECT_EQ(assets.Read("texts/A"), "assets/Texts/a.xml");
    EXPECT_EQ(assets.Read("../secret"), std::nullopt);

    std::string order;
    for (const auto& file : assets.List("Texts")) order += file.stem().string();
    EXPECT_EQ(order, "ab0");
}

TEST(KeyValueStore, KeepsEachKindUnderAnyKey) {
    const TemporaryFolder folder;
    {
        KeyValueStore store(folder.Path / "settings");
        store.Set("", "under no name");
        store.Set("volume", 0.1f);
        store.Set("whole", 2.0f);
        store.Set("count", -3);
        store.Set("gone", 1);
        store.Delete("gone");
    }
    const KeyValueStore store(folder.Path / "settings");
    EXPECT_EQ(store.GetString(""), "under no name");
    EXPECT_EQ(store.GetFloat("volume"), 0.1f);
    EXPECT_EQ(store.GetFloat("whole"), 2.0f);
    EXPECT_EQ(store.GetInt("count"), -3);
    EXPECT_EQ(store.GetInt("volume"), std::nullopt);
    EXPECT_FALSE(store.Has("gone"));
}

TEST(KeyValueStore, StartsAnewWhenTheFileIsDamagedAndKeepsThatForMending) {
    const ExpectedErrors errors{"The settings can't be read"};
    const TemporaryFolder folder;
    const auto file = folder.Path / "settings.json";
    for (const std::string damaged : {"{\"volume\": 0.", "{\"arena\": \"me\",}"}) {
        WriteFile(file, damaged);
        KeyValueStore store(file);
        EXPECT_FALSE(store.Has("volume"));
        store.Set("volume", 1);
        store.Flush();
        EXPECT_EQ(ReadFile(store.DamagedFile()), damaged);
        EXPECT_EQ(KeyValueStore(file).DamagedFile(), "");
    }
    EXPECT_EQ(ListFiles(folder.Path).size(), 3u);

    const std::string settings = R"({"": "text\u0041", "count": -3, "list": [1, {"a": null}], "volume": 0.1})";
    ReadDamaged({settings.begin(), settings.end()}, [&](const Common::Bytes& bytes) {
        WriteFile(file, bytes);
        KeyValueStore(file).Set("count", 1);
    });
}

TEST(Compression, PacksWhatABase64TextThenCarries) {
    for (std::size_t length : {0, 1, 2, 3, 1000}) {
        const Common::Bytes bytes(length, 0xFB);
        const auto text = Common::ToBase64(Compress(bytes));
        EXPECT_EQ(Decompress(Common::FromBase64(text), 10000), bytes);
        EXPECT_EQ(Common::FromBase64(Common::ToBase64(bytes)), bytes);
    }
    EXPECT_EQ(Common::ToBase64(Common::Bytes{0xFB, 0xFF}), "+/8=");
    EXPECT_EQ(Common::FromBase64("-_8"), (Common::Bytes{0xFB, 0xFF}));
    EXPECT_THROW(Common::FromBase64("a b"), std::exception);
    EXPECT_THROW(Decompress(Common::Bytes{1, 2, 3}, 100), std::exception);
    EXPECT_EQ(Decompress(Compress(Common::Bytes(100000)), 5000).size(), 5000u);
}

TEST(Timer, TheIntervalBeginsAnewWithAPause) {
    Time time;
    Timer timer(time, 10);
    time.Advance(4);
    EXPECT_EQ(timer.TimeLeft(), 6);
    time.SetScale(0);
    EXPECT_EQ(timer.TimeLeft(), 10);
    time.SetScale(1);
    time.Advance(10);
    EXPECT_TRUE(timer.Triggered());
    EXPECT_EQ(timer.GetElapsedTimeAndUpdate(), 10);
    EXPECT_FALSE(timer.Triggered());
}

} // namespace
