/*
 * Makes one bullet per call in a fixed order: take a slot from the family, draw a speed, build
 * body and view, add the unit to the scene, then equip it with collider, collision behaviour,
 * controller and trigger actions. The stats are worked out once per factory from the record and
 * the modifier, and a failed equipping shuts the factory down for good. Bullets released by
 * bullets come from child factories, which are kept per trigger and share the parent's family, so
 * that slots and new factories are asked of one place for the whole tree.
 */
#include "combat/factories/bullets/BulletFactory.h"

#include "combat/bullets/BoundBullets.h"
#include "combat/bullets/controllers/AuraController.h"
#include "combat/bullets/controllers/BeamControllers.h"
#include "combat/bullets/controllers/HarpoonController.h"
#include "combat/bullets/controllers/MissileControllers.h"
#include "combat/bullets/controllers/ParametricController.h"
#include "combat/bullets/controllers/StickyController.h"
#include "combat/bullets/Limited.h"
#include "combat/factories/bullets/BulletTriggers.h"
#include "combat/factories/bullets/ImpactEffects.h"
#include "combat/units/Scene.h"
#include "combat/views/Templates.h"
#include "combat/views/View.h"
#include "database/records/Ammunition.h"
#include "engine/Guard.h"

#include <algorithm>

using GameDatabase::BulletImpactType;

