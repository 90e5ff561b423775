#pragma once

#include "combat/views/kinds/BaseColor.h"
#include "combat/views/View.h"
#include "common/math/PcgRandom.h"

#include <memory>
#include <vector>

namespace Combat {

// One picture of a `SpriteView`. Lengths are in the body's frame, where the body is 1 wide.
struct SpriteLayer {
    enum class Turning {
        WithBody,
        Rolling, // It also spins at its own random speed, up to `Spin`.
        Alone,   // It spins at `Spin` and ignores the body's rotation.
    };

    Engine::Sprite Picture;
    BaseColor Color;
    Engine::Scale Size = 1;
    float Offset = 0; // ahead of the body
    Vector2 Drop;     // It doesn't turn with the body, as a shadow doesn't.
    float AlphaScale = 1;
    bool LifeAffectsOpacity = false;
    bool LifeAffectsSize = false;
    float Flicker = 0; // the share by which its length trembles
    Turning Turns = Turning::WithBody;
    float Spin = 0; // turns a second
    float Depth = Depth::Shots;
    const Engine::Material* Material = nullptr;
};

// A stack of pictures: a shot with its halo, a rocket with its flame, a saw, a shield, a crater.
class SpriteView final : public View {
public:
    using Layers = std::shared_ptr<const std::vector<SpriteLayer>>;

    SpriteView(Layers layers, Common::PcgRandom random);

    void Update(const Body&, float elapsedTime) override { _time += elapsedTime; }
    void Draw(Engine::Canvas& canvas, const Body& body) const override;

private:
    float Turn(const SpriteLayer& layer, float bodyRotation) const;

    Layers _layers;
    float _startAngle;
    float _rollSpeed;
    float _time = 0;
};

} // namespace Combat
