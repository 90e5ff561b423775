#pragma once

#include "common/streams/ByteStream.h"
#include "support/LogWatcher.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <ctime>
#include <random>
#include <utility>

// While it lives, errors are expected and go nowhere: there would be thousands.
class SilentConsole {
public:
    SilentConsole() { stderr = std::fopen("/dev/null", "w"); }
    ~SilentConsole() { std::fclose(std::exchange(stderr, _console)); }

private:
    std::FILE* _console = stderr;
    LogWatcher _watcher{[](Common::LogKind, std::string_view) { return true; }};
};

// Feeds `read` with damaged variants of `valid`. It may refuse them with an exception; it must not crash, run on, or
// ask for much more memory than the bytes could fill. Each run sees the same variants.
template <class Read> void ReadDamaged(const Common::Bytes& valid, Read read, int rounds = 300) {
    const SilentConsole silence;
    std::mt19937 random(1);
    const auto below = [&](std::size_t bound) { return random() % std::max<std::size_t>(bound, 1); };
    for (int round = 0; round < rounds; ++round) {
        auto bytes = valid;
        for (auto changes = 1 + below(4); changes > 0 && !bytes.empty(); --changes) {
            const auto place = bytes.begin() + below(bytes.size());
            switch (below(5)) {
            case 0: *place ^= 1 << below(8); break;
            case 1: *place = below(2) ? 0xFF : 0x7F; break;
            case 2: std::fill(place, std::min(place + 4, bytes.end()), below(2) ? 0xFF : 0); break;
            case 3: bytes.erase(place, std::min(place + 1 + below(8), bytes.end())); break;
            case 4: bytes.insert(place, 1 + below(8), static_cast<std::uint8_t>(random())); break;
            }
        }
        const auto start = std::clock(); // the work of this process, so that a busy machine changes nothing
        try {
            read(bytes);
        } catch (const std::bad_alloc&) {
            FAIL() << "asked for too much memory in round " << round;
        } catch (const std::exception&) {
        }
        ASSERT_LT(std::clock() - start, 2 * CLOCKS_PER_SEC) << "round " << round;
    }
}
