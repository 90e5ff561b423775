#pragma once

#include "main/robot/Report.h"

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
// none installed. The hangar's first three ships take turns at opening a battle, so that all of them learn.
class Pilot {
public:
    Pilot(Engine::Context& game, Clock& clock) : _game(game), _clock(clock) {}

    bool IsBattleReady() const; // Its scene has been built.
    Battle Fight();

private:
    Game::ShipInfo& ChooseShip(Game::FleetModel& fleet) const;
    void Step(Engine::Context& scene);

    Engine::Context& _game;
    Clock& _clock;
    std::size_t _battles = 0;
};

} // namespace Robot
