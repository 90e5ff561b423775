/*
 * Steers a ship towards a distance, a velocity or an enemy. The functions hold no state: a call
 * compares the present position and motion with the goal and sets a course and perhaps a thrust,
 * so they must be called again each tick until the goal is reached. All of them pass through
 * Steer, which withholds thrust until the ship points well enough. While movement is locked they
 * set nothing, though a goal already reached is still reported.
 */
#include "combat/ai/tree/tactics/Navigation.h"

#include "combat/ai/AttackHelpers.h"
#include "combat/ai/ShipControls.h"
#include "combat/ships/Ship.h"

#include <algorithm>
#include <cmath>

namespace Combat::BehaviorTree {
namespace {

// How far off its course a ship may point and still fire its engine, in degrees.
constexpr float FullThrustError = 30;
constexpr float KeepDistanceError = 10;
constexpr float MatchVelocityError = 60;

// Far longer than the last second in which a ram braces, so a target that can't be caught doesn't
// trigger it.
constexpr float NoInterceptionTime = 60;

// Bands are given without regard to size, while distances are measured between centres. Sizes of 2
// and 4 add 2 to both edges, so 10 to 20 becomes 12 to 22.
Band FromCenter(Band band, const Ship& ship, const Ship& target) {
    const float allowance = (ship.Body().Scale() + target.Body().Scale()) / 3;
    return {allowance + band.Min, allowance + band.Max};
}

bool IsWithin(Band band, float distance) {
    return distance >= band.Min && distance <= band.Max;
}

// It answers whether the ship points well enough to fire its engine.
bool Steer(const Ship& ship, float course, float thrust, float maxError, ShipControls& controls) {
    controls.SetCourse(course);
    // The thrust isn't set to 0 here but left unset, so another node may still decide it in the
    // same tick.
    if (CourseError(ship, course) >= maxError) return false;
    controls.SetThrust(thrust);
    return true;
}

} // namespace

bool FlyAround(const Ship& ship, const Ship& target, Band band, Spin spin, ShipControls& controls) {
    band = FromCenter(band, ship, target);
    const Vector2 offset = OffsetTo(ship, target);
    const float distance = offset.Length();
    if (IsWithin(band, distance)) return true;
    if (controls.MovementLocked()) return false;

    // From outside the course is the tangent to the inner circle. From inside it is a spiral that leads outward.
    const float deviation = distance > band.Max ? std::asin(std::min(band.Min / distance, 1.0f)) * DegreesPerRadian
                                                : (band.Min - distance) * 45 / band.Min + 90;
    // With an inner edge of 12, a ship 24 away and outside the band deviates by asin(0.5) = 30
    // degrees. One that is 6 away deviates by 6 * 45 / 12 + 90 = 112.5. At the inner edge it is
    // 90, a pure circle.
    const float bearing = Angle(offset);
    // Nearest picks the side of the bearing on which the ship's nose already is, which means the
    // smaller turn.
    const bool isClockwise =
        spin == Spin::Nearest ? DeltaAngle(ship.Body().Rotation(), bearing) < 0 : spin == Spin::Clockwise;
    Steer(ship, isClockwise ? bearing + deviation : bearing - deviation, 1, FullThrustError, controls);
    return false;
}

bool KeepDistance(const Ship& ship, const Ship& target, Band band, ShipControls& controls) {
    band = FromCenter(band, ship, target);
    const Vector2 offset = OffsetTo(ship, target);
    const float distance = offset.Length();
    if (IsWithin(band, distance)) return true;
    if (controls.MovementLocked()) return false;

    const auto& engine = ship.Engine();
    // Too near, the ship backs off faster the deeper it is inside: an edge of 9 and a distance of
    // 5 give half the top speed. The added 1 keeps that speed above 0 right up to the edge. Too
    // far, it is the speed that the engine can still brake in the space left: 8 away with a
    // propulsion of 4 gives sqrt(64) = 8.
    const float closingSpeed = distance < band.Min ? -engine.MaxVelocity() * (band.Min + 1 - distance) / (band.Min + 1)
                                                   : std::sqrt(2 * (distance - band.Max) * engine.Propulsion());
    // Thrust goes into the difference from the present velocity, so a ship that closes in too fast
    // turns round and brakes.
    const Vector2 change = Normalized(offset) * closingSpeed - ship.Body().Velocity();
    Steer(ship, Angle(change), change.Length() / engine.Propulsion(), KeepDistanceError, controls);
    return false;
}

bool TryReachVelocity(const Ship& ship, Vector2 velocity, float tolerance, ShipControls& controls) {
    const Vector2 change = velocity - ship.Body().Velocity();
    if (change.Length() <= tolerance) return true;
    if (!controls.MovementLocked())
        Steer(ship, Angle(change), change.Length() / ship.Engine().MaxVelocity(), MatchVelocityError, controls);
    return false;
}

Pursuit ChaseAndRam(const Ship& ship, const Ship* enemy, ShipControls& controls) {
    using enum Pursuit::State;
    // Comes before anything that dereferences the enemy.
    if (AttackHelpers::CantDetectTarget(ship, enemy)) return {NoTarget};
    if (controls.MovementLocked()) return {Chasing};

    const Body& own = ship.Body();
    const Body& other = enemy->Body();
    // A ship that is boosted beyond its top speed is reckoned with its real speed, or it would aim
    // too far ahead.
    const float speed = std::max(own.Velocity().Length(), ship.Engine().MaxVelocity());
    const auto interception =
        Common::Geometry::GetTargetPosition(other.Position(), other.Velocity(), own.Position(), speed);
    // Without an interception the ship heads for where the enemy will be in one second.
    const auto goal =
        interception.value_or(Common::Geometry::Interception{other.Position() + other.Velocity(), NoInterceptionTime});

    const float course = Angle(goal.Position - own.Position());
    const bool isThrusting = Steer(ship, course, 1, FullThrustError, controls);
    // Thrusting outranks the rest, so FullThrottle doesn't promise an interception. Chasing and
    // Following tell the two cases apart only while the ship is still turning.
    return {isThrusting    ? FullThrottle
            : interception ? Chasing
                           : Following,
            goal.TimeInterval, CourseError(ship, course)};
}

} // namespace Combat::BehaviorTree
