#pragma once

#include "common/math/PcgRandom.h"

#include <algorithm>

namespace Common {

// Chooses one of several things again and again, never the same twice running.
class Variety {
public:
    // Things are numbered from 0. The answer repeats only if there is no other.
    int Next(int count, PcgRandom& random) {
        const bool canRepeat = count < 2 || _last < 0 || _last >= count;
        const int choice = random.Next() % std::max(canRepeat ? count : count - 1, 1);
        return _last = canRepeat || choice < _last ? choice : choice + 1;
    }

private:
    int _last = -1;
};

} // namespace Common
