#pragma once

#include "engine/controls/interactive/TextField.h"
#include "gui/widgets/BreathingBackground.h"
#include "gui/windows/Screen.h"
#include "screens/menu/CreditsRoll.h"

namespace Engine {
class Time;
}
namespace GameDatabase {
class Database;
struct ShipBuild;
} // namespace GameDatabase
namespace Game {
enum class StateType;
struct OpenGameSettingsSignal;
struct OpenShipEditorSignal;
struct QuitSignal;
struct StartQuickBattleSignal;
} // namespace Game
namespace Gui {
class GuiManager;
}
namespace Session {
class SessionData;
}
namespace Services {
class GameSettings;
class ResourceLocator;
} // namespace Services

namespace Screens {

// The build that a mod's author wants to edit: the one whose id is the text's first number, or else the first there is.
const GameDatabase::ShipBuild* FindBuildToEdit(const GameDatabase::Database& database, std::string_view text);

// The first screen. It only passes on what the player wants; the main menu's state does the work.
class MainMenu : public Gui::Screen {
public:
    explicit MainMenu(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;
    void Tick(float elapsedTime) override;

private:
    void UpdateButtons();
    void OnDatabaseLoaded();
    void OnStateChanged(Game::StateType state);
    void OpenConstructor();
    void OnDifficultyChosen(Gui::WindowExitCode choice);

    GameDatabase::Database& _database;
    const Session::SessionData& _session;
    const Engine::Time& _time;
    Services::ResourceLocator& _resources;
    Services::GameSettings& _gameSettings;
    Gui::GuiManager& _windows;
    Game::StartQuickBattleSignal& _startQuickBattle;
    Game::OpenGameSettingsSignal& _openSettings;
    Game::OpenShipEditorSignal& _openShipEditor;
    Game::QuitSignal& _quit;
    Common::Subscriptions _subscriptions;
    bool _isInFront = true; // no other screen covers it

    Engine::Control _animatedBackground{*this, "AnimatedBackground"};
    Gui::BreathingBackground _sky{*this, "Sky"};
    Engine::Control _ships{*this, "Ships"};
    Picture _backgroundImage{*this, "BackgroundImage"};
    Button _startGame{*this, "StartGame"};
    Button _continueGame{*this, "ContinueGame"};
    Engine::Control _menu{*this, "Menu"};
    Button _quickBattle{*this, "QuickBattle"};
    Button _constructor{*this, "Constructor"};
    Engine::TextField _editorText{*this, "EditorText"};
    Button _reloadDatabase{*this, "ReloadDatabase"};
    Button _encyclopedia{*this, "OpenEncyclopedia"};
    Button _settings{*this, "Settings"};
    Button _exit{*this, "Exit"};
    Button _privacy{*this, "Privacy"};
    CreditsRoll _credits{*this, "Credits"};
    Text _version{*this, "Version"};
};

} // namespace Screens
