#include "world/states/startup/InitializationState.h"

#include "common/Trace.h"
#include "database/Database.h"
#include "engine/audio/Sound.h"
#include "engine/FrameLoop.h"
#include "engine/platform/NativeWindow.h"
#include "engine/platform/Platform.h"
#include "gui/windows/GuiManager.h"
#include "services/audio/MusicPlayer.h"
#include "services/GameSettings.h"
#include "services/online/Account.h"
#include "services/text/Localization.h"
#include "world/game/DatabaseMusicPlaylist.h"
#include "world/game/saves/GameDataManager.h"
#include "world/states/GameStates.h"
#include "world/states/startup/DatabaseCheck.h"

#include <chrono>
#include <filesystem>

namespace Game {

const std::vector<InitializationState::Step> InitializationState::Steps = {
    &InitializationState::PrepareDevice, &InitializationState::FindMods,    &InitializationState::LoadDatabase,
    &InitializationState::LoadTexts,     &InitializationState::CheckMod,    &InitializationState::SignIn,
    &InitializationState::LoadGame,      &InitializationState::ChooseMusic, &InitializationState::OpenMainMenu,
};

InitializationState::InitializationState(Engine::Context& context)
    : GameState(context),
      _states(context),
      _window(context),
      _frames(context),
      _soundCard(context),
      _windows(context),
      _settings(context),
      _database(context),
      _localization(context),
      _account(context),
      _gameData(context),
      _music(context),
      _playlist(context) {}

void InitializationState::Update(float) {
    using Clock = std::chrono::steady_clock;
    if (!IsActive()) return;
    if (_nextStep == Steps.size()) return Unload(); // the main menu has left, and there is nothing else to show
    for (const auto begin = Clock::now();
         _nextStep < Steps.size() && Clock::now() - begin < std::chrono::milliseconds(10);) {
        try {
            (this->*Steps[_nextStep++])();
        } catch (const std::exception& error) {
            Common::EngineLog().LogException(error);
        }
    }
}

void InitializationState::PrepareDevice() {
    _frames.SetFrameRate(60);
    _frames.SetRunsInBackground(_settings.RunInBackground);
    _window.SetDetailed(_settings.QualityMode >= 0);
    for (const auto& line : Engine::DeviceDescription()) Common::EngineLog().Log(line);
}

// A file that is missing may come back with its disk. One that is no mod any more is forgotten.
void InitializationState::FindMods() {
    _database.LookForMods();
    for (const auto& file : std::vector(_settings.ExternalMods.Get())) {
        std::error_code unreadable;
        if (std::filesystem::exists(file, unreadable) && !_database.TryAddModFromFile(file))
            _settings.ExternalMods.Remove(file);
    }
}

void InitializationState::LoadDatabase() {
    if (const std::string mod = _settings.ActiveMod; !mod.empty() && _database.TryLoad(mod, _modError))
        Common::EngineLog().Log("Mod loaded - " + mod);
    else
        _database.LoadDefault();
}

void InitializationState::LoadTexts() {
    _localization.Initialize(_settings.Language, &_database, !_database.Id().empty());
}

void InitializationState::CheckMod() {
    if (_database.IsEditable()) CheckDatabase(_database);
}

void InitializationState::SignIn() {
    Common::EngineLog().Log(std::string("InitializationState: signin - ") + (_settings.SignedIn ? "True" : "False"));
    if (_settings.SignedIn) _account.SignIn();
}

void InitializationState::LoadGame() {
    _gameData.LoadSession();
}

void InitializationState::ChooseMusic() {
    _music.SetPlaylist(&_playlist);
    if (!_soundCard.Exists()) _windows.ShowMessage("$NoSound");
}

void InitializationState::OpenMainMenu() {
    // A mod whose records can't be read is not even found, so the search has the cause.
    if (const auto& cause = _database.ModSearchError(); !_modError.empty())
        _gameData.ReportModError(cause.empty() ? _modError : _modError + "\n" + cause);
    LoadStateAdditive(_states.CreateMainMenuState());
}

} // namespace Game
