#pragma once

#include "combat/views/kinds/BaseColor.h"
#include "combat/views/View.h"
#include "common/math/PcgRandom.h"

namespace Combat {

class Artwork;

// A beam along its body's heading. The view's size is its length in the world.
class BeamView final : public View {
public:
    enum class Kind {
        Laser,    // straight and steady
        Stream,   // It ripples away from its muzzle.
        Lightning // It takes a new way many times a second.
    };
    struct Options {
        BeamView::Kind Kind = Kind::Laser;
        Engine::Sprite Picture;
        BaseColor Color;
        float Thickness = 1; // Both are in the body's frame.
        float BorderSize = 0.2f;
    };

    BeamView(Artwork& artwork, Options options);

    void Update(const Body& body, float elapsedTime) override;
    void Draw(Engine::Canvas& canvas, const Body& body) const override;

private:
    void DrawStream(Engine::Canvas& canvas, const Beam& beam) const;
    void DrawHalo(Engine::Canvas& canvas, Beam beam) const;

    Artwork& _artwork;
    Options _options;
    Common::PcgRandom _random;
    float _time = 0;
};

} // namespace Combat
