#include "combat/motion/Effectors.h"

#include "combat/collision/colliders/CommonCollider.h"
#include "combat/units/Scene.h"
#include "engine/physics/RigidBody.h"

namespace Combat {
namespace {

template <class Affect> void ForRigidBodiesIn(const Unit& field, Affect affect) {
    auto& body = field.Body();
    std::vector<const Engine::Hitbox*> found;
    field.Scene().Physics().FindInCircle(body.WorldPosition(), body.WorldScale() / 2, field.Type().CollisionMask(),
                                         found);
    for (const auto* hitbox : found) {
        auto& other = UnitOf(*hitbox).Body();
        if (other.Rigid() && !other.Parent() && &other != &body.Root()) affect(*other.Rigid());
    }
}

} // namespace

void ApplyGravity(const Unit& field, float power) {
    const auto center = field.Body().WorldPosition();
    ForRigidBodiesIn(field, [&](Engine::RigidBody& body) {
        body.ApplyImpulse(body.Position(), Normalized(center - body.Position()) * (power * Scene::StepLength));
    });
}

void ApplyDeceleration(const Unit& field, float power) {
    const float factor = 1 / (1 + Scene::StepLength * std::max(power, 0.0f));
    ForRigidBodiesIn(field, [&](Engine::RigidBody& body) {
        body.SetVelocity(body.Velocity() * factor);
        body.SetAngularVelocity(body.AngularVelocity() * factor);
    });
}

} // namespace Combat
