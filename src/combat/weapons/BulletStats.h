#pragma once

#include "combat/weapons/ShotStats.h"
#include "constructor/stats/WeaponStatModifier.h"
#include "database/records/Forward.h"

namespace GameDatabase {
struct BulletBody;
}

namespace Combat {

// The numbers of one weapon's bullets: those of the ammunition, changed by the weapon's bonuses and by its charge.
class BulletStats final : public ShotStats {
public:
    // Nested bullets are those that other bullets spawn. The area bonus makes them faster and longer.
    BulletStats(const GameDatabase::Ammunition& ammunition, const Constructor::WeaponStatModifier& modifier,
                bool isNested);

    const Constructor::WeaponStatModifier Modifier;

    // These two vary from bullet to bullet.
    float GetBulletSpeed(Common::Random& random) const;
    float GetBulletLifetime(Common::Random& random) const;

    float Range() const;
    float Weight() const;
    float BodySize() const;
    float Length() const;
    float HitPoints() const;
    float DamageMultiplier() const { return PowerLevel * Modifier.DamageMultiplier.Value(); }
    float EffectPowerMultiplier() const { return PowerLevel * Modifier.EffectPowerMultiplier.Value(); }

    float FlashSize() const override;
    float FlashTime() const override;
    float BulletHitRange() const override;
    float Recoil() const override;

private:
    float RangeMultiplier() const { return ChargedRange() * Modifier.RangeMultiplier.Value(); }
    bool IsAoe() const;

    const GameDatabase::Ammunition& _ammunition;
    const GameDatabase::BulletBody& _body;
    const float _nestedMultiplier;
};

} // namespace Combat
