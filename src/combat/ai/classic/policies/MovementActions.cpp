/*
 * These actions steer by course and thrust. Those that follow, escape or hold a distance give no
 * orders once the movement is locked, so the order of policies is their priority; avoiding and
 * waiting skip that check. KeepDistance serves both enemies and the mother ship, and shares Orbit
 * with the flight around a fixed point. Where IsFastEnough is asked, a ship that already moves
 * well along the wanted direction gets no order and coasts.
 */
#include "combat/ai/classic/policies/MovementActions.h"

#include "combat/ai/classic/policies/Piloting.h"
#include "combat/ai/Helpers.h"
#include "combat/ai/ThreatList.h"
#include "combat/units/Scene.h"

namespace Combat::Classic {
namespace {

// At these shares of its top speed a ship stops accelerating.
constexpr float ChaseSpeed = 0.95f;
constexpr float OrbitSpeed = 0.75f;

bool IsFastEnough(const Ship& ship, Vector2 direction, float shareOfTopSpeed) {
    // Only the part of the velocity along the direction counts. At a top speed of 10, a ship that
    // flies at 10 but 60 degrees off has a share of 0.5.
    return Dot(ship.Body().Velocity(), direction) >= shareOfTopSpeed * ship.Engine().MaxVelocity();
}

// From outside the circle the ship flies along a tangent, and from inside outward. With a positive spin it keeps the
// centre on its right.
void Orbit(const Ship& ship, Vector2 toCenter, float radius, int spin, float shareOfTopSpeed, ShipControls& controls) {
    const float distance = toCenter.Length();
    const float bearing = Angle(toCenter);
    // With a radius of 10, a ship at 20 steers 30 degrees off the centre, which is the tangent. On
    // the circle the turn is 90, at 5 it is 112.5 and at the centre 135, so the course doesn't
    // jump as the ship crosses the circle.
    const float turn = distance > radius ? AngularRadius(radius, distance) : (radius - distance) * 45 / radius + 90;
    const bool turnsLeft = spin != 0 ? spin > 0 : DeltaAngle(ship.Body().Rotation(), bearing) < 0;
    const float course = turnsLeft ? bearing + turn : bearing - turn;
    // With radius and distance both 0 the turn is 0 / 0, and a course that isn't a number must not
    // reach the controls.
    if (std::isfinite(course) && !IsFastEnough(ship, Direction(course), shareOfTopSpeed))
        FlyAlong(course, ship, controls);
}

void KeepDistance(const Ship& ship, const Ship& other, float min, float max, int spin, ShipControls& controls) {
    if (controls.MovementLocked()) return;
    const auto offset = OffsetTo(ship, other);
    // The limits are gaps between edges, while Orbit works with centres. With scales of 2 and 4, a
    // minimum of 5 becomes 8.
    const float inner = min + TouchingDistance(ship, other);
    const float outer = max + TouchingDistance(ship, other);
    const float distance = offset.Length();
    // Inside the band the ship gets no order. From either side it steers by the inner circle. The
    // spin is negated, so a positive one keeps the other ship on the left.
    if (distance < inner || distance > outer) Orbit(ship, offset, inner, -spin, ChaseSpeed, controls);
}

float Sign(float value) {
    return value > 0 ? 1.0f : value < 0 ? -1.0f : 0.0f;
}

Vector2 TurnedRight(Vector2 vector) {
    // A quarter turn clockwise: (1, 0) becomes (0, -1).
    return {vector.Y, -vector.X};
}

} // namespace

Action FollowAction(float distance) {
    return [=](Context& context, ShipControls& controls) {
        if (controls.MovementLocked() || Helpers::Distance(context.Ship, *context.Enemy) < distance) return;
        const auto direction = Normalized(OffsetTo(context.Ship, *context.Enemy));
        if (!IsFastEnough(context.Ship, direction, ChaseSpeed)) FlyAlong(Angle(direction), context.Ship, controls);
    };
}

Action EscapeAction(float distance) {
    return [=](Context& context, ShipControls& controls) {
        const auto away = OffsetTo(*context.Enemy, context.Ship);
        if (controls.MovementLocked() || away.Length() >= distance) return;

        const auto& enemy = context.Enemy->Body();
        // A velocity near zero has no useful direction, so an enemy that hardly moves is taken to
        // be heading where it faces.
        const auto path = enemy.Velocity().Length() > 0.1f ? Normalized(enemy.Velocity()) : Direction(enemy.Rotation());
        // Points at a right angle to the path, toward the side on which the ship already is.
        const auto aside = TurnedRight(path) * Sign(Cross(away, path));
        // The ship goes aside and against the enemy's motion. If the enemy flies at 10 toward 0
        // degrees and the ship is above its path with a top speed of 10, the sum is (-10, 10) and
        // the course 135 degrees.
        controls.SetCourse(Angle(aside * context.Ship.Engine().MaxVelocity() - enemy.Velocity()));
        controls.SetThrust(1);
    };
}

Action KeepDistanceAction(float min, float max, int spin) {
    return [=](Context& context, ShipControls& controls) {
        KeepDistance(context.Ship, *context.Enemy, min, max, spin, controls);
    };
}

Action FlyAroundAction(Vector2 position, float distance, int spin) {
    return [=](Context& context, ShipControls& controls) {
        if (controls.MovementLocked()) return;
        Orbit(context.Ship, position - context.Ship.Body().Position(), distance, spin, OrbitSpeed, controls);
    };
}

Action StayBehindAction(float min, float max, float deltaAngle) {
    return [=](Context& context, ShipControls& controls) {
        if (controls.MovementLocked()) return;
        const auto& ship = context.Ship;
        const auto away = Normalized(OffsetTo(*context.Enemy, ship));
        const float distance = Helpers::Distance(ship, *context.Enemy);
        // Within the band and with the enemy nearly ahead, the ship keeps whatever orders it has.
        if (distance >= min && distance <= max && CourseError(ship, Angle(-away)) < deltaAngle) return;

        // The tangent runs toward the enemy's rear. Outside the band it is bent, and the ship weaves.
        const float side = Sign(Cross(away, Direction(context.Enemy->Body().Rotation())));
        // Swings between -30 and 30 degrees, once in 8 seconds of the scene's clock.
        const auto weave = static_cast<float>(30 * std::sin(ship.Scene().Clock() * std::numbers::pi / 4));
        // The bend starts at 45 degrees at the edge of the band and reaches 90 at double or half
        // the limit. With a maximum of 10 it is 67.5 at a distance of 15, and at 20 the ship flies
        // straight at the enemy, the weave aside. Below the minimum it turns outward in the same
        // way.
        const auto bend = [&](float ratio) { return side * (weave + 45 + 45 * std::min(1.0f, ratio - 1)); };
        float course = Angle(TurnedRight(away) * side);
        if (distance > max) course -= bend(distance / max);
        if (distance < min) course += bend(min / distance);
        controls.SetCourse(course);
        controls.SetThrust(1);
    };
}

Action DroneReturnAction(float distance) {
    return [=](Context& context, ShipControls& controls) {
        const auto* owner = context.Ship.Owner();
        // The band is only 2 percent wide, so a drone seldom rests in it, and the fixed spin sends
        // the drones round the same way.
        if (IsActive(owner)) KeepDistance(context.Ship, *owner, 0.99f * distance, 1.01f * distance, 1, controls);
    };
}

Action AvoidObjectAction(Unit& unit, float distance) {
    return [obstacle = Share(&unit), distance](Context& context, ShipControls& controls) {
        const auto offset = OffsetTo(context.Ship, *obstacle);
        if (offset.Length() > distance + TouchingDistance(context.Ship, *obstacle)) return;

        const float bearing = Angle(offset);
        const float turned = DeltaAngle(bearing, context.Ship.Body().Rotation());
        const float side = turned < 0 ? -1 : 1;
        // With the obstacle at 0 degrees, a nose at 40 is turned to 90 without an order to thrust.
        // At 100 the ship only thrusts, and at 170 it also comes back to 130, so it passes the
        // obstacle instead of fleeing straight from it.
        if (std::abs(turned) <= 90) return controls.SetCourse(bearing + side * 90);
        controls.SetThrust(1);
        if (std::abs(turned) > 130) controls.SetCourse(bearing + side * 130);
    };
}

Action AvoidThreatsAction() {
    return [](Context& context, ShipControls& controls) {
        if (!context.Threats) return;
        const auto& ship = context.Ship;
        const float topSpeed = ship.Engine().MaxVelocity();

        Vector2 danger;
        bool canDodge = false;
        for (const auto& threat : context.Threats->Units()) {
            // A threat at more than three times the ship's top speed isn't dodged and doesn't bend
            // the course. If there are no others, no order is given.
            if (threat->Body().Velocity().Length() > 3 * topSpeed) continue;
            danger += Normalized(OffsetTo(ship, *threat));
            canDodge = true;
        }
        if (!canDodge) return;

        // A slow ship gains speed first.
        const float turn = std::clamp(ForwardSpeed(ship) / topSpeed, 0.0f, 1.0f) * 20;
        const float rotation = ship.Body().Rotation();
        controls.SetThrust(1);
        // Turns further from the side where the danger lies. The course is relative to the present
        // rotation, so the ship keeps turning step after step.
        controls.SetCourse(DeltaAngle(Angle(danger), rotation) < 0 ? rotation - turn : rotation + turn);
    };
}

Action WaitAction() {
    return [](Context& context, ShipControls& controls) {
        controls.SetCourse(Angle(OffsetTo(context.Ship, *context.Enemy)));
    };
}

Action VanishAction() {
    return [](Context& context, ShipControls&) { context.Ship.Vanish(); };
}

} // namespace Combat::Classic
