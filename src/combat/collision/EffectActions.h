#pragma once

#include "combat/collision/Collision.h"
#include "common/values/ResourceIds.h"
#include "database/records/Forward.h"

#include <memory>

namespace GameDatabase {
struct PrefabId;
}

// The collision actions that are seen or heard.
namespace Combat {

class Effect;
class EffectFactory;
class Sounds;

// An effect that a bullet shows, from a record or else from an id. One of the two is set.
struct EffectRecipe {
    EffectFactory& Effects;
    const GameDatabase::VisualEffect* Record = nullptr;
    std::shared_ptr<const GameDatabase::PrefabId> Id;
    Common::Color Color;
    float Size = 1;
    float Lifetime = 0;

    std::shared_ptr<Effect> Create(const Body* parent = nullptr) const; // It doesn't run yet.
};

// One effect follows the contact, at the recipe's size times the bullet's.
CollisionAction ShowHitEffectAction(const EffectRecipe& recipe);
CollisionAction ShowMultipleHitEffectsAction(const EffectRecipe& recipe); // the same, with one for each target
// Each report leaves a new effect.
CollisionAction SpawnHitEffectAction(const EffectRecipe& recipe, float cooldown, bool newContactsOnly);
CollisionAction PlayHitSoundAction(Sounds& sounds, Common::AudioClipId clip, float cooldown, bool newContactsOnly);

// A bolt of lightning damages a hostile drone or disarms a hostile shot, and activates the unit that has the action.
CollisionAction PointDefenseCollisionAction(EffectFactory& effects, float damage, Common::Color color);

// It moves a ship ahead along its heading and leaves it at rest. It tears off a limb.
CollisionAction TeleportAction(EffectFactory& effects, Common::Color color, float distance);

} // namespace Combat
