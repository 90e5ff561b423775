#pragma once

#include "common/math/NewSeed.h"

#include <bit>
#include <cstdint>

namespace Common {

// A small, fast generator for what is not part of a saved game: effects, music, the seeds of random quests. It is a
// plain value: a copy repeats the draws that the original is still to make. Seeds are widened with their sign.
class PcgRandom {
public:
    PcgRandom() : PcgRandom(TickCountSeed()) {}
    explicit PcgRandom(std::int32_t seed) : PcgRandom(seed, 721347520444481703) {}
    PcgRandom(std::int32_t seed, std::uint64_t sequence) : _increment(sequence << 1 | 1), _state(seed + _increment) {
        Step();
    }

    std::uint64_t Sequence() const { return _increment >> 1; }
    std::uint64_t State() const { return _state; }
    void SetState(std::uint64_t state) { _state = state; }

    int Next() { return static_cast<int>(NextUint() & INT32_MAX); }
    std::uint32_t NextUint() {
        const auto old = _state;
        Step();
        return std::rotr(static_cast<std::uint32_t>((old >> 18 ^ old) >> 27), static_cast<int>(old >> 59));
    }
    float NextFloat() { return static_cast<float>(NextUint() % 16777217) * 0x1p-24f; } // [0, 1], both included
    double NextDouble() { return NextUint() * 0x1p-32; }                               // [0, 1)

private:
    void Step() { _state = _state * 6364136223846793005 + _increment; }

    std::uint64_t _increment;
    std::uint64_t _state;
};

} // namespace Common
