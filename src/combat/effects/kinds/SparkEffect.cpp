/*
 * Flies one glowing sprite away from its start with a ribbon behind it. `Restart` draws the
 * heading and the spin, and `OnDraw` works out the path from `Life` alone through `Way`, without
 * stepping a position.
 */
#include "combat/effects/kinds/SparkEffect.h"

#include "combat/motion/Angles.h"
#include "combat/views/Artwork.h"
#include "combat/views/drawing/Drawing.h"
#include "combat/views/drawing/Materials.h"

namespace Combat {

SparkEffect::SparkEffect(Artwork& artwork, Options options)
    : _artwork(artwork),
      _options(std::move(options)),
      _random(artwork.NewRandom()) {
    Restart();
}

void SparkEffect::Restart() {
    _flight = Direction(_random.NextFloat() * 360) * _options.Speed;
    // At a speed of 1 this is up to 360 degrees either way over the whole life.
    _spin = _options.Speed * (_random.NextFloat() * 720 - 360);
}

Vector2 SparkEffect::Way(float age) const {
    const auto point = Position + _flight * (age * Size);
    // The bend turns the whole point about the parent's origin. With `Position` taken off again,
    // the way is 0 at an age of 0.
    return (std::abs(_options.TurnRate) > 0.01f ? Transform(point, age * _options.TurnRate) : point) - Position;
}

void SparkEffect::OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const {
    constexpr float StreakShare = 0.16f; // of the whole way
    const float life = std::clamp(Life, 0.0f, 1.0f), age = 1 - life;
    const auto at = [&](float when) {
        // Without its own rotation, what remains is the parent's, the frame that `Way` works in.
        return place.Position + Transform(Way(when), place.Rotation - Rotation) * ParentScale();
    };
    const float size = life * _options.SparkSize * ParentScale();
    const auto tint = Faded(Color, life);
    const auto head = at(age);

    // At an age of 0.5 the streak runs from 0.34 to 0.5. Before 0.16 it begins at the start.
    const RibbonPoint streak[] = {{at(std::max(age - StreakShare, 0.0f)), size * 0.45f, tint, 0.05f},
                                  {head, size * 0.45f, tint, 0.95f}};
    DrawRibbon(canvas, _artwork[Art::Streak], streak, {{}, Depth::Flashes, &Materials::Glow()});
    DrawSprite(canvas, _options.Picture, {head, place.Rotation + age * _spin, size},
               {tint, Depth::Flashes, &Materials::Glow()});
}

} // namespace Combat
