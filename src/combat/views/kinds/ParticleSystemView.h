#pragma once

#include "combat/views/kinds/BaseColor.h"
#include "combat/views/View.h"
#include "common/math/PcgRandom.h"

namespace Combat {

class Artwork;

// A turning core in a swarm of particles. It grows in at first, and shrinks toward the end of its life.
//
// The particles have no state: where each one is follows from the time.
class ParticleSystemView final : public View {
public:
    enum class Kind {
        Spark,   // It sheds its particles.
        WormHole // It is black, and swallows them.
    };
    struct Options {
        ParticleSystemView::Kind Kind = Kind::Spark;
        Engine::Sprite Picture;
        BaseColor Color;
        float Size = 1;
    };

    ParticleSystemView(Artwork& artwork, Options options);

    void Update(const Body&, float elapsedTime) override { _time += elapsedTime; }
    void Draw(Engine::Canvas& canvas, const Body& body) const override;

private:
    void DrawParticles(Engine::Canvas& canvas, const Body& body, float size, Common::Color tint) const;

    Artwork& _artwork;
    Options _options;
    Common::PcgRandom _random;
    float _time = 0;
};

} // namespace Combat
