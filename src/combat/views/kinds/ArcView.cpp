#include "combat/views/kinds/ArcView.h"

#include "combat/motion/Angles.h"
#include "combat/views/Artwork.h"
#include "combat/views/drawing/Materials.h"

#include <numbers>

namespace Combat {

std::vector<Vector2> TraceArc(float margins) {
    const float maxAngle = (1 - margins) * std::numbers::pi_v<float> / 2;
    const int half = static_cast<int>((1 - margins) * 8) + 1;
    std::vector<Vector2> points;
    for (int i = -half; i <= half; ++i) {
        const float angle = static_cast<float>(i) / static_cast<float>(half) * maxAngle;
        points.push_back({std::cos(angle) - 1, std::sin(angle)});
    }
    return points;
}

void ArcView::Draw(Engine::Canvas& canvas, const Body& body) const {
    const auto place = PlaceOf(body);
    const float size = place.Size.X * ((1 - Life) * _options->GrowthRate + 1);
    const auto tint = _options->Color.Combine(Color, Life);
    const auto& arc = _options->Points;

    std::vector<RibbonPoint> ribbon(arc.size());
    const auto draw = [&](const Engine::Sprite& picture, float lag, float width, float opacity) {
        for (std::size_t i = 0; i < arc.size(); ++i) {
            const float share = static_cast<float>(i) / static_cast<float>(arc.size() - 1);
            const float taper = 4 * share * (1 - share);
            ribbon[i] = {place.Position + Transform(arc[i] - Vector2{lag, 0}, place.Rotation) * size,
                         size * width * (0.3f + 0.7f * taper), Faded(tint, opacity * taper), share};
        }
        DrawRibbon(canvas, picture, ribbon, {{}, Depth::Shots, &Materials::Glow()});
    };
    draw(_artwork[Art::Trail], 0.2f, 0.9f, 0.45f); // its wake
    draw(_options->Picture, 0, 0.25f, 1.5f);
}

} // namespace Combat
