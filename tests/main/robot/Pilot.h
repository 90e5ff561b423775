#pragma once

#include "main/robot/Beginner.h"
#include "main/robot/Report.h"

#include <optional>

namespace Engine {
class Context;
}

namespace Game {
class FleetModel;
class ShipInfo;
} // namespace Game

namespace Robot {

class Clock;

// Flies the battle that has begun. The game's autopilot stands in for the player's hands, also on a ship that has
// none installed, and the hangar's first three ships take turns at opening a battle, so that all of them learn. A
// beginner has hands of their own, and takes the first ship.
class Pilot {
public:
    Pilot(Engine::Context& game, Clock& clock) : _game(game), _clock(clock) {}

    void PutBeginner(Beginner::Device device, int seed) { _beginner.emplace(_game, device, seed); }
    void StopThrusting() { _isStill = true; } // It only turns and fires from now on.

    bool IsBattleReady() const; // Its scene has been built.
    Battle Fight();

private:
    Game::ShipInfo& ChooseShip(Game::FleetModel& fleet) const;
    void Step(Engine::Context& scene);

    Engine::Context& _game;
    Clock& _clock;
    std::optional<Beginner> _beginner;
    bool _isStill = false;
    std::size_t _battles = 0;
};

} // namespace Robot
