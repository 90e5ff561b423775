/*
 * Produces a repeatable run of numbers from a ring of 55 values. The constructor fills the ring
 * from the seed and stirs it; after that Next() replaces one value per draw. Ranges, fractions,
 * chances and skewed picks come from those draws, directly or through NextDouble().
 */
#include "common/math/Random.h"

#include "common/math/NewSeed.h"
#include "common/math/Wrap.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace Common {
namespace {

constexpr std::int32_t Largest = INT32_MAX;

// Brings a negative difference back into range by adding Largest: 1 minus 5 gives 2147483643.
constexpr std::int32_t Difference(std::int32_t first, std::int32_t second) {
    const auto difference = Wrap(std::int64_t(first) - second);
    return difference < 0 ? Wrap(std::int64_t(difference) + Largest) : difference;
}

} // namespace

// A subtractive generator: each number is the difference of two earlier ones.
Random::Random(std::int32_t seed) {
    // The smallest int has no positive counterpart for std::abs to return, so Largest stands in
    // for it.
    auto last = 161803398 - (seed == INT32_MIN ? Largest : std::abs(seed));
    std::int32_t next = 1;
    _numbers[55] = last;
    for (int i = 1; i < 55; ++i) {
        // As 21 and 55 share no factor, the steps reach slots 1 to 54 once each: 21, 42, 8 and so
        // on.
        auto& number = _numbers[21 * i % 55];
        number = next;
        next = Difference(last, next);
        last = number;
    }
    for (int round = 0; round < 4; ++round)
        for (int i = 1; i < 56; ++i) _numbers[i] = Difference(_numbers[i], _numbers[1 + (i + 30) % 55]);
}

Random::Random() : Random(NewSeed()) {}

int Random::Next() {
    if (++_first > 55) _first = 1;
    if (++_second > 55) _second = 1;
    auto number = Wrap(std::int64_t(_numbers[_first]) - _numbers[_second]);
    // Largest itself is ruled out so that NextDouble() stays below 1.
    if (number == Largest) --number;
    if (number < 0) number += Largest;
    return _numbers[_first] = number;
}

double Random::NextDouble() {
    return Next() * (1.0 / Largest);
}

int Random::Next(int maxValue) {
    if (maxValue < 0) throw std::out_of_range("'maxValue' must be greater than zero.");
    return static_cast<int>(NextDouble() * maxValue);
}

int Random::Next(int minValue, int maxValue) {
    if (minValue > maxValue) throw std::out_of_range("'minValue' cannot be greater than maxValue.");
    const auto width = std::int64_t(maxValue) - minValue;
    if (width <= Largest) return Wrap(static_cast<std::int64_t>(NextDouble() * width) + minValue);

    // One draw has too few values for so wide a range.
    double sample = Next();
    // The second draw gives the sign; adding 2147483646 and dividing then bring the sample to 0 or
    // more and below 1.
    if (Next() % 2 == 0) sample = -sample;
    sample = (sample + 2147483646.0) / 4294967293.0;
    return Wrap(static_cast<std::int64_t>(sample * width) + minValue);
}

float Random::Next(float minValue, float maxValue) {
    const float share = static_cast<float>(Next(1000)) / 1000;
    return (maxValue - minValue) * share + minValue;
}

int Random::Next2(int value) {
    return Next(Next(Wrap(std::int64_t(value) + 1)));
}

int Random::Next3(int value) {
    return Next(Next(Next(Wrap(std::int64_t(value) + 2))));
}

float Random::NextFloat() {
    return static_cast<float>(NextDouble());
}

float Random::NextFloatSigned() {
    const float value = NextFloat();
    return value + value - 1;
}

float Random::NextFloatNormal() {
    const double first = NextDouble();
    const double second = NextDouble();
    return static_cast<float>((2 * first - 1) * (2 * second - 1));
}

bool Random::Percentage(int value) {
    // Outside 0 to 100 the answer is settled without a draw; 0 and 100 themselves still take one.
    if (value < 0 || value > 100) return value > 0;
    return Next(100) < value;
}

bool Random::Percentage(float value) {
    if (value < 0 || value >= 1) return value > 0;
    return static_cast<float>(Next(10000)) < value * 10000;
}

int Random::Range(int min, int max) {
    const auto [low, high] = std::minmax(min, max);
    return Next(low, Wrap(std::int64_t(high) + 1));
}

int Random::SquareRange(int min, int max) {
    const int low = std::min(min, max);
    // The first draw sets the upper bound of the second: from 2 to 10, a first 5 leaves 2 to 5.
    return Next(low, Range(min, max) + 1);
}

} // namespace Common
