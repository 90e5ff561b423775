/*
 * Gives the firing rules their common tools: aiming, paying and creating bullets. The constructor
 * fixes recoil, activation cost and cooldown, while Aim reads speed and range afresh from the
 * source's stats. Shoot joins the steps for a single shot, and weapons with other needs call them
 * separately.
 */
#include "combat/weapons/Weapon.h"

#include "combat/ships/Ship.h"
#include "database/records/Equipment.h"

namespace Combat {
namespace {

WeaponInfo Describe(const GameDatabase::WeaponStats& weapon, const ShotStats& shots, const Body& mount) {
    const auto type = GetWeaponType(weapon.WeaponClass);
    // Machine guns and multishot weapons are of the Common type too. Without a parent or a weight
    // there is nothing to push, and the division by zero is avoided.
    const bool recoils = type == WeaponType::Common && mount.Parent() && mount.TotalWeight() > 0;
    return {type, weapon.Spread, weapon.FireRate, recoils ? shots.Recoil() / mount.TotalWeight() : 0, shots};
}

} // namespace

Weapon::Weapon(WeaponPlatform& platform, const GameDatabase::WeaponStats& stats, std::shared_ptr<BulletSource> source,
               int keyBinding)
    : System(keyBinding, stats.ControlButtonIcon),
      _platform(platform),
      _source(std::move(source)),
      _info(Describe(stats, Stats(), platform.Body())),
      _activationCost(Stats().ActivationCost) {
    // A rate of 4 gives 0.25 seconds, and a rate of 0 gives no cooldown.
    _maxCooldown = stats.FireRate > 0 ? 1 / stats.FireRate : 0;
}

void Weapon::Aim() {
    _platform.Aim({_info.BulletSpeed(), _info.Range(), _info.RelativeVelocityEffect()});
}

float Weapon::Energy() const {
    return _platform.EnergyPoints().Value();
}

bool Weapon::TryConsumeEnergy(float amount) {
    // A free shot succeeds without asking the pool.
    return amount <= 0 || _platform.EnergyPoints().TryTake(amount);
}

// The result may be null, and callers must allow for that.
std::shared_ptr<Bullet> Weapon::CreateBullet() {
    auto bullet = _source->Create({_platform.Owner(), _platform.Body()}, {.Spread = _info.Spread});
    if (bullet && Stats().IsBoundToCannon) _bullets.Add(bullet);
    return bullet;
}

std::shared_ptr<Bullet> Weapon::Shoot() {
    Aim();
    _platform.OnShot();
    return CreateBullet();
}

} // namespace Combat
