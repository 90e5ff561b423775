/*
 * Each physics step works out where the mount lies now and steers the satellite there, with a
 * heading that a subclass can change through Course.
 */
#include "combat/objects/companions/Satellite.h"

#include "combat/ships/Ship.h"
#include "combat/views/View.h"

namespace Combat {

namespace {
constexpr float SatelliteVelocityFactor = 0.75f;
constexpr float SatelliteTurnFactor = 3;
} // namespace

Satellite::Satellite(Ship& owner, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view,
                     const Mount& mount)
    : Unit(owner.Scene(), {UnitClass::Drone, owner.Side(), &owner}, std::move(body), std::move(view)),
      _mount(mount) {}

void Satellite::OnUpdatePhysics(float elapsedTime) {
    if (Owner()->State() == UnitState::Destroyed) return Destroy();
    if (Owner()->State() == UnitState::Inactive) return Vanish();

    const auto& ship = Owner()->Body();
    // The mount turns with the ship: at (2, 0), on a ship at (10, 0) that has turned by 180
    // degrees, it lies at (8, 0). Course gets this goal, not the satellite's present place.
    const auto position = ship.WorldPosition() + Transform(_mount.Position, ship.WorldRotation());
    const float rotation = ship.WorldRotation() + Course(position, elapsedTime);
    MoveTowards(position, rotation, ship.WorldVelocity(), SatelliteVelocityFactor, SatelliteTurnFactor);
}

void Satellite::OnUpdateView(float) {
    View()->Color = Owner()->Features().Color();
}

} // namespace Combat
