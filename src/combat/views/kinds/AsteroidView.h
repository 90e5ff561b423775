#pragma once

#include "combat/views/View.h"
#include "common/math/Vector3.h"
#include "engine/graphics/Mesh.h"

namespace Combat {

class Artwork;

// A dented ball of stone that tumbles. Each has a shape of its own.
class AsteroidView final : public View {
public:
    AsteroidView(Artwork& artwork, float depth);

    void Update(const Body&, float elapsedTime) override { _time += elapsedTime; }
    void Draw(Engine::Canvas& canvas, const Body& body) const override;

private:
    Engine::Mesh _mesh;
    Common::Color _baseColor;
    Common::Vector3 _tumble; // two fixed angles, and the degrees a second about the third axis
    float _depth;
    float _time = 0;
};

} // namespace Combat