namespace Combat {
namespace {

// Hit points decide first: a record with any is a missile, whatever its impact type. Only without
// them does hitting the first target make an energy bolt rather than an area of effect.
UnitClass ClassOf(const GameDatabase::Ammunition& ammunition) {
    if (ammunition.Body.HitPoints > 0) return UnitClass::Missile;
    return ammunition.ImpactType == BulletImpactType::HitFirstTarget ? UnitClass::EnergyBolt : UnitClass::AreaOfEffect;
}

bool Siphons(const GameDatabase::Ammunition& ammunition) {
    return std::ranges::any_of(ammunition.Effects, [](const auto& effect) {
        return effect.Type == GameDatabase::ImpactEffectType::SiphonHitPoints;
    });
}

Constructor::WeaponStatModifier ChildModifier(const BulletStats& parent,
                                              const GameDatabase::BulletTrigger_SpawnBullet& spawn) {
    const auto scale = [](Common::StatMultiplier& multiplier, float factor) {
        // A factor of zero or less leaves the parent's multiplier as it is. Otherwise the two
        // multiply: a parent at 1.5 and a PowerMultiplier of 0.5 give 0.75.
        if (factor > 0) multiplier = Common::StatMultiplier::FromValue(Limited(multiplier.Value() * factor));
    };
    auto modifier = parent.Modifier;
    modifier.Color = GameDatabase::Apply(spawn.ColorMode, spawn.Color, parent.Color);
    scale(modifier.DamageMultiplier, spawn.PowerMultiplier);
    scale(modifier.EffectPowerMultiplier, spawn.PowerMultiplier);
    scale(modifier.AoeRadiusMultiplier, spawn.Size);
    scale(modifier.WeightMultiplier, spawn.Size);
    scale(modifier.RangeMultiplier, spawn.Size);
    return modifier;
}

} // namespace

// The template is looked up through the member, since the family parameter has been moved from by
// then.
BulletFactory::BulletFactory(const GameDatabase::Ammunition& ammunition,
                             const Constructor::WeaponStatModifier& modifier, std::shared_ptr<BulletFamily> family,
                             int nestingLevel)
    : _ammunition(ammunition),
      _family(std::move(family)),
      _nestingLevel(nestingLevel),
      _stats(ammunition, modifier, nestingLevel > 0),
      _template(_family->Battle.Templates.FindBullet(ammunition.Body.BulletPrefab)) {}

std::shared_ptr<Bullet> BulletFactory::Create(const Launcher& launcher, const Shot& shot) {
    // Without a template no slot is asked for, and a refused slot ends the call before anything
    // enters the scene.
    auto slot = _template ? _family->TryTakeSlot() : nullptr;
    if (!slot) return nullptr;

    auto& scene = _family->Battle.Scene;
    // Drawn once and handed on, because body, homing guidance and beam flight have to agree on the
    // same speed.
    const float speed = _stats.GetBulletSpeed(scene.Random());
    auto bullet = CreateUnit(ConfigureBody(launcher, shot, speed), std::move(slot));
    scene.AddUnit(bullet);
    // A faulty record, such as one with an unknown colour mode, would fail again with every shot.
    if (!Engine::Guard([&] { Equip(*bullet, launcher, shot, speed); }, [&] { return _ammunition.Id.ToString(); })) {
        // From now on Create stops at its first test. This bullet is already in the scene, so it
        // has to vanish.
        _template = nullptr;
        bullet->Vanish();
        return nullptr;
    }

    // Only a bullet that hangs on the cannon's body is listed with the launcher, and only if the
    // launcher keeps a list.
    if (bullet->Body().Parent() && launcher.Bullets) launcher.Bullets->Add(bullet);
    bullet->UpdatePhysics(0);
    return bullet;
}

std::shared_ptr<BulletFactory> BulletFactory::FindChild(const GameDatabase::BulletTrigger_SpawnBullet& spawn) {
    // A limit below 1 means the family's own. With a limit of 2, the factories at levels 0 and 1
    // can have children and those at level 2 have none.
    if (_nestingLevel >= (spawn.MaxNestingLevel < 1 ? BulletFamily::MaxNestingLevel : spawn.MaxNestingLevel))
        return nullptr;
    // The address of the trigger is the key, so the record must stay where it is as long as this
    // factory lives. A known child is returned before TryAddFactory is asked, so only new ones
    // need its consent.
    if (const auto found = _children.find(&spawn); found != _children.end()) return found->second;
    if (!_family->TryAddFactory()) return nullptr;

    auto child =
        std::make_shared<BulletFactory>(*spawn.Ammunition, ChildModifier(_stats, spawn), _family, _nestingLevel + 1);
    child->_stats.PowerLevel = _stats.PowerLevel;
    child->_stats.HitPointsMultiplier = _stats.HitPointsMultiplier;
    child->_stats.RandomFactor = spawn.RandomFactor;
    return _children[&spawn] = child;
}

GameDatabase::BulletShape BulletFactory::Shape() const {
    const auto* prefab = _ammunition.Body.BulletPrefab;
    return prefab ? prefab->Shape : GameDatabase::BulletShape::Mine;
}

BodyOptions BulletFactory::ConfigureBody(const Launcher& launcher, const Shot& shot, float speed) const {
    BodyOptions body{.Rotation = shot.Rotation, .Scale = _stats.BodySize(), .Weight = _stats.Weight()};
    // With a parent, rotation and offset are relative to the cannon, and there is no scatter here.
    // Once the owner is inactive, even a bound bullet is placed like a free one, from the
    // launcher's world position and rotation.
    if (_stats.IsBoundToCannon && launcher.Owner.IsActive()) {
        body.Parent = &launcher.Body;
    } else {
        // The scatter goes up to half the spread to each side: a spread of 20 and a draw of 0.75
        // turn the shot by 5.
        const float scatter = (_family->Battle.Scene.Random().NextFloat() - 0.5f) * shot.Spread;
        body.Rotation = launcher.Body.WorldRotation() + scatter + shot.Rotation;
        body.Position = launcher.Body.WorldPosition();
    }
    body.Position = Limited(body.Position + Transform(shot.Offset, body.Rotation));

    const auto& controller = _ammunition.Controller;
    if (!controller.Continuous()) {
        body.Velocity = Limited(Direction(body.Rotation) * speed * controller.StartingVelocityMultiplier() +
                                launcher.Body.WorldVelocity() * _stats.RelativeVelocityEffect);
    }
    return body;
}

std::shared_ptr<Bullet> BulletFactory::CreateUnit(const BodyOptions& body, std::shared_ptr<void> slot) const {
    auto& scene = _family->Battle.Scene;
    auto view = _template->CreateView();
    view->Color = _stats.Color;
    if (IsBeam(Shape())) view->Size = 0;

    const auto& record = _ammunition.Body;
    return std::make_shared<Bullet>(
        scene, UnitType(ClassOf(_ammunition), UnitSide::Neutral, &_family->Owner, record.FriendlyFire),
        _template->CreateBody(scene, body), std::move(view),
        Bullet::Options{.Lifetime = _stats.GetBulletLifetime(scene.Random()),
                        .HitPoints = _stats.HitPoints(),
                        .CanBeDisarmed = record.CanBeDisarmed,
                        .DetonateWhenDestroyed = record.DetonateWhenDestroyed,
                        .RepairsOwner = Siphons(_ammunition),
                        .Slot = std::move(slot)});
}

void BulletFactory::Equip(Bullet& bullet, const Launcher& launcher, const Shot& shot, float speed) {
    const bool isContinuous = _ammunition.Controller.Continuous();
    auto& collider = *_template->AddCollider(bullet);
    collider.Source = Share(&launcher.Owner);
    collider.OneHitOnly = _ammunition.ImpactType != BulletImpactType::DamageOverTime;
    if (isContinuous) collider.SetMaxRange(Limited(_stats.Range()));
    bullet.SetCollisionBehaviour(CreateCollisionBehaviour(bullet, _ammunition, _stats, *_family));

    auto controller = CreateController(bullet, launcher, shot, speed);
    // A beam that flies has its own controller, which may be null, wrapped in a moving one. The
    // speed has to be above zero, and a record without a length uses the body size instead.
    if (IsBeam(Shape()) && !isContinuous && speed > 0) {
        const BeamFlight flight{.MaxLength = _ammunition.Body.Length > 0 ? _stats.Length() : _stats.BodySize(),
                                .Speed = speed,
                                .MaxRange = _stats.Range(),
                                .ParentVelocity =
                                    Limited(launcher.Body.WorldVelocity() * _stats.RelativeVelocityEffect)};
        controller = MovingBeamController(bullet, flight, std::move(controller));
    }
    bullet.SetController(std::move(controller));
    AddTriggerActions(bullet, *this);
}

std::unique_ptr<MotionController> BulletFactory::CreateController(Bullet& bullet, const Launcher& launcher,
                                                                  const Shot& shot, float speed) const {
    // The forms are tried in turn and the first match counts. Null means that nothing steers the
    // bullet, so it only has the velocity that ConfigureBody gave it.
    const auto& form = _ammunition.Controller.Form;
    if (const auto* homing = form.As<GameDatabase::BulletController_Homing>()) {
        const Guidance guidance{speed, _stats.Range(), homing->SmartAim};
        return homing->IgnoreRotation ? MagneticController(bullet, guidance, HasDirection(Shape()))
                                      : HomingController(bullet, guidance);
    }
    if (form.As<GameDatabase::BulletController_Beam>())
        return BeamController(bullet, shot.Spread, bullet.Body().Rotation() + shot.Rotation);
    if (form.As<GameDatabase::BulletController_Harpoon>())
        return std::make_unique<HarpoonController>(bullet, launcher.Owner, _stats.Range());
    if (form.As<GameDatabase::BulletController_AuraEmitter>())
        return std::make_unique<AuraController>(bullet, _stats.BodySize(), _ammunition.Body.Lifetime);
    if (const auto* curve = form.As<GameDatabase::BulletController_Parametric>())
        return std::make_unique<ParametricController>(bullet, *curve);
    if (const auto* mine = form.As<GameDatabase::BulletController_StickyMine>())
        return std::make_unique<StickyController>(bullet, mine->Lifetime);
    return nullptr;
}

} // namespace Combat
