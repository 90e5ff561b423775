#include "common/values/Money.h"

#include "common/text/Format.h"

#include <cmath>

namespace Common {

std::string Money::ToString(int maxDigits) const {
    return ValueFormatter::AsMoney(_amount, maxDigits);
}

std::int64_t Money::Clamp(double value) {
    if (!(value > 0)) return 0; // also what is not a number
    value = std::ceil(value);
    return value >= 0x1p63 ? INT64_MAX : static_cast<std::int64_t>(value);
}

} // namespace Common
