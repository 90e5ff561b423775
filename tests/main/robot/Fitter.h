#pragma once

#include <memory>

namespace Constructor {
class CommonShip;
}

namespace Engine {
class Context;
}

namespace Robot {

struct Report;

// Looks after the fleet: the best ships get the berths, and spare parts go where they make a ship stronger.
class Fitter {
public:
    Fitter(Engine::Context& game, Report& report) : _game(game), _report(report) {}

    void Refit();

    bool WouldGetBerth(const std::shared_ptr<Constructor::CommonShip>& ship) const; // as a clear gain

private:
    void FillHangar();
    void FitSpareParts(const std::shared_ptr<Constructor::CommonShip>& ship);

    Engine::Context& _game;
    Report& _report;
};

} // namespace Robot
