#include "services/saves/SavegameExporter.h"

#include "common/Trace.h"
#include "engine/platform/FileDialog.h"
#include "engine/platform/Files.h"

namespace Services {

void SavegameExporter::Export(std::function<void(bool success)> receiver) {
    const auto source = _storage.MainFile();
    const auto write = [source, receiver](const std::filesystem::path& place) {
        const auto bytes = place.empty() ? std::nullopt : Engine::ReadBytes(source);
        bool done = false;
        try {
            if (bytes) Engine::WriteFile(place, *bytes);
            done = bytes.has_value();
        } catch (const std::exception& error) {
            Common::EngineLog().LogException(error);
        }
        receiver(done);
    };
    if (!_dialog.PickPlace(source.filename().string(), write)) receiver(false);
}

void SavegameExporter::Import(GameData& game, const std::string& mod, std::function<void(ImportResult)> receiver) {
    const auto read = [this, &game, mod, receiver](const std::filesystem::path& file) {
        receiver(_storage.Import(game, mod, file));
    };
    if (!_dialog.PickFile(read)) receiver(ImportResult::Error);
}

} // namespace Services
