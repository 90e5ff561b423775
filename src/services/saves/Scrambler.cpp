#include "services/saves/Scrambler.h"

#include "common/Trace.h"

#include <numeric>

namespace Services::Scrambler {
namespace {

// Each byte is mixed with one of a sequence that begins anew for every length. Returns the byte that comes next.
std::uint8_t Mix(Common::Bytes& bytes) {
    std::uint32_t state = Seed ^ static_cast<std::uint32_t>(bytes.size());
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
    bytes.push_back(sum ^ Mix(bytes));
}

bool TryDecrypt(Common::Bytes& bytes) {
    if (bytes.empty()) throw std::invalid_argument("Scrambled data without a checksum");
    const int stored = bytes.back();
    bytes.pop_back();
    const int last = Mix(bytes);
    const int expected = Sum(bytes) ^ last;
    if (expected == stored) return true;
    Common::Trace::LogError("Encryption.TryDecrypt: CheckSumm error - " + std::to_string(expected) + " " +
                            std::to_string(stored));
    return false;
}

Common::Bytes DecryptArchive(std::span<const std::uint8_t> region) {
    if (region.empty()) return {};
    Common::Bytes bytes(region.begin(), region.end() - 1);
    Mix(bytes);
    return bytes;
}

} // namespace Services::Scrambler
