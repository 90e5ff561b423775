#pragma once

#include "database/records/Settings.h"

#include <algorithm>
#include <cmath>

namespace Constructor {

// How a ship moves with its engines. Turns are in degrees.
struct EngineStats {
    float Propulsion; // acceleration
    float Velocity;
    float TurnRate; // angular acceleration
    float AngularVelocity;
    float VelocityLimit; // of every ship
    float AngularVelocityLimit;

    EngineStats(float enginePower, float turnRate, float shipWeight, int shipCellCount,
                const GameDatabase::ShipSettings& settings)
        : VelocityLimit(settings.MaxVelocity),
          AngularVelocityLimit(Degrees * settings.MaxAngularVelocity) {
        const int size = std::max(shipCellCount, 1); // a mod's hull may have no cells at all
        const float root = std::sqrt(shipWeight);
        Propulsion = std::min(100 * enginePower / (shipWeight * size), settings.MaxAcceleration);
        Velocity = std::min(50 * enginePower / (root * size), settings.MaxVelocity);
        TurnRate =
            Degrees * std::min(200 * turnRate / (std::pow(shipWeight, 1.5f) * size), settings.MaxAngularAcceleration);
        AngularVelocity = Degrees * std::min(50 * turnRate / (root * size), settings.MaxAngularVelocity);
    }

    bool IsNull() const { return Propulsion <= 0.0001f && TurnRate <= 0.0001f; }

private:
    static constexpr float Degrees = 30; // in one unit of the settings
};

} // namespace Constructor
