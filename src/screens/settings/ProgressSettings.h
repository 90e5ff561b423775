#pragma once

#include "engine/controls/interactive/Button.h"
#include "engine/controls/layout/Form.h"

namespace Engine {
class Context;
}
namespace Game {
class GameDataManager;
}
namespace Gui {
class GuiManager;
}

namespace Screens {

// The page where the player starts again, or takes the game out as a file and back in.
class ProgressSettings : public Engine::Form {
public:
    ProgressSettings(Form& window, std::string_view name, Engine::Context& context);

private:
    void DeleteProgress();
    void ExportProgress();
    void ImportProgress();

    Game::GameDataManager& _gameData;
    Gui::GuiManager& _windows;

    Engine::Button _export{*this, "Export"};
    Engine::Button _import{*this, "Import"};
    Engine::Button _delete{*this, "DeleteProgress"};
};

} // namespace Screens
