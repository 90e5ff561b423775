#pragma once

#include "engine/Context.h"
#include "engine/platform/FileDialog.h"
#include "services/saves/SaveStorage.h"

#include <functional>

namespace Services {

// Hands the saved game to the player as a file of his own, and takes such a file back.
class SavegameExporter : public Engine::Service {
public:
    explicit SavegameExporter(Engine::Context& context) : _storage(context), _dialog(context) {}

    void Export(std::function<void(bool success)> receiver);
    // The file's game takes the place of the one at hand, when it belongs to the same mod.
    void Import(GameData& game, const std::string& mod, std::function<void(ImportResult)> receiver);

private:
    SaveStorage& _storage;
    Engine::FileDialog& _dialog;
};

} // namespace Services
