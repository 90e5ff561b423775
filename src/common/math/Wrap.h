#pragma once

#include <cstdint>

namespace Common {

// Sums beyond 32 bits start again from the other end. Seeds rely on it.
constexpr std::int32_t Wrap(std::int64_t value) {
    return static_cast<std::int32_t>(value);
}

} // namespace Common
