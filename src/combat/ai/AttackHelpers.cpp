#include "combat/ai/AttackHelpers.h"

#include "combat/ai/Helpers.h"
#include "combat/ships/Ship.h"
#include "combat/weapons/Weapon.h"
#include "combat/weapons/WeaponPlatform.h"

using GameDatabase::AiBulletBehavior;

namespace Combat::AttackHelpers {

bool IsHiddenByStealth(const Ship& ship, const Ship& other) {
    constexpr float StealthDetectionRange = 5;

    return other.Features().TargetPriority() == TargetPriority::None &&
           Helpers::Distance(ship, other) > other.Body().Scale() + StealthDetectionRange;
}

bool CantDetectTarget(const Ship& ship, const Ship* enemy) {
    return !enemy || (IsHiddenByStealth(ship, *enemy) && !IsAlly(ship, *enemy));
}

std::optional<Vector2> TryGetTarget(const Weapon& weapon, const Ship& ship, const Ship* enemy) {
    return TryGetTarget(weapon, ship, enemy, weapon.Info().BulletType());
}

std::optional<Vector2> TryGetTarget(const Weapon& weapon, const Ship& ship, const Ship* enemy,
                                    AiBulletBehavior behavior) {
    return behavior == AiBulletBehavior::Projectile ? TryGetProjectileTarget(weapon, ship, enemy)
                                                    : TryGetDirectTarget(weapon, ship, enemy);
}

std::optional<Vector2> TryGetProjectileTarget(const Weapon& weapon, const Ship& ship, const Ship* enemy) {
    if (CantDetectTarget(ship, enemy)) return std::nullopt;
    return LeadTarget(weapon, ship, *enemy);
}

std::optional<Vector2> TryGetDirectTarget(const Weapon& weapon, const Ship& ship, const Ship* enemy) {
    if (CantDetectTarget(ship, enemy)) return std::nullopt;
    const auto& target = enemy->Body();
    const float distance = Distance(weapon.Platform().Body().WorldPosition(), target.Position());
    if (weapon.Info().Range() < distance - 0.4f * target.Scale()) return std::nullopt;
    return target.Position();
}

std::optional<Vector2> LeadTarget(const Weapon& weapon, const Ship& ship, const Ship& enemy) {
    const auto& info = weapon.Info();
    const auto velocity = enemy.Body().Velocity() - ship.Body().Velocity() * info.RelativeVelocityEffect();
    const auto hit = Common::Geometry::GetTargetPosition(enemy.Body().Position(), velocity,
                                                         weapon.Platform().Body().WorldPosition(), info.BulletSpeed());
    const float reach = info.Range() + 0.1f * (ship.Body().Scale() + enemy.Body().Scale());
    if (!hit || reach < hit->TimeInterval * info.BulletSpeed()) return std::nullopt;
    return hit->Position;
}

} // namespace Combat::AttackHelpers
