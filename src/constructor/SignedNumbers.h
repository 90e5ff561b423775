#pragma once

#include <string>

namespace Constructor {

// Differences, as descriptions show them.
std::string SignedPercent(float share); // 0.25: +25%
std::string SignedFloat(float value);   // +1.5

} // namespace Constructor
