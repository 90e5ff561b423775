/*
 * Draws the puffs anew each frame from the same random numbers, so that each keeps its looks while
 * `_time` turns it and `Life` fades it.
 */
#include "combat/effects/kinds/SmokeEffect.h"

#include "combat/motion/Angles.h"

namespace Combat {
namespace {

constexpr float RotationMaxSpeed = 10;
constexpr float ColorVariation = 0.06f;
constexpr float PositionVariation = 0.4f;
constexpr float SizeVariation = 0.4f;

} // namespace

void SmokeEffect::OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const {
    // The copy starts from the same state each frame. To add, drop or reorder a draw below changes
    // all the values drawn after it.
    auto random = _random;
    const auto vary = [&](float variation) { return (random.NextFloat() - 0.5f) * variation * _options.RandomFactor; };
    // With `FadesIn` the ramp is 0 at a life of 1, rises to 1 at 0.5 and is back at 0 at the end.
    const float opacity = LateFade(_options.FadesIn ? 1 - std::abs(1 - 2 * Life) : Life, 4);
    const auto color = Faded(Color, opacity * _options.AlphaScale);
    for (int i = 0; i < _options.Puffs; ++i) {
        // The elements of a braced list are drawn in their order.
        const Common::Color shade{1 + vary(ColorVariation), 1 + vary(ColorVariation), 1 + vary(ColorVariation),
                                  1 + vary(ColorVariation)};
        const Vector2 offset{vary(PositionVariation), vary(PositionVariation)};
        const float size = 1 + vary(SizeVariation);
        float rotation = place.Rotation + random.NextFloat() * 360;
        rotation += Rotation * (2 * random.NextFloat() - 1);
        // `vary` spans half its argument either way, so at a random factor of 1 a puff turns at
        // -10 to 10.
        rotation += _time * vary(2 * RotationMaxSpeed);
        DrawSprite(canvas, _options.Picture,
                   {place.Position + Transform(offset, place.Rotation) * place.Size.X, rotation, place.Size.X * size},
                   {color * shade, Depth::Smoke, _options.Material});
    }
}

} // namespace Combat
