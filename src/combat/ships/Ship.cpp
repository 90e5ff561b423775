/*
 * Turns the controls of a ship into motion and active systems, and the hits on it into damage.
 * Each physics step goes from the engine to features, pools, systems and effects, and a ship whose
 * armour is gone leaves before its systems act. Effects, and systems that are modifications, stand
 * as raw pointers in one list that engine, features, stats and activation all ask, so they must be
 * off that list before they are destroyed.
 */
#include "combat/ships/Ship.h"

#include "combat/collision/CollisionBehaviours.h"
#include "combat/units/Scene.h"
#include "combat/views/View.h"
#include "combat/weapons/WeaponPlatform.h"
#include "constructor/stats/ShipSpecification.h"
#include "engine/Guard.h"

namespace Combat {

Ship::Ship(Combat::Scene& scene, UnitType type, SharedSpecification specification, std::shared_ptr<Combat::Body> body,
           std::unique_ptr<Combat::View> view)
    : Unit(scene, std::move(type), std::move(body), std::move(view)),
      _specification(std::move(specification)),
      _stats(*_specification, _modifications),
      _features(Class() == UnitClass::Drone ? TargetPriority::Low : TargetPriority::Normal,
                _specification->Stats.ShipColor.Color) {
    SetCollisionBehaviour(DefaultCollisionBehaviour(_stats.RammingDamageMultiplier));
}

// As long as it has no armour, IsAlive is false and Ship::OnUpdatePhysics would end it as
// destroyed, so a derived class needs its own.
Ship::Ship(UnitType type, Ship& imitated, Combat::Features features, std::shared_ptr<Combat::Body> body,
           std::unique_ptr<Combat::View> view)
    : Unit(imitated.Scene(), std::move(type), std::move(body), std::move(view)),
      _specification(imitated._specification),
      _stats(_modifications),
      _features(features) {
    _stats.HitPointsMultiplier = imitated.DefenseMultiplier();
}

Ship::~Ship() = default;

WeaponPlatform& Ship::AddPlatform(std::unique_ptr<WeaponPlatform> platform) {
    return *_platforms.emplace_back(std::move(platform));
}

void Ship::AddSystem(std::unique_ptr<System> system) {
    // The cast must come before the move, which leaves `system` null.
    if (auto* modification = dynamic_cast<Modification*>(system.get())) _modifications.Add(*modification);
    _systems._systems.push_back(std::move(system));
}

void Ship::AddEffect(std::unique_ptr<ShipEffect> effect) {
    _modifications.Add(*_effects.emplace_back(std::move(effect)));
}

void Ship::Broadcast(const std::string& message, Common::Color color) {
    if (Transmitter) Transmitter(*this, message, color);
}

void Ship::Affect(const Impact& impact, Unit* source) {
    impact.ApplyImpulse(Body());
    _stats.ApplyDamage(impact, *this, source);
    for (const auto& system : _systems.All()) system->OnDamageTaken();
}

void Ship::OnCollision(Impact& impact, Unit& other, const CollisionData&) {
    Affect(impact, &other);
    Triggers().Invoke(ConditionType::OnHit);
}

void Ship::OnUpdatePhysics(float elapsedTime) {
    _engine->Update(elapsedTime, Body(), {_controls.Throttle(), _controls.Course(), _stats.Energy.Value() > 0},
                    _modifications);
    _features.Update(_modifications);
    if (auto* collider = Collider()) collider->SetEnabled(!_features.Invulnerable());

    _stats.UpdatePhysics(elapsedTime);
    // A dead ship's pools don't recharge, so a hit that emptied the armour since the last step is
    // still seen here.
    if (!_stats.IsAlive()) {
        // The ship is destroyed even when one of its last actions throws.
        Engine::Guard([&] { Triggers().Invoke(ConditionType::OnDestroy); });
        return Leave(UnitState::Destroyed);
    }

    UpdateSystems(elapsedTime);
    // If an effect adds another while it runs, the index survives a reallocation of the list, and
    // the fixed count lets the new one wait for the next step.
    for (std::size_t i = 0, count = _effects.size(); i < count; ++i) _effects[i]->UpdatePhysics(*this, elapsedTime);
    DropDeadEffects();
}

void Ship::UpdateSystems(float elapsedTime) {
    for (const auto& platform : _platforms) platform->UpdatePhysics(elapsedTime);
    for (int i = 0; i < _systems.Count(); ++i) {
        auto& system = _systems[i];
        system.Active = ShouldActivate(i);
        if (system.Active) _modifications.OnSystemActivated(system);
        system.UpdatePhysics(elapsedTime);
    }
}

bool Ship::ShouldActivate(int index) const {
    const auto& system = _systems[index];
    if (system.IsAutomatic()) {
        // A system that is on may go below its threshold by what it took to switch it on.
        float reserve = static_cast<float>(system.KeyBinding() + 1) * 0.1f + _stats.Energy.Percentage();
        // At key -3 a system starts from 20 % of energy; with a cost of 10 out of 100 it then
        // stays on down to 10 %. Active still holds the answer of the previous step here.
        if (system.Active) reserve += system.ActivationCost() / _stats.Energy.MaxValue();
        if (reserve < 0) return false;
    } else if (!_controls.Systems().GetState(index)) {
        return false;
    }
    return system.CanBeActivated() && _modifications.CanActivateSystem(system);
}

void Ship::DropDeadEffects() {
    std::erase_if(_effects, [&](const auto& effect) {
        // The list of modifications holds a raw pointer, so it must let go before the effect is
        // deleted.
        if (!effect->IsAlive()) _modifications.Remove(*effect);
        return !effect->IsAlive();
    });
}

void Ship::OnUpdateView(float elapsedTime) {
    if (auto* view = View()) view->Color = _features.Color();
    Body().UpdateView(Scene().SinceStep()); // The flashes of its systems follow the pose of this frame.
    for (const auto& platform : _platforms) platform->UpdateView(elapsedTime);
    for (const auto& system : _systems.All()) system->UpdateView(elapsedTime);
    for (const auto& effect : _effects) effect->UpdateView(*this, elapsedTime);
}

void Ship::Draw(Engine::Canvas& canvas) const {
    Unit::Draw(canvas);
    for (const auto& platform : _platforms) platform->Draw(canvas);
}

void Ship::OnDispose() {
    // The list is emptied in place, since the stats keep a reference to it, and first, so that
    // nobody asks a system or an effect that is already gone.
    _modifications = {};
    _systems._systems.clear();
    _platforms.clear();
    _effects.clear();
    if (_stats.DamageIndicator && !Scene().IsClosing()) _stats.DamageIndicator->ShowRest();
    _stats.DamageIndicator.reset();
    Transmitter = nullptr;
}

} // namespace Combat
