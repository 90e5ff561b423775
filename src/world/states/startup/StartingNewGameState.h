#pragma once

#include "world/states/StateMachine.h"

namespace Game {

// Turns an empty session into a game: starts its clock, fills the tank, and hands out the first goods and ships.
void SetUpNewGame(Engine::Context& context);

// Sets up a new game and makes way for the next state at once.
class StartingNewGameState : public GameState {
public:
    StartingNewGameState(Engine::Context& context, std::shared_ptr<GameState> starMap)
        : GameState(context),
          _context(context),
          _starMap(std::move(starMap)) {}

    StateType Type() const override { return StateType::StartingNewGame; }

protected:
    void OnLoad() override {
        SetUpNewGame(_context);
        LoadState(std::move(_starMap));
    }

private:
    Engine::Context& _context;
    std::shared_ptr<GameState> _starMap;
};

} // namespace Game
