/*
 * Picks a target from time to time and answers the rotation, relative to the owner's heading, at
 * which the satellite should point. The aim point comes from the ballistics last given to it, and
 * without a usable target it returns to its mount's rotation.
 */
#include "combat/objects/companions/AutoAimingSatellite.h"

#include "combat/ships/Ship.h"
#include "combat/units/TargetSearch.h"

namespace Combat {

namespace {
constexpr float SearchInterval = 0.1f;
constexpr float SearchIntervalWithTarget = 1;
constexpr float Arc = 200;    // in degrees: its own side of the ship, and a little more
constexpr float Overlap = 10; // how far the arc reaches across the ship's heading
} // namespace

void AutoAimingSatellite::SetActiveTarget(Ship* target) {
    // After disposal no target is stored, so the reference that was dropped there doesn't come
    // back.
    if (!IsDisposed()) _target = Share(target);
    _timeFromTargetUpdate = 0;
}

float AutoAimingSatellite::Course(Vector2 worldPosition, float elapsedTime) {
    const float heading = Owner()->Body().WorldRotation();

    _timeFromTargetUpdate += elapsedTime;
    if (_timeFromTargetUpdate > (Combat::IsActive(_target) ? SearchIntervalWithTarget : SearchInterval))
        SetActiveTarget(GetEnemyForTurret(*this, worldPosition, heading + _mount.Rotation + Arc / 2, Arc,
                                          _ballistics.WeaponRange, false));
    if (!Combat::IsActive(_target)) return _mount.Rotation;

    const auto point = _ballistics.AimPoint(worldPosition, Body().WorldVelocity(), _target->Body());
    const float course = Angle(point - worldPosition) - heading;
    const bool isLeft = _mount.Position.Y > 0;
    // With a mount rotation of 0, the arc runs from -10 to 190 degrees on the left and from -190
    // to 10 on the right.
    const float from = _mount.Rotation + (isLeft ? -Overlap : Overlap - Arc);
    return Common::RotationHelpers::IsRotationInArc(course, from, from + Arc) ? course : _mount.Rotation;
}

} // namespace Combat
