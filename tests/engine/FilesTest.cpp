#include "engine/Files.h"
#include "engine/KeyValueStore.h"
#include "TemporaryFolder.h"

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

TEST(KeyValueStore, StartsAnewWhenTheFileIsDamaged) {
    const TemporaryFolder folder;
    WriteFile(folder.Path / "settings", "{\"volume\": 0.");
    KeyValueStore store(folder.Path / "settings");
    EXPECT_FALSE(store.Has("volume"));
}

} // namespace
