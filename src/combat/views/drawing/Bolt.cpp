/*
 * Traces a random, smoothly bent line along x and draws it as a glowing ribbon turned to the
 * beam's heading. The line is a chain of quadratic curves whose ends lie midway between
 * neighbouring control points, so the curves join without a corner.
 */
#include "combat/views/drawing/Bolt.h"

#include "combat/views/drawing/Materials.h"
#include "common/math/Geometry.h"

#include <algorithm>

namespace Combat {

std::vector<Vector2> TraceBolt(float length, const BoltShape& shape, Common::PcgRandom& random) {
    constexpr float MostSteps = 256; // A longer bolt takes longer steps.
    // Written as a negation so that NaN is refused too. `DrawRibbon` then gets no points and draws
    // nothing.
    if (!(length > 0) || !std::isfinite(length)) return {};
    // With a length of 10 and steps of 1 this gives 11 steps of about 0.91. The added one avoids a
    // count of 0 and, below the cap, keeps steps no longer than `StepSize`.
    const int count = static_cast<int>(std::min(length / shape.StepSize, MostSteps)) + 1;
    // The lower limit bounds the number of bends and keeps the loop below moving forward even if
    // `BezierStepSize` is 0.
    const float bend = std::max(shape.BezierStepSize, length / MostSteps);
    const auto nextBend = [&](float x) {
        return Vector2{x + bend, shape.BezierAmplitude * (2 * random.NextFloat() - 1)};
    };

    Vector2 start;
    auto control = nextBend(0);
    auto nextControl = nextBend(control.X);
    // With bends every 5 units the controls lie at 5 and 10, and the first curve ends at 7.5.
    auto end = (control + nextControl) / 2;

    std::vector<Vector2> points(1);
    for (int index = 1; index <= count; ++index) {
        const float share = static_cast<float>(index) / static_cast<float>(count);
        const float x = length * share;
        // A loop, because one step may pass several bends.
        while (x > end.X) {
            start = end;
            control = nextControl;
            nextControl = nextBend(control.X);
            end = (control + nextControl) / 2;
        }
        const float y = Common::Geometry::Bezier(start, control, end, (x - start.X) / (end.X - start.X)).Y;
        // The offset keeps 75% of its height halfway along and none at the end, where `share` is
        // 1.
        points.push_back({x, y * (1 - share * share)});
    }
    return points;
}

void DrawBolt(Engine::Canvas& canvas, const Engine::Sprite& picture, const Beam& beam, Common::PcgRandom random,
              float depth) {
    constexpr BoltShape Shape{.StepSize = 0.35f, .BezierStepSize = 0.9f, .BezierAmplitude = 0.45f};
    constexpr float EndWidthShare = 0.5f;
    if (!picture || !(beam.Width > 0) || !canvas.Sees(beam.Origin, beam.Length + beam.Width)) return;

    // The picture keeps its proportions and repeats along the bolt.
    const float repeatsPerUnit = picture.Size.Y / beam.Width;
    // Taken before the path is traced: swapping the two would change the bolt that a given seed
    // yields. `random` is a copy, so the caller's generator stays as it was.
    const float shift = random.NextFloat();
    const Vector2 side{-beam.Heading.Y, beam.Heading.X};
    std::vector<RibbonPoint> ribbon;
    for (const auto point : TraceBolt(beam.Length, Shape, random)) {
        // At a width of 1 the bolt starts at 0.2 of its width and is fully open 0.8 along. The
        // `lerp` below narrows it to half toward the far end.
        const float opening = std::min(0.2f + point.X / beam.Width, 1.0f);
        ribbon.push_back({beam.Origin + beam.Heading * point.X + side * point.Y,
                          beam.Width * opening * std::lerp(1.0f, EndWidthShare, point.X / beam.Length), beam.Tint,
                          shift + point.X * repeatsPerUnit});
    }
    DrawRibbon(canvas, picture, ribbon, {.Z = depth, .Material = &Materials::Glow()});
}

} // namespace Combat
