#pragma once

#include "combat/weapons/Weapon.h"

namespace Combat {

// A weapon with the firing rule of the stats' class, without sound or muzzle flash. It throws for an unknown class.
std::unique_ptr<Weapon> CreateCannon(WeaponPlatform& platform, const GameDatabase::WeaponStats& stats,
                                     std::shared_ptr<BulletSource> source, int keyBinding);

} // namespace Combat
