#pragma once

#include "common/math/FlexInt.h"
#include "common/values/Money.h"

namespace Player {

// What a workshop asks for making something.
struct CraftingPrice {
    Common::Money Credits;
    Common::Money Stars;
    int Techs = 0; // research points of the technology's faction

    CraftingPrice operator+(const CraftingPrice& other) const {
        return {Credits + other.Credits, Stars + other.Stars, Techs + other.Techs};
    }
    CraftingPrice operator-(const CraftingPrice& other) const {
        return {Credits - other.Credits, Stars - other.Stars, Techs - other.Techs};
    }
    // Money is rounded up, and points to the nearest number.
    CraftingPrice operator*(float scale) const {
        return {Credits * scale, Stars * scale, Common::FlexInt(static_cast<float>(Techs) * scale).ToInt()};
    }
    bool operator==(const CraftingPrice&) const = default;
};

} // namespace Player
