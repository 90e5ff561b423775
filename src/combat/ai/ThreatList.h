#pragma once

#include "combat/Forward.h"

#include <functional>
#include <memory>
#include <vector>

namespace Combat {

// The units that are about to hit a ship: those whose motion brings them into contact within five seconds, and beams
// and auras that cover it already. A listed unit may have left the battle since the last refresh.
class ThreatList {
public:
    // Judges whether a unit could harm the ship at all. The list adds the geometry.
    using Analyzer = std::function<bool(const Ship&, const Unit&)>;
    static constexpr float UpdateInterval = 0.1f;
    static constexpr float NoHit = 1000;

    const std::vector<std::shared_ptr<Unit>>& Units() const { return _threats; }
    float TimeToHit() const { return _timeToHit; } // the seconds until the first impact, or `NoHit`

    void Update(const Ship& ship, const Analyzer& isThreat);
    void Update(float elapsedTime, const Ship& ship, const Analyzer& isThreat); // at most once in `UpdateInterval`

private:
    void Add(Unit& threat, float timeToHit);

    std::vector<std::shared_ptr<Unit>> _threats;
    float _timeToHit = NoHit;
    float _cooldown = 0;
};

} // namespace Combat
