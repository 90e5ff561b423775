#pragma once

namespace Combat {

// Lets something happen at once, and then at most once in each period.
class Cooldown {
public:
    explicit Cooldown(float period = 0) : _period(period) {}

    bool TryUpdate(double now) {
        constexpr double Tolerance = 1e-4; // Without it, rounding makes a period of five steps last six.
        if (_lastSuccess > 0 && now - _lastSuccess < _period - Tolerance) return false;
        _lastSuccess = now;
        return true;
    }

private:
    float _period;
    double _lastSuccess = 0;
};

} // namespace Combat
