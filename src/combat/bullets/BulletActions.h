#pragma once

#include "combat/bullets/BulletAction.h"
#include "combat/collision/EffectActions.h"

#include <functional>
#include <memory>

// What a bullet shows, plays and leaves behind.
namespace Combat {

// The effect stays on the bullet for the rest of its life, and ends with it.
std::unique_ptr<BulletAction> AttachEffectAction(const EffectRecipe& recipe);
// The effect starts on the bullet and plays to its end, also when the bullet is gone.
std::unique_ptr<BulletAction> PlayEffectAction(const EffectRecipe& recipe);
// Each time, a new effect stays where the bullet is.
std::unique_ptr<BulletAction> SpawnEffectAction(const EffectRecipe& recipe);

// A looping sound ends with the bullet.
std::unique_ptr<BulletAction> PlaySoundAction(const Sounds& sounds, const Bullet& bullet, Common::AudioClipId clip);

std::unique_ptr<BulletAction> DetonateAction();

// For blasts, clouds and fields.
std::unique_ptr<BulletAction> CreateAreaAction(std::function<void(Bullet&)> create);

} // namespace Combat
