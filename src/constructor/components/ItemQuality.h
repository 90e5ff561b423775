/*
 * Grades items in five steps, from Low up to Perfect.
 */
#pragma once

#include <cstdint>

namespace Constructor {

enum class ItemQuality : std::int32_t { Low, Common, Medium, High, Perfect };

} // namespace Constructor
