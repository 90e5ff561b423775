#include "combat/factories/bullets/BulletTriggers.h"

#include "combat/bullets/Bullet.h"
#include "combat/bullets/BulletActions.h"
#include "combat/bullets/Limited.h"
#include "combat/bullets/ShortLivedObject.h"
#include "combat/bullets/SpawnBulletsAction.h"
#include "combat/factories/AreaFactory.h"
#include "combat/factories/bullets/BulletFactory.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "database/records/Ammunition.h"
#include "database/schema/FormulaChance.h"

using GameDatabase::BulletTriggerCondition;

namespace Combat {
namespace {

BulletCondition FromTriggerCondition(BulletTriggerCondition condition) {
    switch (condition) {
    case BulletTriggerCondition::Destroyed: return BulletCondition::OnDestroy;
    case BulletTriggerCondition::Hit: return BulletCondition::OnCollide;
    case BulletTriggerCondition::Disarmed: return BulletCondition::OnDisarm;
    case BulletTriggerCondition::Expired: return BulletCondition::OnExpire;
    case BulletTriggerCondition::Detonated: return BulletCondition::OnDetonate;
    case BulletTriggerCondition::Cooldown: return BulletCondition::OnCooldown;
    default: return BulletCondition::None;
    }
}

// Builds the actions of one trigger, whatever its kind.
class BulletTriggerBuilder {
public:
    // `exhausted` collects the conditions of the spawns that have reached their nesting limit.
    BulletTriggerBuilder(Bullet& bullet, BulletFactory& factory, const GameDatabase::BulletTrigger& trigger,
                         BulletCondition spawnCondition, BulletCondition& exhausted)
        : _bullet(bullet),
          _factory(factory),
          _battle(factory.Family().Battle),
          _condition(FromTriggerCondition(trigger.Condition)),
          _spawnCondition(spawnCondition),
          _cooldown(trigger.Cooldown),
          _exhausted(exhausted) {}

    void operator()(const GameDatabase::BulletTrigger_None&) {}

    void operator()(const GameDatabase::BulletTrigger_PlaySfx& sfx) {
        AddSound(sfx);
        if (!sfx.VisualEffect) return;
        const auto recipe = Recipe(sfx, 1);
        if (_condition == BulletCondition::OnCollide && !sfx.UseBulletPosition)
            AddToHit(sfx.OncePerCollision ? ShowMultipleHitEffectsAction(recipe) : ShowHitEffectAction(recipe));
        else
            Add(sfx.SyncLifetimeWithBullet ? AttachEffectAction(recipe) : PlayEffectAction(recipe));
    }

    void operator()(const GameDatabase::BulletTrigger_SpawnStaticSfx& sfx) {
        AddSound(sfx);
        if (!sfx.VisualEffect) return;
        const auto recipe = Recipe(sfx, _factory.Stats().BodySize());
        if (_condition == BulletCondition::OnCollide)
            AddToHit(SpawnHitEffectAction(recipe, _cooldown, sfx.OncePerCollision));
        else
            Add(SpawnEffectAction(recipe));
    }

    void operator()(const GameDatabase::BulletTrigger_SpawnBullet& spawn) {
        if (!spawn.Ammunition) return;
        auto child = _factory.FindChild(spawn);
        if (!child) {
            _exhausted |= _spawnCondition;
            return;
        }
        const auto pattern = [&spawn, &random = _battle.Scene.Random()](int index) {
            const GameDatabase::FormulaChance chance(random);
            return Shot{.Rotation = Limited(spawn.GetRotation(index)), .Offset = Limited(spawn.GetOffset(index))};
        };
        SpawnBulletsAction::Options options{std::move(child), Share(&_factory.Family().Owner),
                                            std::max(spawn.Quantity, 1), pattern, spawn.AudioClip};
        _bullet.AddAction(_spawnCondition,
                          std::make_unique<SpawnBulletsAction>(_battle.Sounds, _bullet, std::move(options)), _cooldown);
    }

    void operator()(const GameDatabase::BulletTrigger_Detonate&) { _bullet.AddAction(_condition, DetonateAction()); }

    void operator()(const GameDatabase::BulletTrigger_GravityField& field) {
        const float bonus = _factory.Stats().Modifier.AoeRadiusMultiplier.Value();
        const auto create = [family = _factory.SharedFamily(), radius = field.Size * bonus,
                             power = Limited(field.PowerMultiplier * bonus)](Bullet& bullet) {
            if (auto slot = family->TryTakeSlot())
                family->Battle.Areas.CreateGravitation(bullet, radius, 0, power)->Slot = std::move(slot);
        };
        _bullet.AddAction(_condition, CreateAreaAction(create),
                          _condition == BulletCondition::OnCooldown ? _cooldown : 0);
    }

private:
    void Add(std::unique_ptr<BulletAction> action) { _bullet.AddAction(_condition, std::move(action), _cooldown); }
    void AddToHit(CollisionAction action) { _bullet.CollisionBehaviour()->push_back(std::move(action)); }

    void AddSound(const GameDatabase::BulletSfx& sfx) {
        if (!sfx.AudioClip) return;
        if (_condition == BulletCondition::OnCollide)
            AddToHit(PlayHitSoundAction(_battle.Sounds, sfx.AudioClip, _cooldown, sfx.OncePerCollision));
        else if (_condition == BulletCondition::None && !sfx.AudioClip.Loop)
            _battle.Sounds.Play(sfx.AudioClip, _bullet.Body().WorldPosition());
        else
            Add(PlaySoundAction(_battle.Sounds, _bullet, sfx.AudioClip));
    }

    EffectRecipe Recipe(const GameDatabase::BulletSfx& sfx, float scale) const {
        return {.Effects = _battle.Effects,
                .Record = sfx.VisualEffect,
                .Color = GameDatabase::Apply(sfx.ColorMode, sfx.Color, _factory.Stats().Color),
                .Size = (sfx.Size > 0 ? sfx.Size : 1) * scale,
                .Lifetime = sfx.Lifetime};
    }

    Bullet& _bullet;
    BulletFactory& _factory;
    const BulletFamily::Services& _battle;
    const BulletCondition _condition;
    const BulletCondition _spawnCondition;
    const float _cooldown;
    BulletCondition& _exhausted;
};

} // namespace

void AddTriggerActions(Bullet& bullet, BulletFactory& factory) {
    const auto& triggers = factory.Ammunition().Triggers;
    auto exhausted = BulletCondition::None;
    for (const auto& trigger : triggers) {
        const auto condition = trigger.Condition;
        if (condition == BulletTriggerCondition::Undefined || condition == BulletTriggerCondition::OutOfAmmo) continue;
        trigger.Form.Visit(BulletTriggerBuilder(bullet, factory, trigger, FromTriggerCondition(condition), exhausted));
    }
    if (exhausted == BulletCondition::None) return;

    // A spawn for this case takes the place of those that ran out. The other kinds run at once.
    const auto spawnCondition = exhausted;
    for (const auto& trigger : triggers)
        if (trigger.Condition == BulletTriggerCondition::OutOfAmmo)
            trigger.Form.Visit(BulletTriggerBuilder(bullet, factory, trigger, spawnCondition, exhausted));
}

} // namespace Combat
