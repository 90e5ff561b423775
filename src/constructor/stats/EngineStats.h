#pragma once

#include "database/records/Settings.h"

#include <algorithm>
#include <cmath>

namespace Constructor {

// How a ship moves with its engines. Turns are in degrees.
struct EngineStats {
    float Propulsion; // acceleration
    float Velocity;
    float TurnRateInUnits; // angular acceleration; units are those of the settings and of descriptions
    float AngularVelocityInUnits;
    float TurnRate;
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
        const auto inertia = static_cast<float>(std::pow(static_cast<double>(shipWeight), 1.5));
        TurnRateInUnits = std::min(200 * turnRate / (inertia * size), settings.MaxAngularAcceleration);
        AngularVelocityInUnits = std::min(50 * turnRate / (root * size), settings.MaxAngularVelocity);
        TurnRate = Degrees * TurnRateInUnits;
        AngularVelocity = Degrees * AngularVelocityInUnits;
    }

    bool IsNull() const { return Propulsion <= 0.0001f && TurnRate <= 0.0001f; }

private:
    static constexpr float Degrees = 30; // in one unit of the settings
};

} // namespace Constructor
