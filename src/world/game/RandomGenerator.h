#pragma once

#include "common/math/Random.h"
#include "common/Signal.h"
#include "engine/Context.h"

#include <vector>

namespace Session {
class SessionData;
}

namespace Game {

// The random numbers that belong to one game. They follow from its seed, so the galaxy and all in it come out the same
// each time the game is loaded.
class RandomGenerator : public Engine::Service {
public:
    static constexpr int RandomNumbersCount = 10'000;

    explicit RandomGenerator(Engine::Context& context);

    int Seed() const { return _seed; } // 0 before the first game

    // A generator for one object of this game, such as a star.
    Common::Random CreateRandom(int seed) const;

    // The number that a table of 0 to 9,999, shuffled for this game, holds for an object's id. Bounds are included.
    int RandomInt(int index) const;
    int RandomInt(int index, int maxValue) const { return RandomInt(index, 0, maxValue); }
    int RandomInt(int index, int minValue, int maxValue) const;

private:
    const Session::SessionData& _session;
    int _seed = 0;
    mutable std::vector<int> _randomNumbers; // built at its first use
    Common::Subscription _sessionLoaded;
};

// Sorts by one key drawn for each number, in their order. Numbers with equal keys keep that order.
std::vector<int> SortByRandomKeys(const std::vector<int>& numbers, Common::Random& random);

} // namespace Game
