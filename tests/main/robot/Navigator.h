#pragma once

#include "common/math/Vector2.h"

#include <map>
#include <optional>

namespace Engine {
class Context;
}

namespace Galaxy {
class Encounters;
class StarMap;
} // namespace Galaxy

namespace Player {
class MotherShip;
}

namespace Robot {

// Chooses the next star. It keeps away from a star where it was beaten until it has won a few battles elsewhere,
// and for longer with each defeat there.
class Navigator {
public:
    Navigator(Engine::Context& game, int seed);

    // Where to go when no quest says so: to a base, a market or a beacon nearby, or else outward.
    int Explore() const;

    std::optional<int> StepToward(int goal) const; // none if no open star is nearer to it
    std::optional<int> StepToEasierBattle() const; // The present star is one if its guardians have let the player pass.

    void Shun(int starId);
    void OnVictory();
    void OnDefeat(int starId);
    bool IsOutmatched() const; // It should fall back to lower levels.

private:
    bool IsShunned(int starId) const;
    bool IsOpen(int starId) const;

    Engine::Context& _game;
    const Galaxy::StarMap& _map;
    const Player::MotherShip& _motherShip;
    const Galaxy::Encounters& _encounters;
    Common::Vector2 _heading;
    int _wins = 0;
    int _defeatsInARow = 0;
    int _levelOfDefeat = 0;
    std::map<int, int> _shunnedUntil; // a number of wins, by star
    std::map<int, int> _timesShunned; // by star
};

} // namespace Robot
