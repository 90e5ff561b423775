#include "engine/platform/Files.h"
#include "services/GameInfo.h"
#include "services/saves/SaveStorage.h"
#include "support/Figures.h"

#include <benchmark/benchmark.h>

using namespace Services;

namespace {

struct LongGame : GameData {
    GameIdentity Identity() const override { return Is; }
    Common::Bytes Serialize() override { return Common::Bytes(100000, 1); }
    bool TryDeserialize(const GameIdentity&, std::span<const std::uint8_t>) override { return false; }

    GameIdentity Is{.GameId = 1};
};

void SaveUnchanged(benchmark::State& state) {
    DesktopSaveFolder folder(Services::DataFolder() / "Bench");
    SaveStorage storage(folder);
    LongGame game;
    int files = 0;
    for (auto _ : state) {
        ++game.Is.DataVersion;
        storage.Save(game);
        if (std::filesystem::file_size(storage.MainFile()) < 100000)
            throw std::logic_error("A changed game was not written");
        Engine::WriteFile(storage.MainFile(), "untouched");
        storage.Save(game);
        files += Engine::ReadFile(storage.MainFile()) != "untouched";
    }
    AtMost(0, "Saves: files written for an unchanged game", files);
}
BENCHMARK(SaveUnchanged)->Iterations(3);

} // namespace
