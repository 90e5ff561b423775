/*
 * Takes one contact through the first unit's actions, which fill two fresh impacts, and then hands
 * each unit its own.
 */
#include "combat/collision/Collision.h"

#include "combat/units/Unit.h"
#include "engine/Guard.h"

namespace Combat {

CollisionData CollisionData::FromObjects(const Unit& first, const Unit& second, Vector2 position, bool isNew,
                                         float timeInterval) {
    // As the first unit sees it: 10 against 4 in the same direction gives -6.
    return {isNew, timeInterval, second.Body().WorldVelocity() - first.Body().WorldVelocity(), position};
}

void ProcessCollision(Unit& first, Unit& second, const CollisionData& data) {
    const auto* behaviour = first.CollisionBehaviour();
    // This isn't checked again below, so the second unit gets its impact even if the first
    // perishes from its own.
    if (!behaviour || !first.IsActive() || !second.IsActive()) return;
    Engine::Guard([&] {
        Collision collision{first, second, data};
        for (const auto& action : *behaviour) action(collision);
        first.OnCollision(collision.SelfImpact, second, data);
        second.OnCollision(collision.TargetImpact, first, data);
    });
}

} // namespace Combat
