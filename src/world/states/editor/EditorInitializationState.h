#pragma once

#include "world/states/StateMachine.h"

#include <filesystem>

namespace GameDatabase {
class Database;
}
namespace Gui {
class GuiManager;
}
namespace Services {
class GameSettings;
class Localization;
} // namespace Services

namespace Game {

class GameStateFactory;

// Starts the ship editor without the game, on the first build in a mod's folder. Leaving the editor comes back here, so
// the folder is read again with whatever its author has changed in the meantime.
class EditorInitializationState : public GameState {
public:
    EditorInitializationState(Engine::Context& context, std::filesystem::path folder);

    StateType Type() const override { return StateType::Initialization; }
    std::vector<Services::GameScene> RequiredScenes() const override { return {Services::GameScene::CommonGui}; }
    void Update(float elapsedTime) override;

protected:
    void OnLoad() override { _mustLoad = true; }

private:
    void OpenEditor();
    void Fail(const std::string& message);

    GameStateFactory& _states;
    Gui::GuiManager& _windows;
    const Services::GameSettings& _settings;
    Services::Localization& _localization;
    GameDatabase::Database& _database;
    QuitSignal& _quit;
    std::filesystem::path _folder;
    bool _mustLoad = false;
};

} // namespace Game
