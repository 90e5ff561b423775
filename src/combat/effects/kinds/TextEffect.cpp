/*
 * Draws a text twice, first as a black shadow and then in its colour, at a scale that undoes the
 * camera's zoom.
 */
#include "combat/effects/kinds/TextEffect.h"

#include "combat/views/drawing/Drawing.h"

namespace Combat {

void TextEffect::OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const {
    constexpr float AlphaScale = 1.7f;
    constexpr Vector2 ShadowOffset{1.2f, -1.2f}; // The shadow keeps it legible over a flash or a planet.
    // The first factors give the world length of one screen unit: a half height of 10 on a screen
    // 1000 high gives 0.02.
    const float scale = 2 * _camera.HalfHeight / canvas.ScreenSize().Y * Size * LateFade(Life, 3);
    // A full letter size for each byte of the text, counted to either side of the centre, is a
    // generous bound.
    const float reach = scale * _letterSize * static_cast<float>(_text.size());
    if (!(scale > 0) || !canvas.Sees(place.Position, reach)) return;
    if (!_block) {
        _block = Engine::LayOut(_text, {.Size = _letterSize,
                                        .Bold = true,
                                        .Horizontal = Engine::Horizontal::Center,
                                        .Vertical = Engine::Vertical::Middle});
    }
    const auto tint = Color.WithAlpha(std::min(Color.A * AlphaScale, 1.0f) * LateFade(Life));
    canvas.Draw(*_block, {place.Position + ShadowOffset * scale, 0, scale}, {{0, 0, 0, tint.A}, Depth::Texts});
    canvas.Draw(*_block, {place.Position, 0, scale}, {tint, Depth::Texts});
}

} // namespace Combat
