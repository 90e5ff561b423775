#pragma once

#include "combat/ai/classic/Minion.h"

namespace Constructor {
enum class DroneBehaviour;
}

namespace Combat::Classic {

// The pilot of a drone. It attacks what its weapons can reach from within its bay's range of the mother ship.
class Drone : public Minion {
public:
    Drone(Ship& ship, float range, Constructor::DroneBehaviour behaviour, bool improvedAi);

private:
    Ship* FindEnemy() const override;
    bool IsOutOfRange(const Ship& enemy) const override;
    Strategy CreateAttack(const Ship& enemy) const override;

    const float _range;
    const float _attackRange;
    const Constructor::DroneBehaviour _behaviour;
    const bool _improvedAi;
    const bool _hasWeapons;
};

} // namespace Combat::Classic
