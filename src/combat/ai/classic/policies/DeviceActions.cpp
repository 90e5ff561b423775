/*
 * Each function here returns a closure that keeps the device indices and, on a step, reads the
 * context and writes orders to the controls. The two boosts read the thrust that earlier policies
 * have ordered, so they have to come later in a strategy. The kamikaze and ramming actions steer
 * for a point of interception worked out at the ship's top speed, and leave the turning and
 * thrusting to FlyAlong.
 */
#include "combat/ai/classic/policies/DeviceActions.h"

#include "combat/ai/AttackHelpers.h"
#include "combat/ai/classic/policies/Piloting.h"
#include "combat/ai/ThreatList.h"

namespace Combat::Classic {
namespace {

constexpr float MinThrustToBoost = 0.9f;
constexpr float MaxSpeedToBoost = 10;
constexpr float MinQuietTimeToRepair = 5;

// Where the ship would meet the enemy at its top speed.
std::optional<Common::Geometry::Interception> Intercept(const Ship& ship, const Ship& enemy) {
    return Common::Geometry::GetTargetPosition(enemy.Body().Position(), enemy.Body().Velocity(), ship.Body().Position(),
                                               ship.Engine().MaxVelocity());
}

} // namespace

Action ActivateDeviceAction(int device, State<float> timer) {
    return [=](Context& context, ShipControls& controls) {
        controls.ActivateSystem(device);
        if (timer) *timer = context.CurrentTime;
    };
}

Action BoostAction(int device) {
    return [=](Context& context, ShipControls& controls) {
        // Only speed along the nose counts: a ship that drifts backward at 20 has a forward speed
        // of -20 and may still boost.
        if (controls.Thrust() >= MinThrustToBoost && ForwardSpeed(context.Ship) <= MaxSpeedToBoost)
            controls.ActivateSystem(device);
    };
}

Action BoostWithTeleportAction(int device) {
    return [=](Context& context, ShipControls& controls) {
        const auto course = context.Ship.Controls().Course();
        // Without a course the ship counts as on course. The limit of 10 degrees is tighter than
        // the 30 at which FlyAlong starts to thrust, so full thrust alone isn't enough.
        const bool isOnCourse = !course || CourseError(context.Ship, *course) < 10;
        if (controls.Thrust() >= MinThrustToBoost && isOnCourse) controls.ActivateSystem(device);
    };
}

Action RepairAction(int device) {
    return [=](Context& context, ShipControls& controls) {
        // Without a threat list the ship doesn't count as safe, and no repair starts.
        const bool isSafe = context.Threats && context.Threats->TimeToHit() >= MinQuietTimeToRepair;
        if (isSafe && context.Ship.Stats().Armor.Percentage() < 1) controls.ActivateSystem(device);
    };
}

Action ShieldAction(int device) {
    return [=](Context& context, ShipControls& controls) {
        if (!context.Threats) return;
        Vector2 danger;
        // Each threat counts by its direction alone, however far away it is: one at 0 degrees and
        // one at 90 give a course of 45.
        for (const auto& threat : context.Threats->Units()) danger += Normalized(OffsetTo(context.Ship, *threat));
        const float course = Angle(danger);
        controls.SetCourse(course);
        if (CourseError(context.Ship, course) < 90) controls.ActivateSystem(device);
    };
}

Action TeleportAction() {
    return [](Context&, ShipControls&) {};
}

Action KamikazeAction(int detonator) {
    return [=](Context& context, ShipControls& controls) {
        const auto& ship = context.Ship;
        const auto& enemy = *context.Enemy;
        // The ship gives itself up only if it has no more armour than the enemy has armour and
        // shield: 50 against 30 + 20 goes ahead, 51 doesn't.
        if (ship.Stats().Armor.Value() > enemy.Stats().Armor.Value() + enemy.Stats().Shield.Value()) return;

        // Looks one second ahead at the present velocities, so the detonator is started before the
        // ships touch.
        if (DistanceAfter(1, ship, enemy) <= TouchingDistance(ship, enemy)) {
            controls.ActivateSystem(detonator);
            controls.SetThrust(0);
        } else if (const auto hit = Intercept(ship, enemy)) {
            FlyAlong(Angle(hit->Position - ship.Body().Position()), ship, controls);
        }
    };
}

Action RammingAction(State<bool> isRamming, int fortification, int accelerator) {
    return [=](Context& context, ShipControls& controls) {
        const auto& ship = context.Ship;
        // An early return here leaves the flag as the last step set it.
        if (AttackHelpers::CantDetectTarget(ship, context.Enemy)) return;
        const auto hit = Intercept(ship, *context.Enemy);
        *isRamming = hit.has_value();
        if (!hit) return;

        if (FlyAlong(Angle(hit->Position - ship.Body().Position()), ship, controls))
            controls.ActivateSystem(accelerator);
        // The fortification waits for the last second before the impact, whichever way the ship
        // faces.
        if (hit->TimeInterval < 1) controls.ActivateSystem(fortification);
    };
}

} // namespace Combat::Classic
