#include "world/game/RandomGenerator.h"

#include "common/math/Wrap.h"
#include "session/SessionData.h"

#include <algorithm>
#include <cstdlib>
#include <numeric>

namespace Game {

// Subscribing in the constructor puts this service ahead of everybody who holds it and draws during a load.
RandomGenerator::RandomGenerator(Engine::Context& context) : _session(context) {
    _sessionLoaded = context.Get<Session::SessionDataLoadedSignal>().Subscribe([this] {
        _seed = _session->Game.Seed();
        _randomNumbers.clear();
    });
}

Common::Random RandomGenerator::CreateRandom(int seed) const {
    return Common::Random(Common::Wrap(std::int64_t(seed) + _seed));
}

int RandomGenerator::RandomInt(int index) const {
    if (_randomNumbers.empty()) {
        std::vector<int> numbers(RandomNumbersCount);
        std::iota(numbers.begin(), numbers.end(), 0);
        Common::Random random(_seed);
        _randomNumbers = SortByRandomKeys(numbers, random);
    }
    return _randomNumbers[index == INT32_MIN ? 0 : std::abs(index) % RandomNumbersCount];
}

int RandomGenerator::RandomInt(int index, int minValue, int maxValue) const {
    const auto modulus = std::int64_t(maxValue) - minValue + 1;
    return modulus == 0 ? minValue : Common::Wrap(minValue + RandomInt(index) % modulus);
}

std::vector<int> SortByRandomKeys(const std::vector<int>& numbers, Common::Random& random) {
    // The key is the upper half of an entry and the position its lower half, so a plain sort is stable.
    std::vector<std::uint64_t> entries(numbers.size());
    for (std::size_t i = 0; i < entries.size(); ++i) entries[i] = std::uint64_t(random.Next()) << 32 | i;
    std::sort(entries.begin(), entries.end());

    std::vector<int> sorted;
    sorted.reserve(entries.size());
    for (const auto entry : entries) sorted.push_back(numbers[static_cast<std::uint32_t>(entry)]);
    return sorted;
}

} // namespace Game
