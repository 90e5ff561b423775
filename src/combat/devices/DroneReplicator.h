#pragma once

#include "combat/ships/System.h"

#include <optional>

namespace Combat {

// Counts down build cycles, and hands each to the first drone bay of its ship that misses a drone.
class DroneReplicator : public System {
public:
    // The speed is in cycles a second. The first cycle runs from the start.
    DroneReplicator(const Ship& ship, float speed) : System(-1, {}), _ship(ship), _speed(speed) { Start(); }

    void Start(); // A running cycle goes on.
    float BuildTime() const { return 1 / _speed; }

    bool CanBeActivated() const override { return false; }
    float Cooldown() const override;

private:
    void OnUpdatePhysics(float elapsedTime) override;

    const Ship& _ship;
    const float _speed;
    std::optional<float> _timeLeft; // none while it is idle
};

} // namespace Combat
