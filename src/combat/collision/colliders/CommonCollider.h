#pragma once

#include "combat/collision/colliders/Collider.h"
#include "engine/physics/Hitbox.h"

#include <vector>

namespace Combat {

struct ColliderOptions {
    Engine::Figure Figure = Engine::Figure::Circle(0.5f); // for a body of scale 1
    bool IsSolid = false;         // It bounces off other solids, which takes a rigid body. Otherwise it is a trigger.
    bool IsStatic = false;        // It is not moved when another unit is stuck in it.
    bool PreciseHitPoint = false; // A trigger is hit at its edge, not at its centre.
    bool IgnoreTriggerStay = false;
};

// The collider of a unit that has a shape. It is the only kind that others can hit.
class CommonCollider final : public Collider, public Engine::Hitbox::Listener {
public:
    explicit CommonCollider(Combat::Unit& unit, ColliderOptions options = {});

    void SetEnabled(bool isEnabled) override;
    Combat::Unit* ActiveTrigger() const override { return _activeTrigger.get(); }
    float StuckTime() const override;

    void FollowBody() override;
    void UpdatePhysics(float elapsedTime) override;

private:
    void OnContact(const Engine::Contact& contact) override;
    void OnContactEnded(const Combat::Unit& other);
    void OnTrigger(Combat::Unit& other, bool begins);
    void OnSolidContact(Combat::Unit& other, const Engine::Contact& contact);
    bool ShouldReplaceActiveTrigger(Combat::Unit& other) const;
    void Unstick(const Combat::Unit& other);

    const bool _isStatic;
    const bool _hasPreciseHitPoint;
    const bool _ignoresTriggerStay;
    float _timeInterval = 0;
    int _stuckSteps = 0;
    std::shared_ptr<Combat::Unit> _activeTrigger;
    const Combat::Unit* _recentTrigger = nullptr;
    std::vector<Combat::Unit*> _touched; // solid contacts; each ends before its unit does
    Engine::Hitbox _hitbox;
};

// The unit behind a hitbox that a query has found.
Unit& UnitOf(const Engine::Hitbox& hitbox);

} // namespace Combat
