#pragma once

#include "common/streams/ByteStream.h"
#include "support/LogWatcher.h"

#include <gtest/gtest.h>

#include <chrono>
#include <cstdio>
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

// Feeds `read` with damaged variants of `valid` for as long as `duration`. It may refuse them with an exception; it
// must not crash, run on, or ask for much more memory than the bytes could fill. Each run sees the same variants.
template <class Read>
void ReadDamaged(const Common::Bytes& valid, Read read,
                 std::chrono::milliseconds duration = std::chrono::milliseconds(300)) {
    using Clock = std::chrono::steady_clock;
    const SilentConsole silence;
    std::mt19937 random(1);
    const auto below = [&](std::size_t bound) { return random() % std::max<std::size_t>(bound, 1); };
    const auto end = Clock::now() + duration;
    for (int round = 0; round < 100000 && Clock::now() < end; ++round) {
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
        const auto start = Clock::now();
        try {
            read(bytes);
        } catch (const std::bad_alloc&) {
            FAIL() << "asked for too much memory in round " << round;
        } catch (const std::exception&) {
        }
        ASSERT_LT(Clock::now() - start, std::chrono::seconds(2)) << "round " << round;
    }
}
