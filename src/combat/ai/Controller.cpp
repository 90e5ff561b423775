#include "combat/ai/Controller.h"

#include "combat/ships/Ship.h"

namespace Combat {

Controller::Controller(Ship& ship) : _ship(ship), _sharedShip(Share(&ship)) {}

ControllerStatus Controller::Status() const {
    return _ship.IsActive() && !_ship.IsDisposed() ? ControllerStatus::Active : ControllerStatus::Dead;
}

ControllerStatus EmptyController::Status() const {
    return Controller::Status() == ControllerStatus::Dead ? ControllerStatus::Dead : ControllerStatus::Idle;
}

} // namespace Combat
