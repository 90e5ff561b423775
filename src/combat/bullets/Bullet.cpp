/*
 * Runs a bullet from launch to end: each physics step steers it, ages it, updates its collider and
 * fires its timed actions, and a collision or expiry can end it. Each ending first leaves the
 * active state and then runs its actions, so the IsActive checks keep a step or a collision from
 * ending it twice. Actions answer with effects, which help to decide how it ends.
 */
#include "combat/bullets/Bullet.h"

#include "combat/collision/DamageHandlers.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "combat/views/View.h"

#include <cmath>
#include <utility>

namespace Combat {

Bullet::Bullet(Combat::Scene& scene, UnitType type, std::shared_ptr<Combat::Body> body,
               std::unique_ptr<Combat::View> view, Options options)
    : Unit(scene, std::move(type), std::move(body), std::move(view)),
      _options(std::move(options)),
      _lifetime(_options.Lifetime),
      _hitPoints(_options.HitPoints) {}

Vector2 Bullet::GetHitPoint() const {
    return Collider() && Collider()->ActiveCollision() ? Collider()->LastContactPoint() : Body().WorldPosition();
}

Body& Bullet::GetUnitSizedBody() {
    if (!_unitSizedBody) {
        _unitSizedBody = std::make_shared<Combat::Body>(BodyOptions{.Parent = &Body()});
        KeepUnitSize();
    }
    return *_unitSizedBody;
}

void Bullet::KeepUnitSize() {
    const float scale = 1 / Body().WorldScale();
    // A bullet of scale 4 gives its child 0.25, and the product is 1. A scale of 0 would give
    // infinity, hence the fallback.
    _unitSizedBody->SetSize(std::isfinite(scale) ? scale : 1);
}

void Bullet::AddAction(BulletCondition condition, std::unique_ptr<BulletAction> action, float cooldown) {
    auto& entry = _actions.emplace_back(Entry{condition, std::move(action), Cooldown(cooldown)});
    if (condition == BulletCondition::None) Invoke(entry);
}

void Bullet::Detonate() {
    if (!IsActive()) return;
    // Destroy comes first, so OnDestroy actions run before OnDetonate ones.
    Destroy();
    InvokeActions(BulletCondition::OnDetonate);
}

void Bullet::Disarm() {
    MarkAsDestroyed();
    InvokeActions(BulletCondition::OnDisarm);
}

void Bullet::Destroy() {
    MarkAsDestroyed();
    InvokeActions(BulletCondition::OnDestroy);
}

void Bullet::OnCollision(Impact& impact, Unit& other, const CollisionData&) {
    if (!IsActive()) return;
    auto effects = impact.Effects | ApplyDamage(impact, other);
    effects |= InvokeActions(BulletCondition::OnCollide);
    if (!IsActive()) return; // A beam that it has just spawned may have shot it down.

    // Disarming wins over destruction. A bullet that can't be disarmed ignores that flag and is
    // still tested for Destroy.
    if (Contains(effects, CollisionEffect::Disarm) && _options.CanBeDisarmed) return Disarm();
    if (!Contains(effects, CollisionEffect::Destroy)) return;
    if (_options.DetonateWhenDestroyed)
        Detonate();
    else
        Destroy();
}

CollisionEffect Bullet::ApplyDamage(const Impact& impact, const Unit& source) {
    // Of 30 hit points, an impact of 10 from a missile leaves 20; the same impact from a ship
    // takes none.
    if (_options.HitPoints > 0) {
        if (source.Is(UnitClass::Missile, UnitClass::EnergyBolt, UnitClass::AreaOfEffect))
            _hitPoints -= impact.GetTotalDamage();
        return _hitPoints > 0 ? CollisionEffect::None : CollisionEffect::Destroy;
    }
    if (_options.RepairsOwner) PassOnRepair(*this, impact);
    return CollisionEffect::None;
}

void Bullet::UpdatePhysics(float elapsedTime) {
    if (!IsActive()) return;
    if (_controller) _controller->UpdatePhysics(elapsedTime);
    if (!IsActive()) return;
    Body().UpdatePhysics();
    if (_unitSizedBody) KeepUnitSize();
    _lifetime.Take(elapsedTime);
    if (Collider()) Collider()->UpdatePhysics(elapsedTime);
    if (!IsActive()) return; // A bullet that hits in its last step doesn't also expire.

    // The equality leaves out a condition that combines OnCooldown with other bits.
    for (auto& entry : _actions)
        if (entry.Condition == BulletCondition::OnCooldown) Invoke(entry);
    if (IsActive() && _lifetime.IsExpired()) Expire();
}

// The bullet counts as destroyed while its actions run, so what they spawn doesn't attach itself to it.
void Bullet::Expire() {
    MarkAsDestroyed();
    const bool detonates = InvokeActions(BulletCondition::OnExpire) == CollisionEffect::Destroy;
    InvokeActions(BulletCondition::OnDestroy);
    // Detonate would return at once here, since the bullet is no longer active.
    if (detonates) InvokeActions(BulletCondition::OnDetonate);
}

CollisionEffect Bullet::Invoke(Entry& entry) {
    // An action bound to several conditions has one cooldown for all of them: with 2 seconds, a
    // collision that ran it blocks an OnDestroy run 1 second later.
    return entry.Cooldown.TryUpdate(Scene().Clock()) ? entry.Action->Invoke(*this) : CollisionEffect::None;
}

CollisionEffect Bullet::InvokeActions(BulletCondition condition) {
    auto effects = CollisionEffect::None;
    for (auto& entry : _actions)
        if (Contains(entry.Condition, condition)) effects |= Invoke(entry);
    return effects;
}

void Bullet::OnUpdateView(float) {
    if (auto* view = View()) view->Life = _lifetime.Value();
}

// The slot is given back here, not when the bullet ends. Destroying the actions also lets go of
// the effects they carry.
void Bullet::OnDispose() {
    _controller.reset();
    _actions.clear();
    _options.Slot.reset();
}

} // namespace Combat
