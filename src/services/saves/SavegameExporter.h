#pragma once

#include "engine/Context.h"
#include "engine/platform/FileDialog.h"
#include "services/saves/SaveStorage.h"

#include <functional>

namespace Services {

enum class ExportResult { Success, Error, Cancelled };

// Hands the game to the player as a file of his own, which `SaveStorage::Import` takes back.
class SavegameExporter : public Engine::Service {
public:
    explicit SavegameExporter(Engine::Context& context) : _storage(context), _dialog(context) {}

    void Export(GameData& game, std::function<void(ExportResult)> receiver);

private:
    const SaveStorage& _storage;
    Engine::FileDialog& _dialog;
};

} // namespace Services
