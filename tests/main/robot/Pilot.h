#pragma once

#include "main/robot/Report.h"

namespace Engine {
class Context;
}

namespace Robot {

class Clock;

// Flies the battle that has begun. It sends in the ships in the hangar's order, and the game's autopilot stands in for
// the player's hands, also on a ship that has none installed.
class Pilot {
public:
    Pilot(Engine::Context& game, Clock& clock) : _game(game), _clock(clock) {}

    bool IsBattleReady() const; // Its scene has been built.
    Battle Fight();

private:
    void Step(Engine::Context& scene);

    Engine::Context& _game;
    Clock& _clock;
};

} // namespace Robot
