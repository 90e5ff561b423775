#include "services/saves/SaveStorage.h"
#include "support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <string>

namespace {

struct GrowingGame : Services::GameData {
    Services::GameIdentity Identity() const override { return {.GameId = 7, .DataVersion = std::int64_t(Text.size())}; }
    Common::Bytes Serialize() override { return {Text.begin(), Text.end()}; }
    bool TryDeserialize(const Services::GameIdentity&, std::span<const std::uint8_t> bytes) override {
        Text.assign(bytes.begin(), bytes.end());
        return true;
    }

    std::string Text;
};

// The disk works on one state of the game while the player is already changing the next.
TEST(Saving, TheGameGoesOnWhileItIsWritten) {
    const TemporaryFolder folder;
    Services::DesktopSaveFolder files(folder.Path);
    Services::SaveStorage storage(files);
    GrowingGame game;
    for (int save = 0; save < 20; ++save) {
        game.Text += "progress ";
        storage.BeginSaving(game);
        for (int change = 0; change < 1000; ++change) game.Text += '.';
    }
    EXPECT_TRUE(storage.Save(game));

    GrowingGame loaded;
    EXPECT_TRUE(Services::SaveStorage(files).TryLoad(loaded, ""));
    EXPECT_TRUE(loaded.Text.starts_with(game.Text)); // a checksum may follow
}

} // namespace
