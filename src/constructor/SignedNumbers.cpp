#include "constructor/SignedNumbers.h"

#include <charconv>
#include <cmath>

namespace Constructor {
namespace {

// What is rounded to nothing has no minus.
std::string Signed(double value) {
    char text[400];
    const auto end = std::to_chars(text, std::end(text), std::abs(value), std::chars_format::fixed).ptr;
    return (value < 0 ? "-" : "+") + std::string(text, end);
}

} // namespace

std::string SignedPercent(float share) {
    return Signed(std::nearbyint(share * 100)) + "%";
}

std::string SignedFloat(float value) {
    return Signed(std::nearbyint(value * 100.0) / 100);
}

} // namespace Constructor
