#pragma once

#include "combat/bullets/BulletAction.h"
#include "combat/bullets/Cooldown.h"
#include "combat/bullets/Lifetime.h"
#include "combat/motion/MotionController.h"
#include "combat/units/Unit.h"

#include <memory>
#include <vector>

namespace Combat {

// Whatever a weapon, a device or another bullet fires: a bolt, a missile, a beam, a mine, a fragment.
//
// What it does to others is its collision behaviour. What it does when something befalls it are its actions.
class Bullet final : public Unit {
public:
    struct Options {
        float Lifetime = 0;
        float HitPoints = 0; // Above 0, other shots can shoot it down.
        bool CanBeDisarmed = false;
        bool DetonateWhenDestroyed = true;
        bool RepairsOwner = false;  // It passes on what it siphons, unless it has hit points.
        std::shared_ptr<void> Slot; // its place among the bullets of its weapon, which it frees when it is disposed
    };

    Bullet(Combat::Scene& scene, UnitType type, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view,
           Options options);

    Combat::Lifetime& Lifetime() { return _lifetime; }
    const Combat::Lifetime& Lifetime() const { return _lifetime; }
    Vector2 GetHitPoint() const;      // where it touches something, or else where it is
    Combat::Body& GetUnitSizedBody(); // It follows the bullet and stays 1 wide, so that other bullets can hang on it.

    void SetController(std::unique_ptr<MotionController> controller) { _controller = std::move(controller); }
    // The action runs for each of the condition's bits, but at most once in `cooldown` seconds.
    void AddAction(BulletCondition condition, std::unique_ptr<BulletAction> action, float cooldown = 0);

    void Detonate(); // It is destroyed and then detonates, unless it has already ended.
    void Disarm();
    void Destroy();
    void MarkAsDestroyed() { Leave(UnitState::Destroyed); } // No action runs.

    void OnCollision(Impact& impact, Unit& other, const CollisionData&) override;
    void UpdatePhysics(float elapsedTime) override;

private:
    struct Entry {
        BulletCondition Condition;
        std::unique_ptr<BulletAction> Action;
        Combat::Cooldown Cooldown;
    };

    CollisionEffect ApplyDamage(const Impact& impact, const Unit& source);
    CollisionEffect Invoke(Entry& entry);
    CollisionEffect InvokeActions(BulletCondition condition);
    void Expire();
    void KeepUnitSize();

    void OnUpdateView(float elapsedTime) override;
    void OnDispose() override;

    Options _options;
    Combat::Lifetime _lifetime;
    float _hitPoints;
    std::unique_ptr<MotionController> _controller;
    std::vector<Entry> _actions;
    std::shared_ptr<Combat::Body> _unitSizedBody;
};

} // namespace Combat
