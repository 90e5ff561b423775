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
        : Propulsion(std::min(100 * enginePower / (shipWeight * shipCellCount), settings.MaxAcceleration)),
          Velocity(std::min(50 * enginePower / (std::sqrt(shipWeight) * shipCellCount), settings.MaxVelocity)),
          TurnRate(Degrees * std::min(200 * turnRate / (std::pow(shipWeight, 1.5f) * shipCellCount),
                                      settings.MaxAngularAcceleration)),
          AngularVelocity(
              Degrees * std::min(50 * turnRate / (std::sqrt(shipWeight) * shipCellCount), settings.MaxAngularVelocity)),
          VelocityLimit(settings.MaxVelocity),
          AngularVelocityLimit(Degrees * settings.MaxAngularVelocity) {}

    bool IsNull() const { return Propulsion <= 0.0001f && TurnRate <= 0.0001f; }

private:
    static constexpr float Degrees = 30; // in one unit of the settings
};

} // namespace Constructor
