#pragma once

#include "combat/collision/Impact.h"
#include "combat/Flags.h"

namespace Combat {

class Bullet;

// What has just happened to a bullet.
enum class BulletCondition : unsigned {
    None = 0, // An action with it runs once, when it is added.
    OnCollide = 1,
    OnDetonate = 2,
    OnExpire = 4,
    OnDisarm = 8,
    OnDestroy = 16,
    OnCooldown = 32, // An action with this alone runs in every step.
};
template <> inline constexpr bool IsFlagSet<BulletCondition> = true;

// Something that a bullet does on a condition. It ends when the bullet is disposed.
class BulletAction {
public:
    BulletAction() = default;
    BulletAction(const BulletAction&) = delete;
    BulletAction& operator=(const BulletAction&) = delete;
    virtual ~BulletAction() = default;

    // With `Destroy` it asks a bullet that collides or expires to detonate.
    virtual CollisionEffect Invoke(Bullet& bullet) = 0;
};

} // namespace Combat
