#pragma once

#include "combat/units/Unit.h"

#include <functional>
#include <memory>

namespace Combat {

// An unseen area that lives for a while: a blast, a cloud, a field. Its collision behaviour or its effector does the
// work, and effects show it.
class ShortLivedObject final : public Unit {
public:
    // With a lifetime that is not above 0 it lives for as long as its parent is active.
    ShortLivedObject(Combat::Scene& scene, UnitType type, std::shared_ptr<Combat::Body> body, float lifetime,
                     Unit* parent = nullptr);

    std::function<void(const Unit& field)> Effector; // It runs in every physics step.
    std::shared_ptr<void> Slot;                      // of the family that it counts for

    Unit* Parent() const { return _parent.get(); }
    void Destroy() { Leave(UnitState::Destroyed); } // No trigger fires.
    void Vanish() override { Destroy(); }
    void OnCollision(Impact& impact, Unit& other, const CollisionData&) override;

private:
    bool HasRunOut() const { return _lifetime > 0 ? _elapsedTime >= _lifetime : !Combat::IsActive(_parent); }

    void OnUpdatePhysics(float elapsedTime) override;
    void OnDispose() override {
        _parent = nullptr;
        Slot.reset();
    }

    const float _lifetime;
    float _elapsedTime = 0;
    std::shared_ptr<Unit> _parent;
};

} // namespace Combat
