#pragma once

#include "common/math/Vector2.h"

#include <optional>
#include <utility>

namespace Common {

inline float Distance(Vector2 source, Vector2 target) {
    return (source - target).Length();
}

inline float SqrDistance(Vector2 source, Vector2 target) {
    return (source - target).SquaredLength();
}

// Zero for a vector that is too short to have a direction.
inline Vector2 Normalized(Vector2 vector) {
    const float length = vector.Length();
    return length > 0.00001f ? vector / length : Vector2();
}

// From one point toward another, at least by `minStep`, so that whatever follows a target also arrives.
Vector2 Lerp(Vector2 from, Vector2 to, float delta, float minStep);

// Angles in degrees. Directions come from a table in steps of a fifth of a degree.
namespace RotationHelpers {

Vector2 Direction(float angle);
float Angle(Vector2 direction); // [0, 360)
bool Equals(float firstAngle, float secondAngle);
Vector2 Transform(Vector2 point, float angle);
float NormalizeAngle(float angle);
bool IsRotationInArc(float rotation, float minAngle, float maxAngle); // the arc may pass through 0

// The size of the upright box around a rotated rectangle.
Vector2 BoundingRect(float width, float height, float rotation);

} // namespace RotationHelpers

namespace Geometry {

// Segments start at the origin and end at `vector`.
float Point2VectorDistance(Vector2 point, Vector2 vector);
Vector2 VectorSphereIntersection(Vector2 vector, Vector2 center, float radius); // zero when it misses

Vector2 Bezier(Vector2 start, Vector2 control, Vector2 end, float t);
Vector2 BezierTangent(Vector2 start, Vector2 control, Vector2 end, float t);

// The roots of ax² + bx + c, if there are any.
std::optional<std::pair<float, float>> SolveQuadraticEquation(float a, float b, float c);

// Where and when a bullet that is fired now meets a moving target.
struct Interception {
    Vector2 Position;
    float TimeInterval = 0;
};
std::optional<Interception> GetTargetPosition(Vector2 enemyPosition, Vector2 enemyVelocity, Vector2 gunPosition,
                                              float bulletSpeed);
// The bullet has to reach only the target's edge.
std::optional<Interception> GetTargetPosition(Vector2 enemyPosition, Vector2 enemyVelocity, Vector2 gunPosition,
                                              float bulletSpeed, float enemyRadius);

// What two bodies give each other when they collide; nothing when they move apart.
std::pair<Vector2, Vector2> ElasticCollision(Vector2 position1, Vector2 velocity1, float weight1, Vector2 position2,
                                             Vector2 velocity2, float weight2);

bool IsCounterClockwise(Vector2 p1, Vector2 p2, Vector2 p3);

} // namespace Geometry
} // namespace Common
