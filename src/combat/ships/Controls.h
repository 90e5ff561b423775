#pragma once

#include <algorithm>
#include <cmath>
#include <optional>
#include <vector>

namespace Combat {

// Which systems of a ship are switched on, by their index.
class SystemsState {
public:
    explicit SystemsState(int count = 0) : _bits(count) {}

    int Count() const { return static_cast<int>(_bits.size()); }
    bool GetState(int index) const { return index >= 0 && index < Count() && _bits[index]; }
    void Clear() { _bits.assign(_bits.size(), false); }

    // It answers false for an index that is ignored: a negative one, or one beyond the end that is switched off.
    bool SetState(int index, bool active) {
        if (index < 0 || (index >= Count() && !active)) return false;
        if (index >= Count()) _bits.resize(index + 1);
        _bits[index] = active;
        return true;
    }

private:
    std::vector<bool> _bits;
};

// What a pilot wants of a ship. A value that is not finite is ignored.
class Controls {
public:
    bool DataChanged = false; // Every write sets it, so that an autopilot can tell when the player takes over.

    float Throttle() const { return _throttle; }
    std::optional<float> Course() const { return _course; }
    const SystemsState& Systems() const { return _systems; }

    void SetThrottle(float throttle) {
        if (std::isfinite(throttle)) _throttle = std::clamp(throttle, 0.0f, 1.0f);
        DataChanged = true;
    }
    void SetCourse(std::optional<float> course) {
        if (!course || std::isfinite(*course)) _course = course;
        DataChanged = true;
    }
    void SetSystem(int index, bool active) { DataChanged |= _systems.SetState(index, active); }
    void AssignSystems(const SystemsState& systems) {
        _systems = systems;
        DataChanged = true;
    }
    void ClearSystems() {
        _systems.Clear();
        DataChanged = true;
    }

private:
    float _throttle = 0;
    std::optional<float> _course;
    SystemsState _systems;
};

} // namespace Combat
