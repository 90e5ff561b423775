#pragma once

#include "combat/bullets/BoundBullets.h"
#include "combat/bullets/BulletAction.h"
#include "combat/effects/Sounds.h"
#include "combat/weapons/BulletSource.h"

#include <functional>
#include <memory>

namespace Combat {

// Fires further bullets from a bullet. Those that are bound to their cannon hang on it, and vanish with it.
class SpawnBulletsAction final : public BulletAction {
public:
    using Pattern = std::function<Shot(int bulletIndex)>;

    struct Options {
        std::shared_ptr<BulletSource> Source;
        std::shared_ptr<Ship> Owner; // The source refers to it, and a captured missile no longer holds it.
        int Magazine = 1;
        SpawnBulletsAction::Pattern Pattern; // Without one, a single bullet flies straight on and several scatter.
        Common::AudioClipId Sound;
    };

    SpawnBulletsAction(const Sounds& sounds, const Bullet& parent, Options options);
    CollisionEffect Invoke(Bullet& parent) override;

private:
    Shot ChooseShot(const Bullet& parent, int bulletIndex) const;

    const Options _options;
    Voice _voice;
    BoundBullets _bullets;
};

} // namespace Combat
