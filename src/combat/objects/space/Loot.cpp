/*
 * A contact that activates the loot invokes its triggers and lets it vanish, while age or a
 * destroying hit goes through Destroy.
 */
#include "combat/objects/space/Loot.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "combat/views/View.h"

namespace Combat {

namespace {
constexpr float ApproachSpeed = 10;
constexpr float Agility = 10;
} // namespace

Loot::Loot(Combat::Scene& scene, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view, float lifetime,
           float magnetRadius)
    : Unit(scene, {UnitClass::Loot, UnitSide::Neutral}, std::move(body), std::move(view)),
      _lifetime(lifetime),
      _magnetRadius(magnetRadius) {
    if (lifetime <= 0) Leave(UnitState::Destroyed);
}

void Loot::OnCollision(Impact& impact, Unit&, const CollisionData&) {
    if (Contains(impact.Effects, CollisionEffect::Activate)) {
        Triggers().Invoke(ConditionType::OnActivate);
        return Vanish();
    }

    impact.ApplyImpulse(Body());
    if (Contains(impact.Effects, CollisionEffect::Destroy)) Destroy();
}

void Loot::OnUpdatePhysics(float elapsedTime) {
    _elapsedTime += elapsedTime;
    if (_elapsedTime >= _lifetime) Destroy();

    const auto* player = Scene().PlayerShip();
    if (!Combat::IsActive(player)) return;

    auto& body = Body();
    const auto& ship = player->Body();
    const auto offset = ship.WorldPosition() - body.WorldPosition();
    // Half of each scale is added to the radius: with a radius of 5, a ship of scale 2 and loot of
    // scale 1, the pull begins below a distance of 6.5.
    if (offset.Length() >= _magnetRadius + ship.Scale() / 2 + body.Scale() / 2) return;
    // The goal is the ship's velocity plus 10 towards the ship. A step of 0.02 seconds closes a
    // fifth of the gap to it, so the loot keeps up with a moving ship.
    body.ApplyAcceleration((Normalized(offset) * ApproachSpeed + ship.Velocity() - body.Velocity()) * elapsedTime *
                           Agility);
}

void Loot::OnUpdateView(float) {
    if (auto* view = View()) view->Life = 1 - _elapsedTime / _lifetime;
}

} // namespace Combat
