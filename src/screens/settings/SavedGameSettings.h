#pragma once

#include "engine/controls/display/Blinker.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/interactive/TextField.h"
#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/scrolling/List.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "services/saves/CloudStorage.h"

#include <functional>
#include <string>
#include <vector>

namespace Game {
class GameDataManager;
}
namespace Gui {
class GuiManager;
}
namespace Services {
class Localization;
}
namespace Session {
class SessionData;
}

namespace Screens {

// The page with the named copies of the game. The first row of its list stands for a new copy.
class SavedGameSettings : public Engine::Form {
public:
    SavedGameSettings(Form& window, std::string_view name, Engine::Context& context);

protected:
    void Enabled() override;

private:
    struct SavedGameItem : Engine::Form {
        Engine::Text Title{*this, "Title"};
        Engine::Text Time{*this, "Time"};
    };

    void ShowGames();
    void Refresh();
    void ProposeName();
    const Services::SavedGame* SelectedGame() const;
    void Confirm(const std::string& question, std::function<void(const Services::SavedGame&)> action);
    void SaveGame();

    Services::CloudStorage& _cloud;
    Game::GameDataManager& _gameData;
    Gui::GuiManager& _windows;
    const Session::SessionData& _session;
    const Services::Localization& _texts;
    Common::Subscriptions _subscriptions;
    std::vector<Services::SavedGame> _games; // As the list shows them.

    Engine::ScrollView _listArea{*this, "ListArea"};
    Engine::ToggleGroup _selection{*this, "Selection"};
    Engine::Toggle _newGame{*this, "NewSavedGame"};
    Engine::TextField _newName{*this, "NewName"};
    Engine::List<SavedGameItem> _list{*this, "Games"};
    Engine::Text _empty{*this, "Empty"};
    Engine::Blinker _waiting{*this, "Waiting"};
    Engine::Text _error{*this, "ErrorText"};
    Engine::Button _save{*this, "Save"};
    Engine::Button _load{*this, "Load"};
    Engine::Button _delete{*this, "Delete"};
    Engine::Button _refresh{*this, "Refresh"};
};

} // namespace Screens
