#pragma once

#include "engine/graphics/Canvas.h"

#include <algorithm>

namespace Galaxy {

// What the screen shows of the map in one frame.
struct MapView {
    // The view's centre lies in the middle of the room that the information panel leaves free, in screen units.
    static constexpr float LeftOfPanel = 1150;
    static constexpr float CenterOnScreen = LeftOfPanel / 2;
    static constexpr float Buttons = 84; // the height of each row of buttons, at the top and at the bottom

    Common::Vector2 Center;
    float Zoom = 1; // half the height, in world units
    Common::Vector2 ScreenSize;
    float PixelsPerScreenUnit = 1;

    float UnitsPerScreenUnit() const { return 2 * Zoom / ScreenSize.Y; }
    Common::Vector2 ScreenCenter() const { return {CenterOnScreen, ScreenSize.Y / 2}; }

    Common::Vector2 ToWorld(Common::Vector2 point) const {
        return Center + (point - ScreenCenter()) * UnitsPerScreenUnit();
    }
    Common::Vector2 ToScreen(Common::Vector2 point) const {
        return ScreenCenter() + (point - Center) / UnitsPerScreenUnit();
    }
    Common::Rect Area() const {
        const auto corner = ToWorld({});
        return {corner.X, corner.Y, ScreenSize.X * UnitsPerScreenUnit(), 2 * Zoom};
    }

    // The zoom at which an area around the centre lies between the buttons and the panel, in world units.
    float ZoomToShow(Common::Vector2 halfSize) const {
        constexpr float margin = 24;
        const float unitsPerScreenUnit =
            std::max(halfSize.X / (CenterOnScreen - margin), halfSize.Y / (ScreenSize.Y / 2 - Buttons));
        return unitsPerScreenUnit * ScreenSize.Y / 2;
    }

    Engine::Camera WorldCamera() const { return {ToWorld(ScreenSize / 2), Zoom}; }
    // It counts in screen units, for the marks and names that keep their size at every zoom.
    Engine::Camera OverlayCamera() const { return {ScreenSize / 2, ScreenSize.Y / 2}; }
};

} // namespace Galaxy
