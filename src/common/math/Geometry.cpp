/*
 * Plane geometry for turning, aiming, hits and collisions. Angles are in degrees, and rotations
 * look up their sine and cosine in a table built at first use, the one state kept here. Aiming
 * reduces to a quadratic equation for the time at which bullet and target meet; the overloads of
 * GetTargetPosition turn that time into a place, one of them allowing for the target's size.
 */
#include "common/math/Geometry.h"

#include "common/math/Approximately.h"

#include <array>

namespace Common {
namespace {

constexpr float DegreesToRadians = 0.017453292f;
constexpr int StepsInDegree = 5;

// One entry for each fifth of a degree, and one more for 360 itself: 359.95 * 5 = 1799.75 rounds
// to index 1800.
std::array<Vector2, 360 * StepsInDegree + 1> Directions() {
    std::array<Vector2, 360 * StepsInDegree + 1> directions;
    for (std::size_t i = 0; i < directions.size(); ++i) {
        const float angle = static_cast<float>(i) * DegreesToRadians / StepsInDegree;
        directions[i] = {std::cos(angle), std::sin(angle)};
    }
    return directions;
}

// Solves |toEnemy + enemyVelocity * t| = bulletSpeed * t, with the gun at the origin. Squared,
// this is a * t² + b * t + c = 0.
std::optional<float> InterceptionTime(Vector2 toEnemy, Vector2 enemyVelocity, float bulletSpeed) {
    const float a = enemyVelocity.SquaredLength() - bulletSpeed * bulletSpeed;
    const float b = 2 * Dot(enemyVelocity, toEnemy);
    const float c = toEnemy.SquaredLength();

    float time;
    if (a == 0) { // Bullet and target are equally fast, so they meet at most once.
        // Without the square, b * t + c = 0 remains. A target at (10, 0) with velocity (-5, 0) and
        // a bullet of speed 5 give b = -100 and c = 100, so they meet after 1. The negated test
        // also refuses NaN.
        time = -c / b;
        if (!(time > 0)) return {};
    } else {
        const auto roots = Geometry::SolveQuadraticEquation(a, b, c);
        if (!roots || (roots->first < 0 && roots->second < 0)) return {};
        const auto [first, second] = *roots;
        // The earliest root that is not negative. Their order depends on the sign of a: a resting
        // target at distance 10 and speed 5 give 2 and -2.
        time = first < 0 ? second : second < 0 || first < second ? first : second;
    }
    if (!std::isfinite(time)) return {};
    return time;
}

} // namespace

// Goes the share delta of the way, but at least minStep and never past the end. With a distance of
// 10, delta 0.1 and minStep 2 it moves by 2.
Vector2 Lerp(Vector2 from, Vector2 to, float delta, float minStep) {
    if (delta <= 0) return from;
    if (delta >= 1) return to;
    // This is the squared distance, hence the squared step below and the root in the last line.
    const float distance = SqrDistance(from, to);
    if (distance <= minStep * minStep) return to;
    return from + (to - from) * std::max(delta, minStep / std::sqrt(distance));
}

Vector2 RotationHelpers::Direction(float angle) {
    static const auto directions = Directions();
    // NaN and infinity have no index in the table; they get the direction of angle 0.
    if (!std::isfinite(angle)) return directions[0];
    return directions[static_cast<std::size_t>(std::nearbyint(NormalizeAngle(angle) * StepsInDegree))];
}

float RotationHelpers::Angle(Vector2 direction) {
    float angle = std::atan2(direction.Y, direction.X);
    // atan2 gives -π to π; the lower half is moved up, so (0, -1) becomes 270 and not -90.
    if (angle < 0) angle += 6.2831855f;
    return angle * 57.29578f;
}

bool RotationHelpers::Equals(float firstAngle, float secondAngle) {
    // Whole turns drop out: 10 and 370 are equal.
    const float difference = NormalizeAngle(secondAngle - firstAngle);
    return ApproximatelyEqual(difference > 180 ? difference - 360 : difference, 0);
}

Vector2 RotationHelpers::Transform(Vector2 point, float angle) {
    // The angle is rounded to the table's steps, so the result is off by up to a tenth of a degree
    // of turn.
    const auto [cosine, sine] = Direction(angle);
    return {point.X * cosine - point.Y * sine, point.Y * cosine + point.X * sine};
}

float RotationHelpers::NormalizeAngle(float angle) {
    if (angle >= 0 && angle < 360) return angle;
    const float rest = std::fmod(angle, 360.0f);
    // fmod keeps the sign: -450 leaves -90 and becomes 270. A tiny negative rest can round to 360
    // itself, for which the table has its last entry.
    return rest < 0 ? rest + 360 : rest;
}

bool RotationHelpers::IsRotationInArc(float rotation, float minAngle, float maxAngle) {
    rotation = NormalizeAngle(rotation);
    minAngle = NormalizeAngle(minAngle);
    maxAngle = NormalizeAngle(maxAngle);
    if (minAngle < maxAngle) return minAngle <= rotation && rotation <= maxAngle;
    // The arc runs through 0: from 350 to 10 it holds 355 and 5 but not 180. Equal limits, such as
    // 0 and 360 after normalizing, mean the full circle.
    return rotation >= minAngle || rotation <= maxAngle;
}

// The size of the upright box around a turned rectangle; a quarter turn swaps width and height.
Vector2 RotationHelpers::BoundingRect(float width, float height, float rotation) {
    const float sine = std::abs(std::sin(rotation * DegreesToRadians));
    const float cosine = std::abs(std::cos(rotation * DegreesToRadians));
    return {sine * height + cosine * width, cosine * height + sine * width};
}

// Distance to the segment from the origin to `vector`: beyond either end, the distance to that end
// counts.
float Geometry::Point2VectorDistance(Vector2 point, Vector2 vector) {
    const auto direction = Normalized(vector);
    const float along = Dot(point, direction);
    if (along < 0) return point.Length();
    if (along > vector.Length()) return Distance(point, vector);
    return Distance(point, direction * along);
}

// The first crossing of the segment from the origin with the circle, or the default vector if
// there is none. Vector (10, 0), center (5, 0) and radius 2 give (3, 0). If the origin is inside,
// the near crossing is negative and the far one is taken.
Vector2 Geometry::VectorSphereIntersection(Vector2 vector, Vector2 center, float radius) {
    const float length = vector.Length();
    const auto direction = Normalized(vector);
    const float middle = Dot(center, direction);
    const float half = std::sqrt(radius * radius - SqrDistance(direction * middle, center)); // NaN for a miss
    for (const float entry : {middle - half, middle + half})
        if (entry >= 0 && entry < length) return direction * entry;
    return {};
}

Vector2 Geometry::Bezier(Vector2 start, Vector2 control, Vector2 end, float t) {
    const float rest = 1 - t;
    return end * (t * t) + (start * (rest * rest) + control * (2 * t * rest));
}

// The derivative of Bezier by t, not normalized: at the start it is twice the way from start to
// control.
Vector2 Geometry::BezierTangent(Vector2 start, Vector2 control, Vector2 end, float t) {
    return end * (2 * t) + (start * (2 * t - 2) + control * (2 - 4 * t));
}

std::optional<std::pair<float, float>> Geometry::SolveQuadraticEquation(float a, float b, float c) {
    const float discriminant = b * b - 4 * a * c;
    // Written as a negation so that NaN is refused too.
    if (!(discriminant >= 0)) return {};
    const float root = std::sqrt(discriminant);
    // Needs a other than 0. The smaller root comes first if a is positive, last if it is negative.
    return std::pair((-b - root) / (2 * a), (root - b) / (2 * a));
}

std::optional<Geometry::Interception> Geometry::GetTargetPosition(Vector2 enemyPosition, Vector2 enemyVelocity,
                                                                  Vector2 gunPosition, float bulletSpeed) {
    const auto time = InterceptionTime(enemyPosition - gunPosition, enemyVelocity, bulletSpeed);
    if (!time) return {};
    return Interception{enemyPosition + enemyVelocity * *time, *time};
}

std::optional<Geometry::Interception> Geometry::GetTargetPosition(Vector2 enemyPosition, Vector2 enemyVelocity,
                                                                  Vector2 gunPosition, float bulletSpeed,
                                                                  float enemyRadius) {
    if (SqrDistance(enemyPosition, gunPosition) <= enemyRadius * enemyRadius) return Interception{enemyPosition, 0};
    auto target = GetTargetPosition(enemyPosition, enemyVelocity, gunPosition, bulletSpeed);
    if (target && target->TimeInterval > 0.01f) {
        const float share = enemyRadius / Distance(target->Position, gunPosition);
        // The bullet meets the edge before the center: at distance 10, radius 2 turns a time of 1
        // into 0.8. Position stays that of the center.
        target->TimeInterval = std::max(0.0f, target->TimeInterval - share * target->TimeInterval);
    }
    return target;
}

// Returns the changes of both velocities, not the new velocities. If a body with velocity (1, 0)
// hits a resting one of equal weight head-on, they are (-1, 0) and (1, 0).
std::pair<Vector2, Vector2> Geometry::ElasticCollision(Vector2 position1, Vector2 velocity1, float weight1,
                                                       Vector2 position2, Vector2 velocity2, float weight2) {
    if (ApproximatelyEqual(weight1, 0) || ApproximatelyEqual(weight2, 0)) return {};
    const auto normal = Normalized(position1 - position2);
    const float closingSpeed = Dot(velocity2, normal) - Dot(velocity1, normal);
    // Bodies that already move apart, or keep their distance, get no push.
    if (!(closingSpeed > 0)) return {};
    const float weight = weight1 + weight2;
    return {normal * (2 * closingSpeed * weight2 / weight), -normal * (2 * closingSpeed * weight1 / weight)};
}

bool Geometry::IsCounterClockwise(Vector2 p1, Vector2 p2, Vector2 p3) {
    // The sign of the cross product; three points in a line give false.
    return (p2.X - p1.X) * (p3.Y - p1.Y) - (p2.Y - p1.Y) * (p3.X - p1.X) > 0;
}

} // namespace Common
