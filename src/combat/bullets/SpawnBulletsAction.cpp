/*
 * Fires one volley of bullets from a parent bullet each time it is invoked, then plays the sound
 * once.
 */
#include "combat/bullets/SpawnBulletsAction.h"

#include "combat/bullets/Bullet.h"
#include "combat/units/Scene.h"

namespace Combat {

SpawnBulletsAction::SpawnBulletsAction(const Sounds& sounds, const Bullet& parent, Options options)
    : _options(std::move(options)),
      _voice(sounds, &parent.Body()) {}

CollisionEffect SpawnBulletsAction::Invoke(Bullet& parent) {
    auto& source = *_options.Source;
    const Launcher launcher{parent, source.Stats().IsBoundToCannon ? parent.GetUnitSizedBody() : parent.Body(),
                            &_bullets};
    // A pattern takes the magazine as it is, so 0 fires nothing; without one, 0 still fires one
    // bullet.
    const int count = _options.Pattern ? _options.Magazine : std::max(_options.Magazine, 1);
    // The first shot that fails ends the volley, but the sound still plays.
    for (int i = 0; i < count; ++i)
        if (!source.Create(launcher, ChooseShot(parent, i))) break;
    if (_options.Sound) _voice.Play(_options.Sound);
    return CollisionEffect::None;
}

Shot SpawnBulletsAction::ChooseShot(const Bullet& parent, int bulletIndex) const {
    if (_options.Pattern) return _options.Pattern(bulletIndex);
    // A lone bullet gets no rotation; several each draw their own angle.
    return {.Rotation = _options.Magazine < 2 ? 0 : static_cast<float>(parent.Scene().Random().Next(360))};
}

} // namespace Combat
