/*
 * Counts one cycle down, then stays idle until a bay that misses a drone calls `Start` again, so a
 * drone with extra cycles needs several starts.
 */
#include "combat/devices/DroneReplicator.h"

#include "combat/devices/DroneBay.h"
#include "combat/ships/Ship.h"

namespace Combat {

void DroneReplicator::Start() {
    if (!_timeLeft) _timeLeft = BuildTime();
}

float DroneReplicator::Cooldown() const {
    // An empty optional compares less than any number, so an idle replicator gives 0.
    return _timeLeft > 0.0f ? std::min(*_timeLeft * _speed, 1.0f) : 0;
}

void DroneReplicator::OnUpdatePhysics(float elapsedTime) {
    if (!_timeLeft) return;
    *_timeLeft -= elapsedTime;
    if (*_timeLeft > 0) return;

    _timeLeft.reset();
    const auto& systems = _ship.Systems();
    for (int i = 0; i < systems.Count(); ++i)
        if (auto* bay = systems.As<DroneBay>(i); bay && bay->TryRestoreDrone()) return;
}

} // namespace Combat
