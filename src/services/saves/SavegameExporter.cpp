#include "services/saves/SavegameExporter.h"

#include "common/Trace.h"
#include "engine/platform/Files.h"

namespace Services {

// The game itself is written and not a copy of its file, which is older when the disk is full.
void SavegameExporter::Export(GameData& game, std::function<void(ExportResult)> receiver) {
    const auto write = [&game, receiver](const std::filesystem::path& place) {
        if (place.empty()) return receiver(ExportResult::Cancelled);
        try {
            Engine::WriteFile(place, SaveStorage::ToFile(game));
        } catch (const std::exception& error) {
            Common::EngineLog().LogException(error);
            return receiver(ExportResult::Error);
        }
        receiver(ExportResult::Success);
    };
    if (!_dialog.PickPlace(_storage.MainFile().filename().string(), write)) receiver(ExportResult::Cancelled);
}

} // namespace Services
