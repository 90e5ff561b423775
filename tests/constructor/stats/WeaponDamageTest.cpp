/*
 * Checks the damage shown for a weapon, both for one shot and per second, in the older and the
 * newer form of ammunition. For the newer form the calculation adds up the effects of a bullet and
 * follows its triggers to the bullets it spawns. These are reached through pointers, so the
 * ammunition has to outlive the triggers that name it.
 */
#include "constructor/stats/WeaponDamage.h"
#include "database/records/All.h"

#include <gtest/gtest.h>

using namespace Constructor;

namespace {

using GameDatabase::BulletImpactType;
using GameDatabase::BulletTrigger;
using GameDatabase::DamageType;

GameDatabase::List<GameDatabase::ImpactEffect> Heat(float power) {
    GameDatabase::ImpactEffect effect;
    effect.DamageType = DamageType::Heat;
    effect.Power = power;
    return GameDatabase::List<GameDatabase::ImpactEffect>({effect});
}

// The trigger stores the address of the ammunition, so effects must be set on that very object and
// not on a copy.
BulletTrigger Spawn(const GameDatabase::Ammunition& ammunition, float cooldown) {
    GameDatabase::BulletTrigger_SpawnBullet spawn;
    spawn.Ammunition = &ammunition;
    BulletTrigger trigger;
    trigger.Condition = GameDatabase::BulletTriggerCondition::Hit;
    trigger.EffectType = GameDatabase::BulletEffectType::SpawnBullet;
    trigger.Cooldown = cooldown;
    trigger.Form = decltype(trigger.Form)(spawn);
    return trigger;
}

TEST(WeaponDamage, TellsShotsFromContinuousFireOfTheOlderForm) {
    using enum GameDatabase::AmmunitionClassObsolete;
    // At two shots a second a beam lasts half a second at most: 10 * 0.5 = 5 a shot. With a
    // lifetime of 0.4 it gives 4 a shot and 8 a second. Acid has no damage by the shot, and a
    // rocket deals its full 10 each time.
    const struct {
        GameDatabase::AmmunitionClassObsolete Class;
        float Lifetime, Shot, Second;
    } cases[] = {{LaserBeam, 1, 5, 10}, {LaserBeam, 0.4f, 4, 8}, {Acid, 1, 0, 10}, {Rocket, 1, 10, 20}};
    GameDatabase::WeaponStats weapon;
    weapon.FireRate = 2;
    for (const auto& [type, lifetime, shot, second] : cases) {
        GameDatabase::AmmunitionObsoleteStats ammunition;
        ammunition.AmmunitionClass = type;
        ammunition.Damage = 10;
        ammunition.LifeTime = lifetime;
        const auto info = CalculateWeaponDamage(weapon, ammunition);
        EXPECT_FLOAT_EQ(info.Damage.Kinetic, shot);
        EXPECT_FLOAT_EQ(info.Dps.Kinetic, second);
    }
    // A part without a weapon has no damage to work out, and asking for it is an error rather than
    // a zero.
    EXPECT_THROW(CalculateWeaponDamage(GameDatabase::Component::Empty()), std::invalid_argument);
}

TEST(WeaponDamage, CountsWhatBulletsSpawn) {
    GameDatabase::WeaponStats weapon;
    weapon.FireRate = 2;
    GameDatabase::Ammunition splinter, shell;
    splinter.Effects = Heat(3);
    shell.Effects = Heat(20);
    EXPECT_FLOAT_EQ(CalculateWeaponDamage(weapon, shell, {}).Damage.Heat, 20);
    EXPECT_FLOAT_EQ(CalculateWeaponDamage(weapon, shell, {}).Dps.Heat, 40);

    shell.Triggers = GameDatabase::List<BulletTrigger>({Spawn(splinter, 0.5f)});
    // The spawned splinter counts in full on top of the shell's own effect.
    EXPECT_FLOAT_EQ(CalculateWeaponDamage(weapon, shell, {}).Damage.Heat, 20 + 3);
    shell.ImpactType = BulletImpactType::HitAllTargets;
    // Nothing but the impact type has changed, and the same trigger now counts twice.
    EXPECT_FLOAT_EQ(CalculateWeaponDamage(weapon, shell, {}).Damage.Heat, 20 + 2 * 3);
}

TEST(WeaponDamage, EndsForBulletsThatSpawnThemselves) {
    GameDatabase::Ammunition hydra;
    hydra.Effects = Heat(1);
    // Each bullet spawns two of its own kind, and the triggers point back at the object that holds
    // them.
    hydra.Triggers = GameDatabase::List<BulletTrigger>({Spawn(hydra, 0), Spawn(hydra, 0)});
    const auto info = CalculateWeaponDamage({}, hydra, {});
    // The generations sum to 2^101 - 1, which a float cannot tell from 2^101. Following each
    // bullet on its own would never finish, so equal bullets have to be counted together.
    EXPECT_FLOAT_EQ(info.Damage.Heat, std::exp2(101.f)); // 1 + 2 + 4 and so on, 100 generations
}

} // namespace
