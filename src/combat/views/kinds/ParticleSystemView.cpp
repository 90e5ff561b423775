#include "combat/views/kinds/ParticleSystemView.h"

#include "combat/motion/Body.h"
#include "combat/views/Artwork.h"
#include "combat/views/drawing/Materials.h"

namespace Combat {
namespace {

constexpr float GrowthRate = 5;
constexpr float MinScale = 0.5f;

} // namespace

ParticleSystemView::ParticleSystemView(Artwork& artwork, Options options)
    : _artwork(artwork),
      _options(std::move(options)),
      _random(artwork.NewRandom()) {}

void ParticleSystemView::Draw(Engine::Canvas& canvas, const Body& body) const {
    const float maturity = std::min(GrowthRate * _time, 1.0f);
    const float size = body.WorldScale() * Size * _options.Size * maturity * std::lerp(MinScale, 1.0f, LateFade(Life));
    const auto center = body.VisualWorldPosition();
    const auto tint = _options.Color.Combine(Color);
    const bool isHole = _options.Kind == Kind::WormHole;

    DrawSprite(canvas, _artwork[Art::Glow], {center, 0, size * 2},
               {Faded(tint, 0.5f), Depth::Shots, &Engine::Material::Light()});
    if (isHole) {
        DrawSprite(canvas, _artwork[Art::Swirl], {center, _time * -200, size * 2.6f},
                   {tint, Depth::Shots, &Engine::Material::Light()});
        DrawSprite(canvas, _artwork[Art::Glow], {center, 0, size * 0.55f}, {{0, 0, 0, 6}, Depth::Flashes});
    }
    DrawSprite(canvas, _options.Picture, {center, body.VisualWorldRotation() - _time * 300, size},
               {tint, Depth::Shots, &Materials::Glow()});
    DrawParticles(canvas, body, size, tint);
}

void ParticleSystemView::DrawParticles(Engine::Canvas& canvas, const Body& body, float size, Common::Color tint) const {
    constexpr int Count = 9;
    constexpr float GoldenAngle = 137.5f;
    const bool isHole = _options.Kind == Kind::WormHole;
    const float lifetime = isHole ? 0.9f : 0.3f;
    const auto center = body.VisualWorldPosition();
    const auto drift = body.WorldVelocity() * (-0.45f * std::min(lifetime, _time));
    if (!canvas.Sees(center, 2 * size + drift.Length())) return;

    auto random = _random;
    for (int i = 0; i < Count; ++i) {
        const float rounds = _time / lifetime + static_cast<float>(i) / Count;
        const float age = rounds - std::floor(rounds);
        const float angle = random.NextFloat() * 360 + std::floor(rounds) * GoldenAngle;
        const auto offset = isHole ? Direction(angle - age * age * 220) * (size * 1.4f * (1 - age * age))
                                   : Direction(angle) * (size * 0.4f * age) + drift * age;
        canvas.Draw(_artwork[Art::Glow], {center + offset, 0, size * (isHole ? 0.14f : 0.45f - 0.25f * age)},
                    {Faded(tint, isHole ? 2 * age : 1 - age), Depth::Shots, &Engine::Material::Light()});
    }
}

} // namespace Combat
