/*
 * Turns orders into changes of a body's velocity and spin, step by step. A ship's engine rebuilds
 * its working data from its stats, lets the modifications change them and only then thrusts,
 * brakes and turns, so a device's effect must be applied anew in each step. The drone engine keeps
 * this sequence but has its own energy test, thrust and turning. The starbase and null engines
 * ignore orders and let the motion fade toward a fixed spin or rest.
 */
#include "combat/motion/Engines.h"

#include "combat/motion/Body.h"
#include "combat/ships/Modifications.h"

using Constructor::EngineStats;

namespace Combat {
namespace {

constexpr float Negligible = 0.001f;

// Unlike `std::clamp` it takes a negative limit, which a mod's engine may have.
float Limit(float value, float limit) {
    // A negative limit is itself the result: with -2, a value of 5 stays 5 in the max and becomes
    // -2 in the min.
    return std::min(std::max(value, -limit), limit);
}

void DampFlight(float elapsedTime, Body& body) {
    if (body.Velocity().SquaredLength() >= Negligible) body.ApplyAcceleration(-body.Velocity() * elapsedTime);
}

} // namespace

ShipEngine::ShipEngine(const EngineStats& stats, const EngineStats& statsWithoutEnergy)
    : _stats(stats),
      _statsWithoutEnergy(statsWithoutEnergy) {
    Refresh(_stats, {});
}

void ShipEngine::Update(float elapsedTime, Body& body, const Orders& orders, const Modifications& modifications) {
    _data.Course = orders.Course;
    _data.Throttle = orders.Throttle;
    // Without power the limits keep their last values and the body drifts on, neither braked nor
    // turned.
    if (!CanWork(orders.HasEnergy)) {
        _data.Throttle = 0;
        return;
    }
    Refresh(orders.HasEnergy ? _stats : _statsWithoutEnergy, modifications);
    _forwardAcceleration = _data.Throttle > 0.01f ? Accelerate(elapsedTime, body) : 0;

    if (const float speed = body.Velocity().Length(); _data.Deceleration > 0 && speed >= Negligible)
        body.ApplyAcceleration(-(body.Velocity() / speed) * _data.Deceleration * elapsedTime);

    if (_data.Course)
        Steer(elapsedTime, body);
    else if (std::abs(body.AngularVelocity()) > 0.01f)
        body.ApplyAngularAcceleration(Limit(-body.AngularVelocity(), _data.TurnRate * elapsedTime));
}

void ShipEngine::Refresh(const EngineStats& stats, const Modifications& modifications) {
    _data.AngularVelocity = stats.AngularVelocity;
    _data.Velocity = stats.Velocity;
    _data.TurnRate = stats.TurnRate;
    _data.Propulsion = stats.Propulsion;
    _data.Deceleration = 0;
    modifications.Apply(_data);
    // The caps come after the modifications, so no device can lift a speed above them.
    _data.Velocity = std::min(_data.Velocity, stats.VelocityLimit);
    _data.AngularVelocity = std::min(_data.AngularVelocity, stats.AngularVelocityLimit);
}

float ShipEngine::Accelerate(float elapsedTime, Body& body) const {
    const auto heading = Direction(body.Rotation());
    // The target is never below the present forward speed. Flying at (12, 3) along x with a limit
    // of 10, the difference is (0, -3), and the push only takes out the sideways drift.
    const float requiredSpeed = std::max(Dot(body.Velocity(), heading), _data.Velocity);
    const auto difference = heading * requiredSpeed - body.Velocity();
    const float length = difference.Length();
    if (length < Negligible) return 0;
    // From rest at full throttle the push is the whole propulsion, and it shrinks with the
    // difference. The second divisor caps it at twice the propulsion and keeps a Velocity of 0
    // from dividing by 0.
    const auto push = difference / std::max(_data.Velocity, length * 0.5f) * _data.Propulsion * _data.Throttle;
    body.ApplyAcceleration(push * elapsedTime);
    return Dot(push, heading);
}

void ShipEngine::Steer(float elapsedTime, Body& body) const {
    const float spin = body.AngularVelocity();
    const float angle = DeltaAngle(body.Rotation(), *_data.Course);
    const bool spinsAway = (spin < 0 && angle > 0) || (spin > 0 && angle < 0);
    const float stillToGo = spinsAway ? 360 - std::abs(angle) : std::abs(angle);
    // Stopping takes spin * spin / (2 * TurnRate) degrees, and braking begins at twice that: a
    // spin of 60 at a rate of 60 needs 30 degrees and brakes below 60.
    const bool mustBrake = stillToGo < 120 && stillToGo < spin * spin / _data.TurnRate;
    body.ApplyAngularAcceleration(mustBrake ? Limit(-spin, _data.TurnRate * elapsedTime)
                                            : SpinChange(elapsedTime, angle, spin));
}

// Up to one and a half times its turning speed, a ship still gains a tenth of its rate.
float ShipEngine::SpinChange(float elapsedTime, float angle, float spin) const {
    // Positive means turning toward the course. With a limit of 100, a spin of 90 gains the full
    // rate, 120 a tenth of it and 150 nothing.
    const float spinToward = angle < 0 ? -spin : spin;
    if (spinToward >= 1.5f * _data.AngularVelocity) return 0;
    const float rate = spinToward < _data.AngularVelocity ? _data.TurnRate : 0.1f * _data.TurnRate;
    return Limit(angle, rate * elapsedTime);
}

float DroneEngine::Accelerate(float elapsedTime, Body& body) const {
    const auto heading = Direction(body.Rotation());
    if (_data.Velocity <= Dot(body.Velocity(), heading)) return 0;
    const float acceleration = _data.Throttle * _data.Propulsion;
    // The test above leaves a forward part in the difference, so there is a direction to
    // normalize. The thrust doesn't weaken as the difference shrinks.
    body.ApplyAcceleration(Normalized(heading * _data.Velocity - body.Velocity()) * acceleration * elapsedTime);
    return acceleration;
}

float DroneEngine::SpinChange(float elapsedTime, float angle, float spin) const {
    const float spinToward = angle < 0 ? -spin : spin;
    return spinToward < _data.AngularVelocity ? Limit(angle, _data.TurnRate * elapsedTime) : 0;
}

StarbaseEngine::StarbaseEngine(float angularVelocity) : _angularVelocity(angularVelocity) {
    _data.AngularVelocity = std::abs(angularVelocity);
}

void StarbaseEngine::Update(float elapsedTime, Body& body, const Orders&, const Modifications&) {
    DampFlight(elapsedTime, body);
    // Each step closes only a share of the gap. With steps of 0.02 seconds, a gap under 0.05 is
    // left as it is.
    const float change = (_angularVelocity - body.AngularVelocity()) * elapsedTime;
    if (std::abs(change) >= Negligible) body.ApplyAngularAcceleration(change);
}

void NullEngine::Update(float elapsedTime, Body& body, const Orders&, const Modifications&) {
    DampFlight(elapsedTime, body);
    if (std::abs(body.AngularVelocity()) >= Negligible)
        body.ApplyAngularAcceleration(-body.AngularVelocity() * elapsedTime);
}

} // namespace Combat
