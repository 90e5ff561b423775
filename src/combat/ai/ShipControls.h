#pragma once

#include "combat/Forward.h"
#include "combat/ships/Controls.h"

#include <cmath>
#include <optional>

namespace Combat {

// The orders of one controller in one tick. Its parts write here in the order of their priority: the first thrust and
// the first course win, and of a system the last word counts. A value that is not finite is ignored.
class ShipControls {
public:
    float Thrust() const { return _thrust.value_or(0); }
    std::optional<float> Course() const { return _course; }
    bool MovementLocked() const { return _thrust.has_value(); }
    bool RotationLocked() const { return _course.has_value(); }
    bool IsSystemActivated(int index) const { return _systems.GetState(index); }

    void SetThrust(float thrust) {
        if (!_thrust && std::isfinite(thrust)) _thrust = thrust;
    }
    void SetCourse(float course) {
        if (!_course && std::isfinite(course)) _course = course;
    }
    void ActivateSystem(int index, bool active = true) { _systems.SetState(index, active); } // It ignores -1.
    void DisableSystems() { _systems.Clear(); }

    void Reset();
    void Apply(Ship& ship); // It replaces all that the ship was told before, then resets.

private:
    std::optional<float> _thrust;
    std::optional<float> _course;
    SystemsState _systems;
};

} // namespace Combat
