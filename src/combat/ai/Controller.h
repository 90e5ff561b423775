#pragma once

#include "combat/Forward.h"

#include <functional>
#include <memory>

namespace Combat {

enum class ControllerStatus {
    Active,
    Idle, // Its ship is alive, but the controller does nothing.
    Dead, // The manager drops it.
};

// What every controller is told in a pass.
struct AiOptions {
    bool CeaseFire = false;
    bool DisableThreats = false;        // In a crowded battle, behaviour trees don't watch for incoming shots.
    float TimeSinceLastPlayerInput = 0; // in seconds, at the start of the pass
};

// The pilot of one ship. It is made on the main thread and updated on the worker, while the main thread only shows the
// finished canvas. So it may read and write units without a lock, but must touch neither graphics nor sound.
class Controller {
public:
    explicit Controller(Ship& ship);
    Controller(const Controller&) = delete;
    Controller& operator=(const Controller&) = delete;
    virtual ~Controller() = default;

    virtual ControllerStatus Status() const; // `Active` for as long as the ship is in the battle
    virtual void Update(float deltaTime, const AiOptions& options) = 0;

protected:
    Ship& _ship;

private:
    std::shared_ptr<Ship> _sharedShip; // The status is still asked after the ship has left the scene.
};

// Makes the controller for a ship that has all its systems.
using ControllerMaker = std::function<std::unique_ptr<Controller>(Ship&)>;

// Leaves its ship adrift.
class EmptyController : public Controller {
public:
    using Controller::Controller;

    ControllerStatus Status() const override;
    void Update(float, const AiOptions&) override {}
};

} // namespace Combat
