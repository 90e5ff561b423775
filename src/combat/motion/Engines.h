#pragma once

#include "combat/Forward.h"
#include "constructor/stats/EngineStats.h"

#include <optional>

namespace Combat {

class Modifications;

// What an engine can do and is told to do in this step. Devices change it.
struct EngineData {
    float Velocity = 0;        // the highest forward speed
    float AngularVelocity = 0; // the highest turning speed
    float Propulsion = 0;      // the acceleration at full throttle
    float TurnRate = 0;        // the angular acceleration
    float Throttle = 0;        // 0 to 1
    float Deceleration = 0;
    std::optional<float> Course;
};

// Turns throttle and course into accelerations of a body.
class UnitEngine {
public:
    struct Orders {
        float Throttle = 0;
        std::optional<float> Course;
        bool HasEnergy = true;
    };

    virtual ~UnitEngine() = default;

    float MaxVelocity() const { return _data.Velocity; }
    float MaxAngularVelocity() const { return _data.AngularVelocity; }
    float Propulsion() const { return _data.Propulsion; }
    float TurnRate() const { return _data.TurnRate; }
    float Throttle() const { return _data.Throttle; }
    std::optional<float> Course() const { return _data.Course; }
    float ForwardAcceleration() const { return _forwardAcceleration; }

    virtual void Update(float elapsedTime, Body& body, const Orders& orders, const Modifications& modifications) = 0;

protected:
    EngineData _data;
    float _forwardAcceleration = 0;
};

// The engine of a ship. It never slows a ship that flies too fast along its heading, and may turn a little too fast.
class ShipEngine : public UnitEngine {
public:
    ShipEngine(const Constructor::EngineStats& stats, const Constructor::EngineStats& statsWithoutEnergy);
    void Update(float elapsedTime, Body& body, const Orders& orders, const Modifications& modifications) override;

protected:
    virtual bool CanWork(bool hasEnergy) const { return hasEnergy || !_statsWithoutEnergy.IsNull(); }
    virtual float Accelerate(float elapsedTime, Body& body) const; // It answers the forward acceleration.
    virtual float SpinChange(float elapsedTime, float angle, float spin) const;

private:
    void Refresh(const Constructor::EngineStats& stats, const Modifications& modifications);
    void Steer(float elapsedTime, Body& body) const;

    Constructor::EngineStats _stats;
    Constructor::EngineStats _statsWithoutEnergy;
};

// A simpler engine that needs energy and keeps strictly to its limits.
class DroneEngine : public ShipEngine {
public:
    explicit DroneEngine(const Constructor::EngineStats& stats) : ShipEngine(stats, stats) {}

private:
    bool CanWork(bool hasEnergy) const override { return hasEnergy; }
    float Accelerate(float elapsedTime, Body& body) const override;
    float SpinChange(float elapsedTime, float angle, float spin) const override;
};

// It takes no orders: the body comes to rest and settles at a constant spin.
class StarbaseEngine : public UnitEngine {
public:
    explicit StarbaseEngine(float angularVelocity);
    void Update(float elapsedTime, Body& body, const Orders&, const Modifications&) override;

private:
    float _angularVelocity;
};

// It takes no orders: the body comes to rest.
class NullEngine : public UnitEngine {
public:
    void Update(float elapsedTime, Body& body, const Orders&, const Modifications&) override;
};

} // namespace Combat
