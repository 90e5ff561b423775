#include "screens/settings/SavedGameSettings.h"

#include "gui/windows/GuiManager.h"
#include "services/text/Localization.h"
#include "session/SessionData.h"
#include "world/game/saves/GameDataManager.h"

#include <chrono>
#include <ctime>
#include <utility>

using Services::CloudStorageStatus;
using Services::SavedGame;

namespace Screens {
namespace {

std::string LocalTimeText(std::chrono::system_clock::time_point time) {
    const auto seconds = std::chrono::system_clock::to_time_t(time);
    const auto* local = std::localtime(&seconds);
    char text[64];
    return {text, local ? std::strftime(text, sizeof text, "%Y-%m-%d %H:%M", local) : 0};
}

} // namespace

SavedGameSettings::SavedGameSettings(Form& window, std::string_view name, Engine::Context& context)
    : Form(window, name),
      _cloud(context),
      _gameData(context),
      _windows(context),
      _session(context),
      _texts(context) {
    _selection.OnChanged = [this](int) { Refresh(); };
    _newName.OnChanged = [this](const std::string&) { _newGame.Set(true); };
    _newName.OnEndEdit = [this](const std::string& text) {
        if (text.empty()) ProposeName();
        _newGame.Set(true); // also for whoever only looked at the name
    };

    _save.OnClick = [this] { SaveGame(); };
    _load.OnClick = [this] {
        Confirm("$LoadGameConfirmation", [this](const SavedGame& game) { _gameData.LoadGameFromCloud(game); });
    };
    _delete.OnClick = [this] {
        Confirm("$DeleteGameConfirmation", [this](const SavedGame& game) { _cloud.Delete(game); });
    };
    _refresh.OnClick = [this] { _cloud.Synchronize(); };

    _subscriptions += context.Get<Services::CloudSavedGamesReceivedSignal>().Subscribe([this] {
        if (IsShown()) ShowGames();
    });
    _subscriptions += context.Get<Services::CloudStorageStatusChangedSignal>().Subscribe([this](CloudStorageStatus) {
        if (IsShown()) Refresh();
    });
}

void SavedGameSettings::Enabled() {
    ProposeName();
    ShowGames();
    if (_cloud.Status() == CloudStorageStatus::NotReady) _cloud.Synchronize();
}

void SavedGameSettings::ProposeName() {
    _newName.Set(_texts.GetString("$SavedGameDefaultName", LocalTimeText(std::chrono::system_clock::now())));
}

void SavedGameSettings::ShowGames() {
    _games = _cloud.Games();
    _list.Show(_games, [](SavedGameItem& item, const SavedGame& game) {
        item.Title.Set(game.Name);
        item.Time.Set(LocalTimeText(game.ModificationTime));
    });
    _empty.SetActive(_games.empty());
    _newGame.SetSilently(true);
    Refresh();
}

void SavedGameSettings::Refresh() {
    const bool isIdle = _cloud.Status() == CloudStorageStatus::Idle;
    _listArea.SetActive(isIdle);
    _waiting.SetActive(_cloud.Status() == CloudStorageStatus::Synchronizing);
    _error.Set(_cloud.LastErrorMessage());
    _error.SetActive(!_cloud.LastErrorMessage().empty());

    // Before a game has begun, there is nothing that could be worth the copy that it would replace.
    _save.SetInteractable(isIdle && _session.IsGameStarted() && (SelectedGame() || _newGame.IsOn()));
    _load.SetInteractable(isIdle && SelectedGame());
    _delete.SetInteractable(isIdle && SelectedGame());
}

const SavedGame* SavedGameSettings::SelectedGame() const {
    const int index = _selection.Value() - 1;
    return index >= 0 && index < std::ssize(_games) ? &_games[static_cast<std::size_t>(index)] : nullptr;
}

// The action gets a copy, because the list may be filled anew while the question stands.
void SavedGameSettings::Confirm(const std::string& question, std::function<void(const SavedGame&)> action) {
    if (const auto* selected = SelectedGame())
        _windows.ShowConfirmationDialog(question, [action = std::move(action), game = *selected] { action(game); });
}

void SavedGameSettings::SaveGame() {
    if (_newGame.IsOn() && !_newName.Get().empty()) {
        _gameData.SaveGameToCloud(_newName.Get());
        return _selection.Set(-1); // The other half of a double click would make a second copy.
    }
    Confirm("$SaveGameConfirmation", [this](const SavedGame& game) { _gameData.SaveGameToCloud(game); });
}

} // namespace Screens
