#pragma once

#include "engine/graphics/Mesh.h"

namespace Common {
class Random;
}

// Meshes that are computed.
namespace Engine::Primitives {

// About the origin. A `textureScale` of 2 shows the middle half of the picture.
Mesh CreateRectangle(float width, float height, float textureScale);

// The same of many squares, each with corners of its own.
Mesh CreatePlane(float width, float height, int subdivisions);

// A cube blown up to a ball and dented by noise: an asteroid, or with a `noisePower` of 0 a planet. Each of the cube's
// faces shows the whole picture. Three numbers are drawn for the dents.
Mesh CreateSphere(float radius, int size, float noiseFrequency, float noisePower, Common::Random& random);

// From the origin to the right. The ends take `borderSize` each and keep their part of the picture unstretched.
Mesh CreateLine(float length, float thickness, float borderSize);

// A ring whose outer radius is 1, whatever `radius` says: whoever shows it scales it. The picture repeats around it as
// often as its proportions ask for.
Mesh CreateCircle(float radius, float thickness, int segments, float textureAspect);

// Smooth hills and valleys over a plane, about 0 to 1.
float Noise(float x, float y);

} // namespace Engine::Primitives
