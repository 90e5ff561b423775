/*
 * Builds a weapon in three steps: a source of bullets for the record at hand, a cannon that takes
 * that source over, and the sounds and muzzle effect that hang on the cannon's triggers. The two
 * public Create methods differ in the source they make and meet in the private one, which does the
 * rest. Each call starts a new BulletFamily for the platform's owner, so weapons share the
 * battle's services but no family. Changes to the source's stats have to come before it is moved
 * into the cannon.
 */
#include "combat/factories/WeaponFactory.h"

#include "combat/effects/EffectFactory.h"
#include "combat/effects/Sounds.h"
#include "combat/effects/triggers/SoundTriggers.h"
#include "combat/effects/triggers/VisualTriggers.h"
#include "combat/factories/AreaFactory.h"
#include "combat/factories/bullets/BulletFactory.h"
#include "combat/factories/bullets/BulletFactoryObsolete.h"
#include "combat/units/Scene.h"
#include "combat/views/Templates.h"
#include "combat/weapons/Cannons.h"
#include "constructor/stats/ShipSpecification.h"

using GameDatabase::WeaponClass;

namespace Combat {
namespace {

constexpr float MachineGunRandomFactor = 0.2f;
constexpr float VolleyRandomFactor = 0.3f;
constexpr float ShortestChargeGlow = 0.5f;

} // namespace

WeaponFactory::WeaponFactory(Engine::Context& scene)
    : _battle{scene.Get<Scene>(), scene.Get<Templates>(), scene.Get<EffectFactory>(), scene.Get<Sounds>(),
              scene.Get<AreaFactory>()} {}

std::unique_ptr<Weapon> WeaponFactory::Create(const Constructor::WeaponData& data, WeaponPlatform& platform,
                                              float hitPointsMultiplier) {
    auto source = CreateBulletSource(*data.Ammunition, data.Stats, platform.Owner());
    source->Stats().HitPointsMultiplier = hitPointsMultiplier;
    // A copy, since the fire rate is changed next: a record with a rate of 2 and a multiplier of
    // 1.5 gives this weapon 3 and keeps its own 2.
    auto stats = data.Weapon->Stats;
    stats.FireRate *= data.Stats.FireRateMultiplier.Value();
    return Create(stats, data.KeyBinding, std::move(source), platform);
}

std::unique_ptr<Weapon> WeaponFactory::Create(const Constructor::WeaponDataObsolete& data, WeaponPlatform& platform,
                                              float hitPointsMultiplier) {
    auto source = std::make_shared<BulletFactoryObsolete>(data.Ammunition,
                                                          std::make_shared<BulletFamily>(_battle, platform.Owner()));
    source->Stats().HitPointsMultiplier = hitPointsMultiplier;
    return Create(data.Weapon, data.KeyBinding, std::move(source), platform);
}

std::shared_ptr<BulletSource> WeaponFactory::CreateBulletSource(const GameDatabase::Ammunition& ammunition,
                                                                const Constructor::WeaponStatModifier& modifier,
                                                                Ship& owner) {
    return std::make_shared<BulletFactory>(ammunition, modifier, std::make_shared<BulletFamily>(_battle, owner));
}

std::unique_ptr<Weapon> WeaponFactory::Create(const GameDatabase::WeaponStats& stats, int keyBinding,
                                              std::shared_ptr<BulletSource> source, WeaponPlatform& platform) {
    // For these two classes the factor replaces the one in the source; other classes keep theirs.
    // It must be set while the pointer is still here, before CreateCannon takes it.
    if (stats.WeaponClass == WeaponClass::MashineGun) source->Stats().RandomFactor = MachineGunRandomFactor;
    if (stats.WeaponClass == WeaponClass::MultiShot) source->Stats().RandomFactor = VolleyRandomFactor;
    auto weapon = CreateCannon(platform, stats, std::move(source), keyBinding);
    AddSounds(*weapon, platform.Body(), stats);
    AddMuzzleEffect(*weapon, stats);
    return weapon;
}

void WeaponFactory::AddSounds(Weapon& weapon, const Body& muzzle, const GameDatabase::WeaponStats& stats) {
    using enum ConditionType;
    auto& triggers = weapon.Triggers();
    switch (weapon.Info().WeaponType) {
    case WeaponType::Common:
        return triggers.AddEffect(SoundEffect(_battle.Sounds, muzzle, stats.ShotSound, OnActivate));
    case WeaponType::Manageable:
    case WeaponType::Continuous:
        return triggers.AddEffect(SoundEffect(_battle.Sounds, muzzle, stats.ShotSound, OnActivate, OnDeactivate));
    // Activation only starts the charge here, so it gets the charge sound, and the shot sound
    // waits for the discharge.
    case WeaponType::RequiredCharging:
        triggers.AddEffect(SoundEffect(_battle.Sounds, muzzle, stats.ShotSound, OnDischarge));
        return triggers.AddEffect(SoundEffect(_battle.Sounds, muzzle, stats.ChargeSound, OnActivate));
    }
}

void WeaponFactory::AddMuzzleEffect(Weapon& weapon, const GameDatabase::WeaponStats& stats) {
    auto effect = _battle.Effects.CreateEffect(stats.VisualEffect, stats.ShotEffectPrefab);
    if (!effect) return;
    const auto& shots = weapon.Info().Stats;
    effect->Color = shots.Color;
    // An effect size of zero or less counts as 1, so a flash size of 0.8 stays 0.8, while an
    // effect size of 2 makes it 1.6.
    effect->Size = shots.FlashSize() * (stats.EffectSize > 0 ? stats.EffectSize : 1);

    const auto& muzzle = weapon.Platform().Body();
    auto condition = ConditionType::OnActivate;
    if (weapon.Info().WeaponType == WeaponType::RequiredCharging) {
        // A flash time of 0.2 becomes 0.5 here; one of 0.8 stays.
        const float fadeTime = std::max(shots.FlashTime(), ShortestChargeGlow);
        // The lambda refers to the weapon and reads the power level anew at each call. It is
        // handed to that weapon's own triggers and must not be used beyond the weapon's life.
        const auto charge = [&weapon] { return weapon.PowerLevel(); };
        return weapon.Triggers().AddEffect(PowerLevelEffect(charge, effect, muzzle, {}, fadeTime, condition));
    }
    if (weapon.Info().WeaponType == WeaponType::Continuous) condition |= ConditionType::OnRemainActive;
    weapon.Triggers().AddEffect(FlashEffect(effect, muzzle, shots.FlashTime(), {}, condition));
}

} // namespace Combat
