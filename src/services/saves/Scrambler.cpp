#include "services/saves/Scrambler.h"

#include "common/Trace.h"

#include <algorithm>
#include <numeric>

namespace Services::Scrambler {
namespace {

// Each byte is mixed with one of a sequence that begins anew for every length. Returns the byte that comes next.
std::uint8_t Mix(Common::Bytes& bytes, std::size_t length) {
    std::uint32_t state = Seed ^ static_cast<std::uint32_t>(length);
    const auto next = [&] {
        state = Multiplier * (state & 0xFFFF) + (state >> 16);
        return static_cast<std::uint8_t>(state);
    };
    for (auto& byte : bytes) byte ^= next();
    return next();
}

std::uint8_t Sum(const Common::Bytes& bytes) {
    return std::accumulate(bytes.begin(), bytes.end(), std::uint8_t(0));
}

} // namespace

void Encrypt(Common::Bytes& bytes) {
    const auto sum = Sum(bytes);
    bytes.push_back(sum ^ Mix(bytes, bytes.size()));
}

bool TryDecrypt(Common::Bytes& bytes) {
    if (bytes.empty()) throw std::invalid_argument("Scrambled data without a checksum");
    const int stored = bytes.back();
    bytes.pop_back();
    const int last = Mix(bytes, bytes.size());
    const int expected = Sum(bytes) ^ last;
    if (expected == stored) return true;
    Common::Trace::LogError("Encryption.TryDecrypt: CheckSumm error - " + std::to_string(expected) + " " +
                            std::to_string(stored));
    return false;
}

Common::Bytes DecryptArchive(std::span<const std::uint8_t> start, std::size_t size) {
    if (size == 0) return {};
    const auto body = start.first(std::min(start.size(), size - 1));
    Common::Bytes bytes(body.begin(), body.end());
    Mix(bytes, size - 1);
    return bytes;
}

} // namespace Services::Scrambler
