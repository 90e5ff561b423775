#pragma once

#include "combat/bullets/BoundBullets.h"
#include "combat/ships/System.h"
#include "combat/weapons/BulletSource.h"
#include "combat/weapons/WeaponInfo.h"
#include "combat/weapons/WeaponPlatform.h"

#include <memory>

namespace GameDatabase {
struct WeaponStats;
}

namespace Combat {

// A system that sits on a platform and turns its ship's energy into bullets. Each kind has its own rule for when.
class Weapon : public System {
public:
    Weapon(WeaponPlatform& platform, const GameDatabase::WeaponStats& stats, std::shared_ptr<BulletSource> source,
           int keyBinding);

    const WeaponInfo& Info() const { return _info; }
    WeaponPlatform& Platform() const { return _platform; }
    virtual float PowerLevel() const { return 1; }           // the charge, from 0 to 1
    virtual Bullet* ActiveBullet() const { return nullptr; } // the one that it guides or has just discharged

    float ActivationCost() const override { return _activationCost; }
    float Cooldown() const override { return std::max(_platform.Cooldown(), System::Cooldown()); }

    void Aim(); // It tells the platform how the bullets fly.

protected:
    ShotStats& Stats() const { return _source->Stats(); }
    float Energy() const;
    bool TryConsumeEnergy(float amount); // all or nothing
    std::shared_ptr<Bullet> CreateBullet();
    std::shared_ptr<Bullet> Shoot(); // It aims, blocks the platform and creates one bullet.

private:
    WeaponPlatform& _platform;
    std::shared_ptr<BulletSource> _source;
    WeaponInfo _info;
    float _activationCost;
    BoundBullets _bullets;
};

} // namespace Combat
