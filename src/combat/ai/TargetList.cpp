#include "combat/ai/TargetList.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"

#include <array>
#include <utility>

namespace Combat {
namespace {

// Keeps the nearest of the ships that it is offered, without sorting them.
class NearestShips {
public:
    void Offer(Ship& ship, float sqrDistance) {
        Slot carried{&ship, sqrDistance};
        if (_count < _slots.size()) {
            _slots[_count++] = carried;
            return;
        }
        for (auto& slot : _slots)
            if (slot.SqrDistance > carried.SqrDistance) std::swap(slot, carried);
    }

    void CopyTo(TargetList::Ships& ships) const {
        ships.clear();
        for (std::size_t i = 0; i < _count; ++i) ships.push_back(Share(_slots[i].Target));
    }

private:
    struct Slot {
        Ship* Target;
        float SqrDistance;
    };

    std::array<Slot, 5> _slots{};
    std::size_t _count = 0;
};

} // namespace

void TargetList::Update(const Ship& ship, const Ship* enemy) {
    if (!ship.IsActive()) return;

    const auto side = ship.Side();
    NearestShips enemies;
    NearestShips allies;
    for (const auto& other : ship.Scene().Ships()) {
        if (other.get() == &ship || other.get() == enemy || !other->IsActive() || other->Is(UnitClass::Decoy)) continue;
        const float sqrDistance = SqrDistance(ship.Body().Position(), other->Body().Position());
        if (IsEnemy(other->Side(), side))
            enemies.Offer(*other, sqrDistance);
        else if (_listsAllies && !other->Is(UnitClass::Drone))
            allies.Offer(*other, sqrDistance);
    }
    enemies.CopyTo(_enemies);
    allies.CopyTo(_allies);
}

void TargetList::Update(float elapsedTime, const Ship& ship, const Ship* enemy) {
    _cooldown -= elapsedTime;
    if (_cooldown > 0) return;
    _cooldown = UpdateInterval;
    Update(ship, enemy);
}

} // namespace Combat
