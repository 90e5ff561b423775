#include "engine/platform/Files.h"
#include "Seconds.h"
#include "services/GameInfo.h"
#include "services/saves/SaveStorage.h"

#include <benchmark/benchmark.h>

using namespace Services;

namespace {

struct LongGame : GameData {
    GameIdentity Identity() const override { return Is; }
    Common::Bytes Serialize() override { return Common::Bytes(100000, 1); }
    bool TryDeserialize(const GameIdentity&, std::span<const std::uint8_t>) override { return false; }

    GameIdentity Is{.GameId = 1};
};

// Saving a game that has not changed, as a ratio to saving one that has. It writes no file.
void SaveUnchanged(benchmark::State& state) {
    DesktopSaveFolder folder(Services::DataFolder() / "Bench");
    SaveStorage storage(folder);
    LongGame game;
    double changed = 0, unchanged = 0, files = 0;
    for (auto _ : state) {
        ++game.Is.DataVersion;
        changed += Seconds([&] { storage.Save(game); });
        if (!std::filesystem::remove(storage.MainFile())) throw std::logic_error("A changed game was not written");
        unchanged += Seconds([&] { storage.Save(game); });
        files += std::filesystem::exists(storage.MainFile());
    }
    state.counters["ratio"] = unchanged / changed;
    state.counters["files"] = files;
}
BENCHMARK(SaveUnchanged)->Unit(benchmark::kMillisecond)->Iterations(3); // each save writes a line of the log

} // namespace
