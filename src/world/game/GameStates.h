#pragma once

#include "engine/Context.h"
#include "world/game/StateMachine.h"

#include <memory>
#include <string>

namespace Game {

struct ReloadUiSignal : Common::Signal<> {}; // the language or the database has changed
struct OpenGameSettingsSignal : Common::Signal<> {};

// Makes the states that others ask for. Each call makes a new one.
class GameStateFactory : public Engine::Service {
public:
    explicit GameStateFactory(Engine::Context& context) : _context(context) {}

    std::shared_ptr<GameState> CreateInitializationState();
    std::shared_ptr<GameState> CreateMainMenuState();
    std::shared_ptr<GameState> CreateModalDialogState(std::string window, std::vector<Services::GameScene> scenes);
    std::shared_ptr<GameState> CreateGameSettingsState() {
        return CreateModalDialogState("Settings", {Services::GameScene::Settings});
    }

private:
    Engine::Context& _context;
};

} // namespace Game
