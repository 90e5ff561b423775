/*
 * Ranks item quality from Low, 0, to Perfect, 4.
 */
#pragma once

#include <cstdint>

namespace Common {

enum class ItemQuality : std::int32_t { Low, Common, Medium, High, Perfect };

} // namespace Common
