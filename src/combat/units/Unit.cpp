#include "combat/units/Unit.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "combat/views/View.h"
#include "engine/Time.h"

#include <algorithm>
#include <cmath>

namespace Combat {

Unit::Unit(Combat::Scene& scene, UnitType type, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view)
    : _scene(scene),
      _type(std::move(type)),
      _body(std::move(body)),
      _view(std::move(view)) {}

// A unit that never reached the scene is not disposed, and something may still hang on its body.
Unit::~Unit() {
    _collider.reset();
    _body->Dispose();
}

bool Unit::SetOwner(Ship* owner) {
    for (const Unit* above = owner; above; above = above->Owner())
        if (above == this) return false;
    _type._owner = Share(owner);
    return true;
}

Ship* Unit::GetOwnerShip() {
    if (!Owner()) return Class() == UnitClass::Ship ? AsShip() : nullptr;
    auto* ship = Owner();
    while (ship->Owner()) ship = ship->Owner();
    return ship;
}

float Unit::DefenseMultiplier() const {
    return Owner() ? Owner()->DefenseMultiplier() : 1;
}

void Unit::MoveTowards(Vector2 position, float rotation, Vector2 parentVelocity, float velocityFactor,
                       float angularVelocityFactor) {
    constexpr float JumpDistance = 50;

    auto& body = *_body;
    const float inertia = std::sqrt(body.Weight() + 1) - 1;
    if (!(inertia > 0)) {
        body.Move(position);
        body.Turn(rotation);
        return;
    }

    // In one step it neither moves nor turns beyond its goal, or a light unit would swing for ever.
    const auto rate = [inertia](float factor) { return std::min(factor / inertia, 1 / Engine::Time::FixedStep); };
    const auto offset = position - body.WorldPosition();
    if (offset.Length() > JumpDistance)
        body.Move(position);
    else
        body.ApplyAcceleration(offset * rate(velocityFactor) - (body.WorldVelocity() - parentVelocity));
    const float angle = DeltaAngle(body.WorldRotation(), rotation);
    body.ApplyAngularAcceleration(angle * rate(angularVelocityFactor) - body.AngularVelocity());
}

void Unit::UpdatePhysics(float elapsedTime) {
    OnUpdatePhysics(elapsedTime);
    _body->UpdatePhysics();
    if (_collider) _collider->UpdatePhysics(elapsedTime);
    _triggers.UpdatePhysics(elapsedTime);
}

void Unit::UpdateView(float elapsedTime) {
    OnUpdateView(elapsedTime);
    _body->UpdateView(_scene.SinceStep());
    if (_view) _view->Update(*_body, elapsedTime);
    _triggers.UpdateView(elapsedTime);
}

void Unit::Draw(Engine::Canvas& canvas) const {
    if (_view) _view->Draw(canvas, *_body);
}

void Unit::Dispose() {
    if (std::exchange(_isDisposed, true)) return;
    _view.reset();
    _triggers = {};
    OnDispose();
    _behaviour.reset();
    _collider.reset();
    _body->Dispose();
    _type._side = Side();
    _type._owner.reset();
}

void Unit::Explode() {
    if (!IsActive()) return;
    Leave(UnitState::Destroyed);
    _triggers.Invoke(ConditionType::OnDestroy);
}

void Unit::Leave(UnitState state) {
    if (IsActive()) _state = state;
}

} // namespace Combat
