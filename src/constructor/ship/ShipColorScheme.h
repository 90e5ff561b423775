#pragma once

#include "common/math/Color.h"

#include <cstdint>

namespace Constructor {

// How a ship's owner has painted it. Everything is kept in steps of 1/255, as saved games store it.
class ShipColorScheme {
public:
    enum class SchemeType : std::uint8_t { Default, Hsv };

    bool IsChanged = true; // a new scheme has yet to be saved

    SchemeType Type() const { return _type; }
    void SetType(SchemeType type) { Change(_type, type); }

    Common::Color Color() const { return {_r / 255.f, _g / 255.f, _b / 255.f, 1}; }
    void SetColor(Common::Color color);
    float Hue() const { return _hue / 255.f; }
    void SetHue(float hue) { Change(_hue, ToByte(hue)); }
    float Saturation() const { return _saturation / 255.f; }
    void SetSaturation(float saturation) { Change(_saturation, ToByte(saturation)); }
    // For shaders that take hue and saturation as red and green.
    Common::Color HsvColor() const { return {Hue(), Saturation(), 0, 1}; }

    std::int64_t Value() const;
    void SetValue(std::int64_t value);

private:
    static std::uint8_t ToByte(float share);
    template <class Member> void Change(Member& member, Member value) {
        IsChanged |= member != value;
        member = value;
    }

    SchemeType _type = SchemeType::Default;
    std::uint8_t _r = 255;
    std::uint8_t _g = 255;
    std::uint8_t _b = 255;
    std::uint8_t _hue = 0;
    std::uint8_t _saturation = 0;
};

} // namespace Constructor
