/*
 * Turns the choices stored in a template into a body, a view and a collider for one unit. The
 * template isn't changed, so it can serve any number of units.
 */
#include "combat/views/ObjectTemplate.h"

#include "combat/collision/colliders/CircleCollider.h"
#include "combat/collision/colliders/RayCastCollider.h"
#include "combat/motion/EntityBody.h"
#include "combat/motion/RigidBodyAdapter.h"
#include "combat/units/Unit.h"
#include "combat/views/View.h"

namespace Combat {

std::shared_ptr<Body> ObjectTemplate::CreateBody(Scene& scene, const BodyOptions& options) const {
    if (Body == BodyKind::Rigid) return std::make_shared<RigidBodyAdapter>(scene, options);
    return std::make_shared<EntityBody>(scene, options);
}

std::unique_ptr<View> ObjectTemplate::CreateView(const Engine::Sprite& picture) const {
    // `View` is the member function object here, not the class. Calling it while unset would
    // throw, hence the test.
    return View ? View(picture) : std::make_unique<EmptyView>();
}

// The unit owns the collider, and the caller gets a plain pointer to it.
Collider* ObjectTemplate::AddCollider(Unit& unit) const {
    switch (Collider) {
    case ColliderKind::Shape: return &unit.AddCollider<CommonCollider>(Shape);
    case ColliderKind::Ray: return &unit.AddCollider<RayCastCollider>();
    // The same collider class as for `Ray`, told apart by this argument.
    case ColliderKind::PiercingRay: return &unit.AddCollider<RayCastCollider>(true);
    case ColliderKind::Search: return &unit.AddCollider<CircleCollider>();
    case ColliderKind::None: break;
    }
    return nullptr;
}

} // namespace Combat
