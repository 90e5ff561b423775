#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/scrolling/List.h"
#include "gui/widgets/Widget.h"
#include "screens/settings/FileChoice.h"

#include <filesystem>
#include <string>

namespace Game {
class GameDataManager;
struct ReloadUiSignal;
} // namespace Game
namespace GameDatabase {
class Database;
}
namespace Services {
class GameSettings;
}

namespace Screens {

// The page that lists the mods. The player chooses one, or adds one from a file.
class ModSettings : public Gui::Widget {
public:
    ModSettings(Form& window, std::string_view name, Engine::Context& context);

protected:
    void Enabled() override { Refresh(); }

private:
    struct ModInfoItem : Engine::Form {
        Engine::Button Choose{*this, "Choose"};
        Engine::Picture ActiveMark{*this, "ActiveMark"};
    };

    void Refresh();
    bool IsActiveMod(const std::string& id) const;
    void OnModSelected(const std::string& id);
    void OnFileSelected(const std::filesystem::path& file);

    GameDatabase::Database& _database;
    Services::GameSettings& _settings;
    Game::GameDataManager& _gameData;
    Game::ReloadUiSignal& _reloadUi;
    Gui::GuiManager& _windows;
    FileChoice _fileChoice;

    Engine::List<ModInfoItem> _mods{*this, "ModList"};
    Engine::Text _error{*this, "ModError"};
    Engine::Text _folder{*this, "ModFolder"};
    Engine::Button _findModFile{*this, "FindModFile"};
};

} // namespace Screens
