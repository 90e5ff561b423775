#pragma once

#include "combat/factories/bullets/BulletFamily.h"
#include "combat/weapons/Weapon.h"
#include "database/records/Forward.h"
#include "engine/Context.h"

#include <memory>

namespace Constructor {
struct WeaponData;
struct WeaponDataObsolete;
struct WeaponStatModifier;
} // namespace Constructor

namespace Combat {

// Makes the weapons of a ship, each with its own source of bullets, its sounds and its muzzle flash.
class WeaponFactory : public Engine::Service {
public:
    explicit WeaponFactory(Engine::Context& scene);

    // The multiplier is for the hit points of missiles. The bullets belong to the platform's ship.
    std::unique_ptr<Weapon> Create(const Constructor::WeaponData& data, WeaponPlatform& platform,
                                   float hitPointsMultiplier);
    std::unique_ptr<Weapon> Create(const Constructor::WeaponDataObsolete& data, WeaponPlatform& platform,
                                   float hitPointsMultiplier);

    // For a device of the owner that fires without being a weapon: `source->Create({ship, ship.Body()}, {})`.
    std::shared_ptr<BulletSource> CreateBulletSource(const GameDatabase::Ammunition& ammunition,
                                                     const Constructor::WeaponStatModifier& modifier, Ship& owner);

private:
    std::unique_ptr<Weapon> Create(const GameDatabase::WeaponStats& stats, int keyBinding,
                                   std::shared_ptr<BulletSource> source, WeaponPlatform& platform);
    void AddSounds(Weapon& weapon, const Body& muzzle, const GameDatabase::WeaponStats& stats);
    void AddMuzzleEffect(Weapon& weapon, const GameDatabase::WeaponStats& stats);

    const BulletFamily::Services _battle;
};

} // namespace Combat
