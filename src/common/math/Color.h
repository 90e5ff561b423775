#pragma once

namespace Common {

// Plain component values. They may leave 0 to 1: a halo shines with an alpha of 1.5.
struct Color {
    float R = 1;
    float G = 1;
    float B = 1;
    float A = 1;

    // 0xRRGGBB, opaque.
    static constexpr Color FromRgb(unsigned value) {
        return {(value >> 16 & 255) / 255.0f, (value >> 8 & 255) / 255.0f, (value & 255) / 255.0f, 1};
    }

    constexpr Color WithAlpha(float alpha) const { return {R, G, B, alpha}; }
    constexpr Color operator*(Color other) const { return {R * other.R, G * other.G, B * other.B, A * other.A}; }
    constexpr bool operator==(const Color&) const = default;
};

constexpr Color Mix(Color from, Color to, float share) {
    return {from.R + (to.R - from.R) * share, from.G + (to.G - from.G) * share, from.B + (to.B - from.B) * share,
            from.A + (to.A - from.A) * share};
}

} // namespace Common
