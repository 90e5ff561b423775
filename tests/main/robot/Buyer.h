#pragma once

#include "world/player/markets/Inventory.h"

#include <optional>
#include <set>

namespace Engine {
class Context;
}

namespace Robot {

class Fitter;
struct Report;

// Trades wherever a market is open to the player: it sells what the fleet has no use for, and buys fuel and ships.
class Buyer {
public:
    Buyer(Engine::Context& game, Fitter& fitter, Report& report) : _game(game), _fitter(fitter), _report(report) {}

    void Trade(); // at the present star

    // A market that it knows, near enough for a detour, with a ship that it wants and can pay.
    std::optional<int> MarketWorthAVisit() const;

private:
    Player::SharedInventory MarketAt(int starId) const; // none if there is none, or it is closed to the player
    std::optional<Player::Product> BestShip(Player::Inventory& market) const;
    void Sell(Player::Inventory& goods);
    void Refuel(Player::Inventory& market);

    Engine::Context& _game;
    Fitter& _fitter;
    Report& _report;
    std::set<int> _knownMarkets;
};

} // namespace Robot
