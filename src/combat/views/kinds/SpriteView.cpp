#include "combat/views/kinds/SpriteView.h"

#include "combat/motion/Body.h"

namespace Combat {

SpriteView::SpriteView(Layers layers, Common::PcgRandom random)
    : _layers(std::move(layers)),
      _startAngle(random.NextFloat() * 360),
      _rollSpeed(2 * random.NextFloat() - 1) {}

float SpriteView::Turn(const SpriteLayer& layer, float bodyRotation) const {
    const float spun = layer.Spin * 360 * _time;
    switch (layer.Turns) {
    case SpriteLayer::Turning::WithBody: break;
    case SpriteLayer::Turning::Rolling: return bodyRotation + Rotation + _startAngle + spun * _rollSpeed;
    case SpriteLayer::Turning::Alone: return Rotation + spun;
    }
    return bodyRotation + Rotation;
}

void SpriteView::Draw(Engine::Canvas& canvas, const Body& body) const {
    constexpr float FlickerRate = 55; // radians a second
    const auto place = PlaceOf(body);
    const float fade = LateFade(Life);
    for (const auto& layer : *_layers) {
        const float size = place.Size.X * Size * (layer.LifeAffectsSize ? fade : 1);
        const float flicker = layer.Flicker > 0 ? 1 + layer.Flicker * std::sin(_time * FlickerRate + _startAngle) : 1;
        const auto offset =
            (Transform(Position + Vector2{layer.Offset, 0}, place.Rotation) + layer.Drop) * place.Size.X;
        const auto tint = Faded(layer.Color.Combine(Color, layer.LifeAffectsOpacity ? fade : 1), layer.AlphaScale);
        DrawSprite(canvas, layer.Picture,
                   {place.Position + offset,
                    Turn(layer, place.Rotation),
                    {layer.Size.X * size * flicker, layer.Size.Y * size}},
                   {tint, layer.Depth, layer.Material});
    }
}

} // namespace Combat
