/*
 * Flies a small bot around its owner and repairs it in bursts. Each update sets the phase of the
 * cycle, steers, fires triggers when the phase changes and then repairs. Switched off, the bot
 * heads for the ship's centre and vanishes there, and it is destroyed when the ship is no longer
 * active.
 */
#include "combat/objects/companions/RepairBot.h"

#include "combat/objects/TakeHit.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "combat/views/View.h"

#include <cmath>
#include <utility>

namespace Combat {

namespace {
constexpr float CycleTime = 3;
constexpr float IdleTime = 2;     // at the beginning of each cycle
constexpr float OrbitSpeed = 120; // in degrees a second, on a circle of radius 1
constexpr int Jitter = 30;        // in degrees to either side, while it welds
constexpr float VelocityFactor = 0.75f;
constexpr float TurnFactor = 5;
} // namespace

RepairBot::RepairBot(Ship& owner, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view,
                     const Options& options)
    : AuxiliaryUnit(UnitClass::Drone, owner, std::move(body), std::move(view)),
      _options(options) {}

void RepairBot::OnCollision(Impact& impact, Unit&, const CollisionData&) {
    if (TakeHit(impact, Body(), _hitPoints)) Destroy();
}

void RepairBot::OnUpdatePhysics(float elapsedTime) {
    auto& ship = *Owner();
    if (!ship.IsActive()) return Destroy();

    _elapsedTime += elapsedTime;
    // At 7.5 seconds the cycle stands at 1.5 and the bot idles, at 8.5 it stands at 2.5 and the
    // bot repairs. With one second of work in three, a rate of 30 averages 10 a second.
    const bool isRepairing = Enabled() && std::fmod(_elapsedTime, CycleTime) > IdleTime;
    Fly(isRepairing);

    if (std::exchange(_isRepairing, isRepairing) != isRepairing)
        Triggers().Invoke(isRepairing ? ConditionType::OnActivate : ConditionType::OnDeactivate);
    if (isRepairing) ship.Affect({.Repair = _options.RepairRate * elapsedTime}, nullptr);

    if (!Enabled() && Distance(Body().WorldPosition(), ship.Body().WorldPosition()) <= Body().Scale()) Vanish();
}

void RepairBot::Fly(bool isRepairing) {
    const auto& ship = Owner()->Body();
    float facing = Angle(ship.WorldPosition() - Body().WorldPosition());
    if (isRepairing) facing += static_cast<float>(Scene().Random().Next(-Jitter, Jitter));

    auto position = ship.WorldPosition();
    // Dividing by the radius keeps the point's speed along the circle the same for every size: at
    // radius 2 it turns by 60 degrees a second.
    if (Enabled()) position += Direction(_elapsedTime * OrbitSpeed / _options.Radius) * _options.Radius;
    MoveTowards(position, facing, ship.WorldVelocity(), VelocityFactor, TurnFactor);
}

} // namespace Combat
