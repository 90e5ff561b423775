/*
 * Builds collision actions as lambdas that own a copy of their recipe and whatever they must
 * remember: a running effect, a map of effects or a cooldown timer. Lasting hit effects go through
 * `ShowAtContact`, which reuses what is already shown, while spawned effects and sounds first pass
 * `IsDue`. Point defence and teleporting act on new contacts only and change the units as well as
 * showing something. The factory, the sounds and a recipe's record are held by reference or plain
 * pointer, so they must outlive the actions.
 */
#include "combat/collision/EffectActions.h"

#include "combat/bullets/Cooldown.h"
#include "combat/effects/EffectFactory.h"
#include "combat/effects/Sounds.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "constructor/stats/ShipSpecification.h"

#include <map>

namespace Combat {
namespace {

void ShowAtContact(SharedEffect& effect, const EffectRecipe& recipe, const Collision& collision) {
    // A living effect is moved and run again, so a lasting contact doesn't create one in each
    // step. The caller's pointer is replaced only when it is empty or its effect has ended.
    if (!effect || !effect->IsAlive()) effect = recipe.Create();
    effect->Size = recipe.Size * collision.Self.Body().WorldScale();
    effect->Position = collision.Data.Position;
    effect->Run(recipe.Lifetime, collision.Target.Body().Velocity());
}

bool IsDue(Cooldown& cooldown, bool newContactsOnly, const Collision& collision) {
    // The contact is tested first, so a report that doesn't count never reaches the cooldown.
    return (collision.Data.IsNew || !newContactsOnly) && cooldown.TryUpdate(collision.Self.Scene().Clock());
}

bool HasShield(Unit& unit) {
    const auto* ship = unit.AsShip();
    // A ship whose shield value is 0 counts as bare hull, even when it is a ship that was hit
    // directly.
    return unit.Class() == UnitClass::Shield || (ship && ship->Stats().Shield.Value() > 0);
}

bool CanBeTeleported(Unit& target) {
    // A hit on a shield is judged by the unit that owns it.
    const auto* ship = target.Class() == UnitClass::Shield ? target.Owner() : target.AsShip();
    if (!ship || !ship->Is(UnitClass::Ship, UnitClass::Drone)) return false;
    const auto type = ship->Specification().Stats.ShipModel().ShipType;
    return type != GameDatabase::ShipType::Starbase && type != GameDatabase::ShipType::Special;
}

} // namespace

SharedEffect EffectRecipe::Create(const Body* parent) const {
    auto effect = Record ? Effects.CreateEffect(*Record, parent) : Effects.CreateEffect(*Id, parent);
    effect->Color = Color;
    effect->Size = Size;
    return effect;
}

CollisionAction ShowHitEffectAction(const EffectRecipe& recipe) {
    return
        [recipe, effect = SharedEffect()](Collision& collision) mutable { ShowAtContact(effect, recipe, collision); };
}

CollisionAction ShowMultipleHitEffectsAction(const EffectRecipe& recipe) {
    return [recipe, effects = std::map<const Unit*, SharedEffect>()](Collision& collision) mutable {
        // Ended effects are dropped before the lookup, so the map doesn't keep growing with each
        // new target. The keys are only compared, never dereferenced, and may outlast their units.
        std::erase_if(effects, [](const auto& entry) { return !entry.second || !entry.second->IsAlive(); });
        // For a new target the lookup adds an empty pointer, which `ShowAtContact` fills through
        // the reference.
        ShowAtContact(effects[&collision.Target], recipe, collision);
    };
}

CollisionAction SpawnHitEffectAction(const EffectRecipe& recipe, float cooldown, bool newContactsOnly) {
    return [recipe, newContactsOnly, timer = Cooldown(cooldown)](Collision& collision) mutable {
        if (!IsDue(timer, newContactsOnly, collision)) return;
        const auto effect = recipe.Create();
        effect->Position = collision.Data.Position;
        effect->Rotation = collision.Self.Body().Rotation();
        effect->Run(recipe.Lifetime, collision.Target.Body().Velocity());
    };
}

CollisionAction PlayHitSoundAction(Sounds& sounds, Common::AudioClipId clip, float cooldown, bool newContactsOnly) {
    return [&sounds, clip, newContactsOnly, timer = Cooldown(cooldown)](Collision& collision) mutable {
        if (!IsDue(timer, newContactsOnly, collision)) return;
        // Only the hull sound gives way to the shield sound. Any other clip plays as given.
        const bool isShielded = clip.Id == HullHitSound.Id && HasShield(collision.Target);
        sounds.Play(isShielded ? ShieldHitSound : clip, collision.Data.Position);
    };
}

CollisionAction PointDefenseCollisionAction(EffectFactory& effects, float damage, Common::Color color) {
    return [&effects, damage, color](Collision& collision) {
        const auto& target = collision.Target;
        if (!collision.Data.IsNew || IsAlly(collision.Self, target)) return;
        // Targets that are neither drones nor shots leave here, before the lightning is shown and
        // before the unit is activated.
        if (target.Class() == UnitClass::Drone)
            collision.TargetImpact.EnergyDamage += damage;
        else if (target.Is(UnitClass::Missile, UnitClass::EnergyBolt))
            collision.TargetImpact.Effects |= CollisionEffect::Disarm;
        else
            return;

        const auto& body = collision.Self.Body();
        // The bolt spans the gap between the two: for a target 3 across and 4 up, its size is 5.
        const auto way = target.Body().WorldPosition() - body.WorldPosition();
        effects.Show("Lightning", {.Position = body.WorldPosition(),
                                   .Rotation = Angle(way),
                                   .Size = way.Length(),
                                   .Color = color,
                                   .Lifetime = 0.1f,
                                   .Velocity = body.WorldVelocity()});
        collision.SelfImpact.Effects |= CollisionEffect::Activate;
    };
}

CollisionAction TeleportAction(EffectFactory& effects, Common::Color color, float distance) {
    return [&effects, distance, glare = color.WithAlpha(2 * color.A)](Collision& collision) {
        if (!collision.Data.IsNew) return;
        auto& target = collision.Target;
        if (target.Class() == UnitClass::Limb) collision.TargetImpact.Effects |= CollisionEffect::Destroy;
        if (!CanBeTeleported(target)) return;

        // A body that hangs on another, as a shield's can, is left in place relative to its
        // parent. Moving the parent takes the whole ship along.
        auto& body = target.Body().Parent() ? *target.Body().Parent() : target.Body();
        const auto destination = body.Position() + Direction(body.Rotation()) * distance;
        // The flashes mark both ends, and must come before the move, while `Position` still gives
        // the starting point.
        for (const auto place : {body.Position(), destination})
            effects.Show("FlashAdditive",
                         {.Position = place, .Size = 2 * body.Scale(), .Color = glare, .Lifetime = 0.5f});
        body.Move(destination);
        // Adding the opposite of the velocity cancels it.
        body.ApplyAcceleration(-body.Velocity());
    };
}

} // namespace Combat
