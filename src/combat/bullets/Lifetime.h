#pragma once

#include <algorithm>

namespace Combat {

// The seconds that a bullet has to live.
class Lifetime {
public:
    explicit Lifetime(float total) : _total(total) {}

    float Max() const { return _total; }
    float Left() const { return _elapsed < _total ? _total - _elapsed : 0; }
    float Value() const { return _total > 0 && _elapsed < _total ? 1 - _elapsed / _total : 0; } // from 1 to 0
    bool IsExpired() const { return _elapsed > _total; }

    void Take(float seconds) { _elapsed += seconds; }
    void Extend(float seconds) { _total += seconds; }
    // An amount that is not above 0 gives back the whole life.
    void Restore(float seconds = 0) { _elapsed = seconds > 0 ? std::max(_elapsed - seconds, 0.0f) : 0; }

private:
    float _total;
    float _elapsed = 0;
};

} // namespace Combat
