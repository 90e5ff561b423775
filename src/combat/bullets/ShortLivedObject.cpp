/*
 * Ages an unseen area in each step, runs its effector, and ends it by time, by its parent's end or
 * by a destructive impact.
 */
#include "combat/bullets/ShortLivedObject.h"

#include "combat/views/View.h"

namespace Combat {

ShortLivedObject::ShortLivedObject(Combat::Scene& scene, UnitType type, std::shared_ptr<Combat::Body> body,
                                   float lifetime, Unit* parent)
    : Unit(scene, std::move(type), std::move(body), nullptr),
      _lifetime(lifetime),
      _parent(Share(parent)) {
    if (HasRunOut()) Destroy();
}

void ShortLivedObject::OnCollision(Impact& impact, Unit&, const CollisionData&) {
    if (!Contains(impact.Effects, CollisionEffect::Destroy)) return;
    Triggers().Invoke(ConditionType::OnDestroy);
    Destroy();
}

void ShortLivedObject::OnUpdatePhysics(float elapsedTime) {
    _elapsedTime += elapsedTime;
    // The step that ends it runs no effector: with a lifetime of 1 and steps of 0.5, the effector
    // runs once.
    if (HasRunOut()) return Destroy();
    if (Effector) Effector(*this);
}

} // namespace Combat
