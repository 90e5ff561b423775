#pragma once

#include "combat/collision/colliders/Collider.h"
#include "combat/collision/Collision.h"
#include "combat/motion/Body.h"
#include "combat/units/Triggers.h"
#include "combat/units/UnitType.h"

#include <memory>
#include <optional>

namespace Combat {

enum class UnitState {
    Active,
    Inactive, // It has left without being destroyed.
    Destroyed,
};

// Anything that takes part in a battle: a ship, a shot, a shield, a rock.
//
// A unit leaves only by ceasing to be active. The scene then drops it, and disposes it with the next frame. Units are
// shared, because targets, owners and rewards still read one that has left: it keeps its side, its last pose and its
// numbers, but lets go of every other unit and of all that it did in the scene. So whoever keeps a unit beyond a call
// holds it by `Share`, and lets go of it in `OnDispose`.
class Unit : public std::enable_shared_from_this<Unit> {
public:
    Unit(Combat::Scene& scene, UnitType type, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view);
    Unit(const Unit&) = delete;
    Unit& operator=(const Unit&) = delete;
    virtual ~Unit();

    Combat::Scene& Scene() const { return _scene; } // not after the unit is disposed
    Combat::Body& Body() const { return *_body; }
    Combat::View* View() const { return _view.get(); }
    Combat::Collider* Collider() const { return _collider.get(); }
    UnitTriggers& Triggers() { return _triggers; }

    const UnitType& Type() const { return _type; }
    UnitClass Class() const { return _type.Class(); }
    template <class... Classes> bool Is(Classes... classes) const { return ((Class() == classes) || ...); }
    UnitSide Side() const { return _type.Side(); }
    Ship* Owner() const { return _type.Owner(); }
    bool SetOwner(Ship* owner); // It refuses a ship that this unit owns, however indirectly.
    Ship* GetOwnerShip();       // the top of the chain of owners; a ship without an owner is its own
    virtual Ship* AsShip() { return nullptr; }

    UnitState State() const { return _state; }
    bool IsActive() const { return _state == UnitState::Active; }
    bool IsDisposed() const { return _isDisposed; } // A unit that ends with its scene is disposed while still active.
    virtual void Vanish() { Leave(UnitState::Inactive); }

    // The factor by which bonuses have raised the hit points.
    virtual float DefenseMultiplier() const;

    template <class Kind, class... Arguments> Kind& AddCollider(Arguments&&... arguments) {
        _collider = std::make_unique<Kind>(*this, std::forward<Arguments>(arguments)...);
        return static_cast<Kind&>(*_collider);
    }
    // A unit without a behaviour starts no contact, but others may still hit it.
    Combat::CollisionBehaviour* CollisionBehaviour() { return _behaviour ? &*_behaviour : nullptr; }
    void SetCollisionBehaviour(Combat::CollisionBehaviour behaviour) { _behaviour = std::move(behaviour); }
    virtual void OnCollision(Impact&, Unit& /* other */, const CollisionData&) {}

    // Steers toward a pose that moves with a parent. The heavier the unit, the lazier it follows.
    void MoveTowards(Vector2 position, float rotation, Vector2 parentVelocity, float velocityFactor,
                     float angularVelocityFactor);

    // The scene calls these, the first three only while the unit is active.
    virtual void UpdatePhysics(float elapsedTime); // the hook, then body, collider and actions
    virtual void UpdateView(float elapsedTime);    // the hook, then body, view and effects
    virtual void Draw(Engine::Canvas& canvas) const;
    virtual void CatchUp() {} // A limb follows its ship, after every jump of the step and before the joints pull.
    void Dispose();

protected:
    void Leave(UnitState state); // Only an active unit changes its state.
    void Explode();              // An active unit is destroyed, and its triggers get `OnDestroy`.

    virtual void OnUpdatePhysics(float /* elapsedTime */) {}
    virtual void OnUpdateView(float /* elapsedTime */) {}
    // It may run while the scene's other services are already gone: see `Scene::IsClosing`.
    virtual void OnDispose() {}

    UnitState _state = UnitState::Active;

private:
    Combat::Scene& _scene;
    UnitType _type;
    std::shared_ptr<Combat::Body> _body;
    std::unique_ptr<Combat::View> _view;
    std::unique_ptr<Combat::Collider> _collider;
    std::optional<Combat::CollisionBehaviour> _behaviour;
    UnitTriggers _triggers;
    bool _isDisposed = false;
};

template <class Kind> std::shared_ptr<Kind> Share(Kind* unit) {
    return unit ? std::static_pointer_cast<Kind>(unit->shared_from_this()) : nullptr;
}

// For a plain or a shared pointer, which may be null.
template <class Pointer> bool IsActive(const Pointer& unit) {
    return unit && unit->IsActive();
}

inline bool IsAlly(const Unit& first, const Unit& second) {
    return IsAlly(first.Side(), second.Side());
}

} // namespace Combat
