#pragma once

#include <array>

namespace Engine {

// What is heard on either side: a sample, or a volume.
struct Sides {
    float Left = 1;
    float Right = 1;
};

// Keeps the sum of all sounds a decibel under full scale. It knows what comes next, so it turns a loud moment down
// smoothly instead of cutting its peaks off. Below that level it changes nothing.
class Limiter {
public:
    Limiter() { _waiting.fill({0, 0}); }

    // Samples are whole numbers of 16 bits. The answer is what came in `Delay` samples ago.
    Sides Next(Sides sample);

    static constexpr float Ceiling = 29204;
    static constexpr int Delay = 128; // 3 ms

private:
    void EndBlock();

    // The volume changes evenly over each half of this buffer. Where two blocks meet, both must bear it.
    static constexpr int Block = Delay / 2;
    std::array<Sides, Delay> _waiting;
    int _place = 0;
    float _peak = 0;
    float _bearable = 1; // by the block that came last
    float _from = 1, _to = 1;
};

} // namespace Engine
