/*
 * Hands out seeds from the system's randomness or the clock until a thread is given a fixed seed;
 * from then on both functions draw in turn from that thread's one shared sequence.
 */
#include "common/math/NewSeed.h"

#include "common/math/Random.h"

#include <chrono>
#include <optional>
#include <random>

namespace Common {
namespace {

thread_local std::optional<Random> repeatedSeeds;

} // namespace

int NewSeed() {
    static thread_local Random seeds(static_cast<std::int32_t>(std::random_device()()));
    return repeatedSeeds ? repeatedSeeds->Next() : seeds.Next();
}

int TickCountSeed() {
    if (repeatedSeeds) return repeatedSeeds->Next();
    const auto now = std::chrono::steady_clock::now().time_since_epoch();
    return static_cast<int>(std::chrono::duration_cast<std::chrono::milliseconds>(now).count());
}

void RepeatNewSeeds(int seed) {
    repeatedSeeds.emplace(seed);
}

} // namespace Common
