#include "combat/views/kinds/BeamView.h"

#include "combat/motion/Body.h"
#include "combat/views/Artwork.h"
#include "combat/views/drawing/Bolt.h"
#include "combat/views/drawing/Materials.h"

#include <array>

namespace Combat {
namespace {

// A beam covers what is behind it, and its halo lies under all beams. Added up, a few of them would burn out to white.
Engine::Look CoreLook() {
    return {.Z = Depth::Shots, .Material = &Materials::SolidGlow()};
}
Engine::Look HaloLook() {
    return {.Z = Depth::Shields, .Material = &Engine::Material::Light()};
}

} // namespace

BeamView::BeamView(Artwork& artwork, Options options)
    : _artwork(artwork),
      _options(std::move(options)),
      _random(artwork.NewRandom()) {}

void BeamView::Update(const Body&, float elapsedTime) {
    constexpr float BoltsPerSecond = 25;
    const float before = std::floor(_time * BoltsPerSecond);
    _time += elapsedTime;
    if (std::floor(_time * BoltsPerSecond) != before) _random = Common::PcgRandom(_random.Next());
}

void BeamView::Draw(Engine::Canvas& canvas, const Body& body) const {
    const float scale = body.Scale();
    const bool isLightning = _options.Kind == Kind::Lightning; // It has no caps, and its fade counts twice.
    const float opacity = LateFade(Life);
    const Beam beam{.Origin = body.VisualWorldPositionNoOffset(),
                    .Heading = Direction(body.VisualWorldRotation()),
                    .Length = Size,
                    .Width = _options.Thickness * scale,
                    .Border = isLightning ? 0 : _options.BorderSize * scale,
                    .Cap = std::min(_options.BorderSize, 0.5f),
                    .Tint = Faded(_options.Color.Combine(Color, opacity), isLightning ? LateFade(opacity) : 1)};
    if (!(beam.Length > 0) || beam.Length < 2 * beam.Border) return;

    DrawHalo(canvas, beam);
    switch (_options.Kind) {
    case Kind::Laser: return DrawBeam(canvas, _options.Picture, beam, CoreLook());
    case Kind::Stream: return DrawStream(canvas, beam);
    case Kind::Lightning: return DrawBolt(canvas, _options.Picture, beam, _random, Depth::Shots);
    }
}

void BeamView::DrawHalo(Engine::Canvas& canvas, Beam beam) const {
    beam.Width = std::min(beam.Width * (_options.Kind == Kind::Laser ? 3 : 1.8f), beam.Length * 0.7f);
    beam.Border = std::min(beam.Width / 2, beam.Length / 2);
    beam.Tint = Faded(beam.Tint, 0.35f);
    DrawBeam(canvas, _artwork[Art::Trail], beam, HaloLook());
}

// Two strands wind around each other, and swellings run along them.
void BeamView::DrawStream(Engine::Canvas& canvas, const Beam& beam) const {
    constexpr std::size_t Points = 40;
    constexpr float WavesPerUnit = 1.9f; // Both are in radians.
    constexpr float WavesPerSecond = 26;

    const Vector2 side{-beam.Heading.Y, beam.Heading.X};
    for (const float strand : {-1.0f, 1.0f}) {
        std::array<RibbonPoint, Points> points;
        for (std::size_t i = 0; i < Points; ++i) {
            const float share = static_cast<float>(i) / (Points - 1);
            const float distance = share * beam.Length;
            const float phase = distance * WavesPerUnit - _time * WavesPerSecond;
            const float width = beam.Width * std::min(0.35f + distance / 2, 1.0f);
            points[i] = {beam.Origin + beam.Heading * distance + side * (strand * 0.14f * width * std::sin(phase)),
                         width * (0.85f + 0.15f * std::sin(phase * 1.7f + strand)),
                         Faded(beam.Tint, i == 0 || i == Points - 1 ? 0 : 0.8f),
                         std::lerp(beam.Cap, 1 - beam.Cap, 0.5f + 0.5f * std::sin(phase * 0.6f + strand))};
        }
        DrawRibbon(canvas, _options.Picture, points, CoreLook());
    }
}

} // namespace Combat
