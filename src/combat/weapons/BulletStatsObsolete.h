#pragma once

#include "combat/weapons/ShotStats.h"
#include "database/records/Equipment.h"

#include <algorithm>

namespace Combat {

// The numbers of ammunition of the older form, changed by the weapon's charge. The bonuses are already in the record.
class BulletStatsObsolete final : public ShotStats {
public:
    explicit BulletStatsObsolete(GameDatabase::AmmunitionObsoleteStats record);

    const GameDatabase::AmmunitionObsoleteStats Record;

    float GetVelocity(Common::Random& random) const { return Vary(Record.Velocity, random); }
    float Range() const { return Record.Range * ChargedRange(); }
    float Lifetime() const { return Record.LifeTime * SizeMultiplier(); }
    float Impulse() const { return Record.Impulse * SizeMultiplier(); } // It is also the bullet's weight.
    float Size() const { return Record.Size * SizeMultiplier(); }
    float AreaOfEffect() const { return Record.AreaOfEffect * SizeMultiplier(); }
    float Damage() const { return Record.Damage * PowerLevel; }

    float FlashSize() const override { return Size(); }
    float FlashTime() const override;
    float BulletHitRange() const override { return std::max(Range(), AreaOfEffect()); }
    float Recoil() const override { return Record.Recoil * SizeMultiplier(); }
};

} // namespace Combat
