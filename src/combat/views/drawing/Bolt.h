#pragma once

#include "combat/views/drawing/Drawing.h"
#include "common/math/PcgRandom.h"

#include <vector>

namespace Combat {

// How a bolt of lightning wanders about its axis.
struct BoltShape {
    float StepSize = 1;        // between two points
    float BezierStepSize = 5;  // between two bends
    float BezierAmplitude = 5; // of a bend
};

// The points of a bolt from the origin along x. It is pinched toward its far end, which lies on the axis.
std::vector<Vector2> TraceBolt(float length, const BoltShape& shape, Common::PcgRandom& random);

// Draws a bolt along the beam. The same generator gives the same bolt.
void DrawBolt(Engine::Canvas& canvas, const Engine::Sprite& picture, const Beam& beam, Common::PcgRandom random,
              float depth);

} // namespace Combat
