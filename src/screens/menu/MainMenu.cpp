#include "screens/menu/MainMenu.h"

#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "database/records/Builds.h"
#include "database/records/InterfaceSettings.h"
#include "engine/platform/Platform.h"
#include "engine/Time.h"
#include "gui/windows/GuiManager.h"
#include "services/GameInfo.h"
#include "services/GameSettings.h"
#include "services/ResourceLocator.h"
#include "session/SessionData.h"
#include "world/game/saves/GameDataManager.h"
#include "world/states/CampaignSignals.h"
#include "world/states/GameStates.h"

#include <charconv>
#include <cmath>

namespace Screens {

const GameDatabase::ShipBuild* FindBuildToEdit(const GameDatabase::Database& database, std::string_view text) {
    text.remove_prefix(std::min(text.find_first_of("0123456789"), text.size()));
    if (int id = 0; std::from_chars(text.data(), text.data() + text.size(), id).ec == std::errc())
        if (const auto* build = database.Find<GameDatabase::ShipBuild>(id)) return build;
    const auto builds = database.All<GameDatabase::ShipBuild>();
    return builds.empty() ? nullptr : builds.front();
}

MainMenu::MainMenu(Engine::Context& context)
    : Screen(context),
      _database(context),
      _session(context),
      _time(context),
      _resources(context),
      _gameSettings(context),
      _windows(context),
      _startQuickBattle(context),
      _openSettings(context),
      _openShipEditor(context),
      _quit(context) {
    _quickBattle.OnClick = [this] {
        _windows.OpenWindow("SelectDifficultyDialog", Gui::WindowArgs(),
                            [this](Gui::WindowExitCode choice) { OnDifficultyChosen(choice); });
    };
    _constructor.OnClick = [this] { OpenConstructor(); };
    _encyclopedia.OnClick = [&open = context.Get<Game::OpenStarloreSignal>()] { open.Fire(); };
    _settings.OnClick = [this] { _openSettings.Fire(); };
    _privacy.OnClick = [this] { Engine::OpenUrl(_gameSettings.PrivacyPage); };
    _startGame.OnClick = _continueGame.OnClick = [&start = context.Get<Game::StartGameSignal>()] { start.Fire(); };
    _reloadDatabase.OnClick = [this, &games = context.Get<Game::GameDataManager>()] {
        games.LoadMod(std::string(_database.Id()), true); // The id is copied, because loading replaces it.
    };
    _exit.OnClick = [this] { _quit.Fire(); };
    _subscriptions += _database.DatabaseLoaded.Subscribe([this] { OnDatabaseLoaded(); });
    _subscriptions += context.Get<Session::SessionCreatedSignal>().Subscribe([this] { UpdateButtons(); });
    _subscriptions +=
        context.Get<Game::GameStateChangedSignal>().Subscribe([this](Game::StateType state) { OnStateChanged(state); });
}

void MainMenu::Opened(const Gui::WindowArgs&) {
    _version.Set(std::string(Services::GameVersion) + " (build " + std::to_string(Services::BuildNumber) + ")");
    _editorText.Set(_gameSettings.EditorText.Get());
    _privacy.SetActive(!_gameSettings.PrivacyPage.Get().empty());
    OnDatabaseLoaded();
}

void MainMenu::OnDatabaseLoaded() {
    const auto& settings = _database.Settings<GameDatabase::UiSettings>();
    const auto image = _resources.GetSprite(settings.MainMenuBackgroundImage);
    _backgroundImage.Set(image);
    _backgroundImage.SetActive(static_cast<bool>(image));
    _animatedBackground.SetActive(!image);
    _credits.SetActive(!settings.NoCreditsText);
    UpdateButtons();
}

// Controls are drawn over the world, so the backdrop has to make way for the encyclopedia's scene.
void MainMenu::OnStateChanged(Game::StateType state) {
    _isInFront = state == Game::StateType::MainMenu;
    const float opacity = state == Game::StateType::Starlore ? 0 : 1;
    _animatedBackground.SetOpacity(opacity);
    _backgroundImage.SetOpacity(opacity);
}

void MainMenu::UpdateButtons() {
    _startGame.SetActive(!_session.IsGameStarted());
    _continueGame.SetActive(_session.IsGameStarted());
    _constructor.SetActive(_database.IsEditable());
    _reloadDatabase.SetActive(_database.IsEditable());
}

void MainMenu::OnDifficultyChosen(Gui::WindowExitCode choice) {
    using enum Gui::WindowExitCode;
    _gameSettings.EditorText = _editorText.Get();
    if (choice == Option1 || choice == Option2) _startQuickBattle.Fire(choice == Option1, _editorText.Get());
}

void MainMenu::OpenConstructor() {
    _gameSettings.EditorText = _editorText.Get();
    if (const auto* build = FindBuildToEdit(_database, _editorText.Get()))
        _openShipEditor.Fire(Constructor::CommonShip::CreateForEditor(*build, _database));
}

void MainMenu::Tick(float elapsedTime) {
    Screen::Tick(elapsedTime);

    // The menu steps back while the settings lie over it.
    const float target = _isInFront ? 1 : 0;
    const float step = elapsedTime / 0.15f;
    const float opacity = _menu.Opacity() + std::clamp(target - _menu.Opacity(), -step, step);
    _menu.SetOpacity(opacity);
    _menu.SetPointers(_isInFront);

    // Ships hang in space, but never quite still; the far ones move less.
    const auto time = static_cast<float>(_time.UnscaledSinceStart());
    float phase = 0;
    for (auto* ship : _ships.Children()) {
        const float size = ship->Width() / 400;
        ship->SetShift({std::sin(time * 0.21f + phase) * 14 * size, std::sin(time * 0.33f + phase * 2) * 9 * size});
        phase += 2.1f;
    }
}

} // namespace Screens
