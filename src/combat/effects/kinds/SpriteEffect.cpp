/*
 * Draws a picture either whole, with its life as the opacity, or as a sheet of frames picked by
 * how much of the life is over.
 */
#include "combat/effects/kinds/SpriteEffect.h"

#include <algorithm>
#include <cmath>

namespace Combat {

void SpriteEffect::OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const {
    if (_options.FramesPerSide > 1) return DrawFrames(canvas, place);
    const float opacity = _options.LifeAffectsOpacity ? std::max(Life, 0.0f) : 1;
    DrawSprite(canvas, _options.Picture, place, {Faded(Color, opacity), Depth::Flashes, _options.Material});
}

// Each frame fades into the next, so that few frames are smooth.
void SpriteEffect::DrawFrames(Engine::Canvas& canvas, const Engine::Placement& place) const {
    const int side = _options.FramesPerSide;
    const float cell = 1.0f / static_cast<float>(side);
    // With 2 frames per side and a life of 0.7 it is 1.2, so frame 1 is drawn at 0.8 and frame 2
    // at 0.2. At a life of 0 it is 4, past the last frame, and nothing is drawn.
    const float progress = std::fmin(std::fmax(1 - Life, 0.0f), 1.0f) * static_cast<float>(side * side);
    const int first = static_cast<int>(progress);
    auto frame = _options.Picture;
    for (int index = first; index <= first + 1 && index < side * side; ++index) {
        // Rows count from the top while the region's Y counts from the bottom, so frame 0 of a 2
        // by 2 sheet has Y 0.5.
        frame.Region = {static_cast<float>(index % side) * cell, 1 - static_cast<float>(index / side + 1) * cell, cell,
                        cell};
        const float share = 1 - std::abs(progress - static_cast<float>(index));
        DrawSprite(canvas, frame, place, {Faded(Color, share), Depth::Flashes, _options.Material});
    }
}

} // namespace Combat
