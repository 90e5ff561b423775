#pragma once

#include "engine/graphics/Canvas.h"
#include "engine/platform/NativeWindow.h"

namespace Engine {

// A window of 320 x 180 pixels for the tests that draw: a fifth of a pixel for each unit of the screen. Starting the
// graphics driver takes a while, so that they share it.
inline NativeWindow& TestWindow() {
    static NativeWindow window({.Title = "Test", .Width = 320, .Height = 180});
    return window;
}

inline Image Capture(const auto& draw) {
    Canvas canvas;
    TestWindow().Begin(canvas);
    draw(canvas);
    return TestWindow().Capture(canvas);
}

} // namespace Engine
