#pragma once

#include "combat/Forward.h"
#include "database/Enums.h"

#include <optional>

namespace Combat {
class Weapon;
}

// Whether a ship can see an enemy, and where a weapon has to aim to hit it. The enemy may be null.
namespace Combat::AttackHelpers {

// A ship in stealth is seen only from close by. For `CantDetectTarget`, its allies see it too.
bool IsHiddenByStealth(const Ship& ship, const Ship& other);
bool CantDetectTarget(const Ship& ship, const Ship* enemy);

// Each gives the aim point, or none for an enemy that is hidden or out of reach. Only projectiles lead their target.
std::optional<Vector2> TryGetTarget(const Weapon& weapon, const Ship& ship, const Ship* enemy);
std::optional<Vector2> TryGetTarget(const Weapon& weapon, const Ship& ship, const Ship* enemy,
                                    GameDatabase::AiBulletBehavior behavior);
std::optional<Vector2> TryGetProjectileTarget(const Weapon& weapon, const Ship& ship, const Ship* enemy);
std::optional<Vector2> TryGetDirectTarget(const Weapon& weapon, const Ship& ship, const Ship* enemy);

// The same as `TryGetProjectileTarget`, but it sees through stealth.
std::optional<Vector2> LeadTarget(const Weapon& weapon, const Ship& ship, const Ship& enemy);

} // namespace Combat::AttackHelpers
