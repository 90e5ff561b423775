/*
 * Makes bullets whose behaviour hangs on an ammunition class: predicates such as IsBeam or IsDot
 * and tests for single classes choose velocity, collider, collision actions, controller, areas and
 * payload. Create runs the steps in order: slot, colour and speed, unit, scene, collider,
 * collision behaviour and controller, then the actions for the bullet's end and last the recoil.
 * One speed and one detonation condition are passed through these steps so that they agree. Damage
 * can reach a target by contact, through an area left at detonation, or through released bullets.
 */
#include "combat/factories/bullets/BulletFactoryObsolete.h"

#include "combat/bullets/BulletActions.h"
#include "combat/bullets/controllers/AuraController.h"
#include "combat/bullets/controllers/BeamControllers.h"
#include "combat/bullets/controllers/MissileControllers.h"
#include "combat/bullets/SpawnBulletsAction.h"
#include "combat/collision/CollisionActions.h"
#include "combat/factories/AreaFactory.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "combat/views/Templates.h"
#include "combat/views/View.h"
#include "database/AmmunitionClasses.h"

namespace Classes = GameDatabase::AmmunitionClasses;

namespace Combat {
namespace {

constexpr float HomingRangeFactor = 1.2f; // A missile's way is not straight.
constexpr float RocketStartingSpeed = 0.1f;
constexpr float HeaviestDisarmable = 0.5f;
constexpr float ShortestFadingBeam = 0.5f;
constexpr float StickingAngle = 60;
constexpr float LargestFlash = 2;
constexpr float StrongExplosionLifetime = 0.5f;
constexpr float CloudDrift = 0.01f;
constexpr float BlackHoleGravitation = 100;
constexpr float SiphonDrainPerCost = 4;
constexpr float EmpDrainPerCost = 10;
constexpr float EmpShieldDamageFactor = 25;
constexpr int ClusterFragments = 20;
constexpr float ClusterRandomFactor = 0.75f;

} // namespace

BulletFactoryObsolete::BulletFactoryObsolete(GameDatabase::AmmunitionObsoleteStats ammunition,
                                             std::shared_ptr<BulletFamily> family, int nestingLevel)
    : _family(std::move(family)),
      _nestingLevel(nestingLevel),
      _stats(std::move(ammunition)),
      _template(_family->Battle.Templates.GetBulletObsolete(_record.BulletPrefab, Classes::IsBeam(_class))) {
    // Shared, since each bullet's hit action gets the same id. Without a prefab the pointer stays
    // empty and CreateCollisionBehaviour leaves the effect out.
    if (_record.HitEffectPrefab) _hitEffect = std::make_shared<GameDatabase::PrefabId>(_record.HitEffectPrefab);
}

std::shared_ptr<Bullet> BulletFactoryObsolete::Create(const Launcher& launcher, const Shot& shot) {
    auto slot = _family->TryTakeSlot();
    if (!slot) return nullptr;

    auto& scene = _family->Battle.Scene;
    const auto color = ChooseColor();
    // The same draw sets starting velocity, lifetime and controller; a second one could give a
    // bullet whose lifetime doesn't fit its range.
    const float speed = _stats.GetVelocity(scene.Random());
    auto bullet = CreateUnit(launcher, shot, speed, color, std::move(slot));
    scene.AddUnit(bullet);
    AddCollider(*bullet);
    bullet->SetCollisionBehaviour(CreateCollisionBehaviour(*bullet, launcher.Owner.Side()));
    bullet->SetController(CreateController(*bullet, shot, speed));

    auto detonation = BulletCondition::OnDetonate;
    // Classes that detonate on expiry treat the end of their lifetime like a hit, so hit sound,
    // area and payload also come when nothing was struck.
    if (Classes::DetonateIfExpired(_class)) detonation |= BulletCondition::OnExpire;
    AddSounds(*bullet, detonation);
    AddAreas(*bullet, detonation);
    AddPayload(*bullet, detonation);
    ApplyRecoil(*bullet, launcher);
    return bullet;
}

Common::Color BulletFactoryObsolete::ChooseColor() const {
    if (_class != Classes::Fireworks) return _stats.Color;
    auto& random = _family->Battle.Scene.LooksRandom();
    Common::Color festive;
    for (float* channel : {&festive.R, &festive.G, &festive.B}) *channel = random.NextFloat();
    return Mix(_stats.Color, festive, 0.75f);
}

BodyOptions BulletFactoryObsolete::ConfigureBody(const Launcher& launcher, const Shot& shot, float speed) const {
    auto& mount = launcher.Body;
    BodyOptions body{.Rotation = shot.Rotation, .Scale = _stats.Size(), .Weight = _stats.Impulse()};
    if (_stats.IsBoundToCannon) {
        body.Parent = &mount;
    } else {
        const float scatter = (_family->Battle.Scene.Random().NextFloat() - 0.5f) * shot.Spread;
        // The offset is turned by the mount's rotation alone: scatter changes where the bullet
        // flies, not where it starts.
        body.Position = mount.WorldPosition() + Transform(shot.Offset, mount.WorldRotation());
        body.Rotation = mount.WorldRotation() + shot.Rotation + scatter;
    }
    if (!Classes::IsBeam(_class)) {
        // Classes with an engine start at a tenth of the drawn speed, 2 instead of 20, while
        // lifetime and controller still reckon with the full one.
        body.Velocity = Direction(body.Rotation) * speed * (Classes::HasEngine(_class) ? RocketStartingSpeed : 1) +
                        mount.WorldVelocity() * _stats.RelativeVelocityEffect;
    }
    return body;
}

std::shared_ptr<Bullet> BulletFactoryObsolete::CreateUnit(const Launcher& launcher, const Shot& shot, float speed,
                                                          Common::Color color, std::shared_ptr<void> slot) const {
    auto& scene = _family->Battle.Scene;
    auto view = _template.CreateView();
    view->Color = color;

    const auto unitClass = _record.HitPoints > 0           ? UnitClass::Missile
                           : Classes::IsProjectile(_class) ? UnitClass::EnergyBolt
                                                           : UnitClass::AreaOfEffect;
    // Range 30 at speed 10 gives a lifetime of 3, and 3.6 for a homing missile, whose range counts
    // as 36. Without speed or range the lifetime comes from the stats, which also avoids a
    // division by zero.
    const float range = _stats.Range() * (Classes::IsHoming(_class) ? HomingRangeFactor : 1);
    return std::make_shared<Bullet>(
        scene, UnitType(unitClass, UnitSide::Undefined, &_family->Owner, Classes::CanHitAllies(_class)),
        _template.CreateBody(scene, ConfigureBody(launcher, shot, speed)), std::move(view),
        Bullet::Options{.Lifetime = speed > 0 && range > 0 ? range / speed : _stats.Lifetime(),
                        .HitPoints = _stats.HitPointsMultiplier * static_cast<float>(_record.HitPoints),
                        .CanBeDisarmed = Classes::CanBeDisarmed(_class) && _stats.Impulse() < HeaviestDisarmable,
                        .RepairsOwner = Classes::CanSiphonHitpoint(_class),
                        .Slot = std::move(slot)});
}

void BulletFactoryObsolete::AddCollider(Bullet& bullet) const {
    auto& collider = *_template.AddCollider(bullet);
    collider.Source = Share(&_family->Owner);
    collider.OneHitOnly = !Classes::IsDot(_class);
    if (Classes::IsBeam(_class)) collider.SetMaxRange(_stats.Range());
    // Comes after the general beam range so that this value has the last word: a Velocity of 100
    // makes the range 10.
    if (_class == Classes::IonBeam) collider.SetMaxRange(_record.Velocity / 10);
}

CollisionBehaviour BulletFactoryObsolete::CreateCollisionBehaviour(Bullet& bullet, UnitSide side) const {
    CollisionBehaviour actions;
    if (_hitEffect) {
        actions.push_back(ShowHitEffectAction({.Effects = _family->Battle.Effects,
                                               .Id = _hitEffect,
                                               .Color = bullet.View()->Color,
                                               .Size = _stats.Size() * 1.5f,
                                               .Lifetime = 0.2f}));
    }
    // Null stands for a class without damage on contact, and an empty action must not get into the
    // list.
    if (auto damage = CreateDamageAction(bullet, side)) actions.push_back(std::move(damage));
    if (_class == Classes::EnergySiphon)
        actions.push_back(DrainEnergyAction(_stats.EnergyCost * SiphonDrainPerCost, BulletImpactType::DamageOverTime));
    if (Classes::HasDirectImpulse(_class) && _stats.Impulse() > 0)
        actions.push_back(StrikeAction(_family->Owner.Stats().WeaponDamageMultiplier, false));
    if (_class == Classes::DroneControl)
        actions.push_back(AffectDroneAction(DroneEffect::Capture, BulletImpactType::HitFirstTarget));
    if (_class == Classes::Immobilizer || _class == Classes::HomingImmobilizer)
        actions.push_back(SlowDownAction(_stats.Lifetime(), BulletImpactType::HitFirstTarget));
    if (_class == Classes::Singularity) actions.push_back(RollAction(_stats.Lifetime()));

    // What ends the bullet comes last. One with hit points detonates at the target; one without is
    // destroyed by its hit, except for damage over time, which gets neither and can go on
    // touching.
    if (_record.HitPoints >= 1)
        actions.push_back(DetonateAtTargetAction());
    else if (!Classes::IsDot(_class))
        actions.push_back(SelfDestructAction());
    return actions;
}

CollisionAction BulletFactoryObsolete::CreateDamageAction(const Bullet& bullet, UnitSide side) const {
    constexpr auto OverTime = BulletImpactType::DamageOverTime;
    const auto type = _record.DamageType;
    const float damage = _stats.Damage();

    // The first match decides, so the special classes must come before the broad tests for beams
    // and damage over time: a repairing class that also counts as a beam would otherwise deal
    // damage.
    if (Classes::CanSiphonHitpoint(_class))
        return SiphonHitPointsAction(type, damage, _class == Classes::VampiricRay ? 1 : 0.1f, OverTime);
    if (Classes::IsRepair(_class)) return RepairAction(damage, OverTime, type, 1, side);
    if (_class == Classes::BlackHole) return BlackHoleAction();
    // A beam whose record lasts 0.5 or longer fades with the bullet's lifetime; one of 0.3 falls
    // through to the tests below.
    if (Classes::IsBeam(_class) && _record.LifeTime >= ShortestFadingBeam)
        return DealFadingDamageAction(bullet.Lifetime(), type, damage);
    if (Classes::IsDot(_class)) return DealDamageAction(type, damage, OverTime);
    if (!Classes::HasDirectDamage(_class, _record.AreaOfEffect)) return nullptr;
    return DealDamageAction(type, damage, BulletImpactType::HitFirstTarget);
}

std::unique_ptr<MotionController> BulletFactoryObsolete::CreateController(Bullet& bullet, const Shot& shot,
                                                                          float speed) const {
    if (Classes::StickToTarget(_class)) return LookAtTargetController(bullet, StickingAngle, shot.Spread);
    // Homing gets the plain range, since the factor of 1.2 only lengthens the lifetime in
    // CreateUnit.
    if (Classes::IsHoming(_class)) return HomingController(bullet, {speed, _stats.Range()});
    switch (_class) {
    case Classes::TractorBeam: return TractorBeamController(bullet, _stats.Range());
    case Classes::LaserBeam:
    case Classes::RepairRay:
    case Classes::Explosion: return BeamController(bullet, shot.Spread, shot.Rotation);
    case Classes::Aura: return std::make_unique<AuraController>(bullet, _stats.AreaOfEffect(), _record.LifeTime);
    // The lighter the rocket, the larger the third value: speed 20 gives 40 at an impulse of 0.4
    // and 200 at 0, where the added 0.1 prevents a division by zero.
    case Classes::UnguidedRocket: return RocketController(bullet, speed, speed / (_stats.Impulse() + 0.1f));
    default: return nullptr;
    }
}

void BulletFactoryObsolete::AddSounds(Bullet& bullet, BulletCondition detonation) const {
    auto& sounds = _family->Battle.Sounds;
    // A looping sound is played by an action that belongs to the bullet; a single one is played
    // here once, at the place where the bullet starts.
    if (_record.FireSound.Loop)
        bullet.AddAction(BulletCondition::None, PlaySoundAction(sounds, bullet, _record.FireSound));
    else
        sounds.Play(_record.FireSound, bullet.Body().WorldPosition());
    if (_record.HitSound) bullet.AddAction(detonation, PlaySoundAction(sounds, bullet, _record.HitSound));
}

void BulletFactoryObsolete::AddAreas(Bullet& bullet, BulletCondition detonation) const {
    auto& areas = _family->Battle.Areas;
    const Blast strength{.Radius = _stats.AreaOfEffect(), .DamageType = _record.DamageType, .Damage = _stats.Damage()};
    const float weight = _stats.Impulse();
    const float lifetime = _stats.Lifetime();
    // Radius, damage type and damage are fixed when the bullet is made; position, owner and colour
    // are filled in when the action runs. The inner lambda is mutable because each action writes
    // into its own copy of the blast.
    const auto add = [&](BulletCondition condition, auto create) {
        bullet.AddAction(condition, CreateAreaAction([&areas, create, blast = strength](Bullet& self) mutable {
                             blast.Position = self.GetHitPoint();
                             blast.Owner = self.GetOwnerShip();
                             blast.Color = self.View()->Color;
                             create(areas, blast, self);
                         }));
    };
    // Captures by value, as the actions can run after this method has returned and its locals are
    // gone.
    const auto strongExplosion = [=](AreaFactory& factory, const Blast& blast, Bullet&) {
        factory.CreateStrongExplosion(blast, StrongExplosionLifetime, weight);
    };

    if (Classes::ExplodeIfDetonated(_class, _record.AreaOfEffect) || _class == Classes::Fireworks) {
        // Fireworks flash at any size, and impact damage makes smoke. For the rest the radius
        // decides: 3 gives an explosion, 2 only a flash, as the limit itself doesn't count as
        // above.
        const auto explode = _class == Classes::Fireworks               ? &AreaFactory::CreateFlash
                             : _record.DamageType == DamageType::Impact ? &AreaFactory::CreateSmokeExplosion
                             : _record.AreaOfEffect > LargestFlash      ? &AreaFactory::CreateExplosion
                                                                        : &AreaFactory::CreateFlash;
        add(detonation, [=](AreaFactory& factory, const Blast& blast, Bullet&) { (factory.*explode)(blast, weight); });
    } else if (Classes::AoeIfDetonated(_class)) {
        add(detonation, [=](AreaFactory& factory, const Blast& blast, Bullet& self) {
            factory.CreateCloud(blast, self.Body().WorldVelocity() * CloudDrift, lifetime);
        });
    } else if (Classes::WebIfDetonated(_class)) {
        add(detonation, [=](AreaFactory& factory, const Blast& blast, Bullet&) {
            factory.CreateWeb(blast, lifetime, blast.Radius / 2);
        });
    } else if (Classes::EmpIfDetonated(_class)) {
        const float drain = _stats.EnergyCost * EmpDrainPerCost;
        add(detonation, [=](AreaFactory& factory, const Blast& blast, Bullet&) {
            factory.CreateEmp(blast, EmpShieldDamageFactor * blast.Damage, drain);
        });
    } else if (_class == Classes::BlackHole) {
        // The pull is set up at once and tied to the bullet, while the explosion waits for the
        // detonation.
        areas.CreateGravitation(bullet, _stats.Range(), lifetime, BlackHoleGravitation);
        add(detonation, strongExplosion);
    } else if (_class == Classes::Explosion) {
        add(BulletCondition::None, strongExplosion);
    }
}

// A carrier and a cluster bomb hand their damage on to what they release.
void BulletFactoryObsolete::AddPayload(Bullet& bullet, BulletCondition detonation) const {
    const bool isCluster = Classes::IsClusterBomb(_class);
    if (!isCluster && !Classes::IsCarrier(_class)) return;
    // The limit ends chains of coupled records, even one that couples to itself. At the last level
    // a carrier still flies and detonates but releases nothing.
    if (!_record.CoupledAmmunition || _nestingLevel >= BulletFamily::MaxNestingLevel) return;

    auto payload = _record.CoupledAmmunition->Stats;
    payload.DamageType = _record.DamageType;
    payload.Damage = _stats.Damage();
    if (isCluster) payload.Range = _stats.AreaOfEffect();
    // Each bullet gets its own child factory in the same family, and the options below keep it
    // alive. The child makes a payload factory of its own only when it creates a bullet, so the
    // chain grows step by step.
    const auto child = std::make_shared<BulletFactoryObsolete>(std::move(payload), _family, _nestingLevel + 1);
    if (isCluster) child->_stats.RandomFactor = ClusterRandomFactor;

    SpawnBulletsAction::Options options{child, Share(&_family->Owner), isCluster ? ClusterFragments : 1};
    bullet.AddAction(detonation,
                     std::make_unique<SpawnBulletsAction>(_family->Battle.Sounds, bullet, std::move(options)));
}

// Only a ship feels it: nothing that a bullet releases moves that bullet.
void BulletFactoryObsolete::ApplyRecoil(const Bullet& bullet, const Launcher& launcher) const {
    if (_stats.IsBoundToCannon || _record.IgnoresShipVelocity || _stats.Recoil() <= 0 || _nestingLevel > 0) return;
    // Takes off the launcher's own motion, so that only the shot's speed away from it counts: 10
    // forward with a recoil of 2 pushes with 20 backward. The body must have its starting velocity
    // by now.
    const auto muzzleVelocity = bullet.Body().WorldVelocity() - launcher.Body.WorldVelocity();
    launcher.Body.ApplyForce(bullet.Body().WorldPosition(), -_stats.Recoil() * muzzleVelocity);
}

} // namespace Combat
