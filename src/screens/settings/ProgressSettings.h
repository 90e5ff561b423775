#pragma once

#include "common/Signal.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/interactive/TextField.h"
#include "engine/controls/layout/Form.h"
#include "screens/settings/FileChoice.h"

#include <filesystem>

namespace Game {
class DatabaseCodesProcessor;
class GameDataManager;
} // namespace Game
namespace Session {
class SessionData;
}

namespace Screens {

// The page where the player starts again, takes the game out as a file and back in, or redeems a mod's code.
class ProgressSettings : public Engine::Form {
public:
    ProgressSettings(Form& window, std::string_view name, Engine::Context& context);

protected:
    void Enabled() override { Refresh(); }

private:
    void Refresh();
    void RedeemCode();
    void DeleteProgress();
    void ExportProgress();
    void ImportProgress();
    void Import(const std::filesystem::path& file);

    Game::GameDataManager& _gameData;
    Game::DatabaseCodesProcessor& _codes;
    const Session::SessionData& _session;
    Gui::GuiManager& _windows;
    FileChoice _fileChoice;
    Common::Subscription _sessionCreated;

    Engine::Button _export{*this, "Export"};
    Engine::Button _import{*this, "Import"};
    Engine::Button _delete{*this, "DeleteProgress"};
    Engine::Control _codesArea{*this, "Codes"};
    Engine::TextField _code{*this, "CodeField"};
    Engine::Button _redeem{*this, "Redeem"};
    Engine::Text _codeNeedsGame{*this, "CodeNeedsGame"};
};

} // namespace Screens
