#pragma once

#include "combat/views/drawing/Drawing.h"
#include "database/Types.h"

namespace Combat {

// The colour that a template gives a view, and how it combines with the colour that the unit writes.
struct BaseColor {
    Common::Color Color;
    GameDatabase::ColorMode Mode = GameDatabase::ColorMode::TakeFromOwner;

    Common::Color Combine(Common::Color incoming, float opacity = 1) const {
        return GameDatabase::Apply(Mode, Color, Faded(incoming, opacity));
    }
};

} // namespace Combat
