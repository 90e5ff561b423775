#pragma once

#include "combat/Forward.h"

#include <memory>
#include <vector>

namespace Combat {

// The ships that a pilot considers beside its main target: the five nearest enemies and the five nearest allies, in no
// particular order. A listed ship may have left the battle since the last refresh.
class TargetList {
public:
    using Ships = std::vector<std::shared_ptr<Ship>>;
    static constexpr float UpdateInterval = 1;

    const Ships& Enemies() const { return _enemies; } // with drones, without decoys
    const Ships& Allies() const { return _allies; }   // without either

    // `enemy` is the main target, which is left out. It may be null. A ship that is not active keeps its old lists.
    void Update(const Ship& ship, const Ship* enemy);
    void Update(float elapsedTime, const Ship& ship, const Ship* enemy); // at most once in `UpdateInterval`

protected:
    bool _listsAllies = true;

private:
    Ships _enemies;
    Ships _allies;
    float _cooldown = 0;
};

// A target list for a pilot that has no use for allies.
class EnemyList : public TargetList {
public:
    EnemyList() { _listsAllies = false; }
};

} // namespace Combat
