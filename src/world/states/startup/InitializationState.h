#pragma once

#include "world/states/StateMachine.h"

#include <string>
#include <vector>

namespace Engine {
class FrameLoop;
class SoundCard;
class NativeWindow;
} // namespace Engine
namespace GameDatabase {
class Database;
}
namespace Gui {
class GuiManager;
}
namespace Services {
class Account;
class GameSettings;
class Localization;
class MusicPlayer;
} // namespace Services

namespace Game {

class DatabaseMusicPlaylist;
class GameDataManager;
class GameStateFactory;

// Starts the game: content, language, player, main menu. It works for a short while in each frame, so that the loading
// screen moves, and stays below all other states to the end. What fails is logged, and the main menu still comes.
class InitializationState : public GameState {
public:
    explicit InitializationState(Engine::Context& context);

    StateType Type() const override { return StateType::Initialization; }
    std::vector<Services::GameScene> RequiredScenes() const override {
        return {Services::GameScene::Loader, Services::GameScene::CommonGui};
    }
    void Update(float elapsedTime) override;

private:
    using Step = void (InitializationState::*)();
    static const std::vector<Step> Steps;

    void PrepareDevice();
    void FindMods();
    void LoadDatabase();
    void LoadTexts();
    void CheckMod();
    void SignIn();
    void LoadGame();
    void ChooseMusic();
    void OpenMainMenu();

    GameStateFactory& _states;
    Engine::NativeWindow& _window;
    Engine::FrameLoop& _frames;
    Engine::SoundCard& _soundCard;
    Gui::GuiManager& _windows;
    Services::GameSettings& _settings;
    GameDatabase::Database& _database;
    Services::Localization& _localization;
    Services::Account& _account;
    GameDataManager& _gameData;
    Services::MusicPlayer& _music;
    DatabaseMusicPlaylist& _playlist;
    std::size_t _nextStep = 0;
    std::string _modError; // Why the chosen mod could not be loaded.
};

} // namespace Game
