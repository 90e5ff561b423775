/*
 * Turns paint shares into bytes, and packs the whole scheme into one number and back.
 */
#include "constructor/ship/ShipColorScheme.h"

#include <algorithm>
#include <cmath>

namespace Constructor {

std::uint8_t ShipColorScheme::ToByte(float share) {
    return static_cast<std::uint8_t>(std::nearbyint(std::clamp(share, 0.f, 1.f) * 255));
}

void ShipColorScheme::SetColor(Common::Color color) {
    Change(_r, ToByte(color.R));
    Change(_g, ToByte(color.G));
    Change(_b, ToByte(color.B));
}

// From the high byte down: type, saturation, hue, red, green, blue; `SetValue` has to unpack them
// in reverse. A new scheme gives 0xFFFFFF.
std::int64_t ShipColorScheme::Value() const {
    std::int64_t value = 0;
    for (const auto part : {std::uint8_t(_type), _saturation, _hue, _r, _g, _b}) value = value << 8 | part;
    return value;
}

void ShipColorScheme::SetValue(std::int64_t value) {
    for (auto* part : {&_b, &_g, &_r, &_hue, &_saturation}) {
        *part = static_cast<std::uint8_t>(value);
        value >>= 8;
    }
    _type = SchemeType{static_cast<std::uint8_t>(value)};
    IsChanged = true;
}

} // namespace Constructor
