#include "engine/Canvas.h"

#include "engine/Material.h"
#include "engine/Screen.h"

#include <gtest/gtest.h>

#include <cmath>

// The leak checker names the graphics driver's functions at the end, so the driver has to stay loaded.
extern "C" int dlclose(void*) noexcept {
    return 0;
}

using namespace Engine;
using Common::Color;

namespace {

constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1}, Black{0, 0, 0, 1};

void ExpectNear(const Color& actual, const Color& expected, const char* what) {
    constexpr float Tolerance = 0.02f;
    const bool isNear = std::abs(actual.R - expected.R) < Tolerance && std::abs(actual.G - expected.G) < Tolerance &&
                        std::abs(actual.B - expected.B) < Tolerance;
    EXPECT_TRUE(isNear) << what << ": " << actual.R << " " << actual.G << " " << actual.B;
}

TEST(Canvas, SortsTheWorldByDepthAndKeepsTheOrderOfControls) {
    const auto image = Capture([](Canvas& canvas) {
        const Sprite block;
        canvas.Use({.HalfHeight = 9}); // 32 units wide, 10 pixels each
        canvas.Draw(block, {.Position = {-10, 0}, .Size = 4}, {.Tint = Red, .Z = 2});
        canvas.Draw(block, {.Position = {-10, 0}, .Size = 6}, {.Tint = Green, .Z = -1});
        canvas.UseScreen();
        canvas.Draw(block, {.Position = {800, 450}, .Size = 200}, {.Tint = Red});
        canvas.Draw(block, {.Position = {800, 450}, .Size = 100}, {.Tint = Blue});
        canvas.Use({.HalfHeight = 9});
        canvas.Draw(block, {.Position = {-10, 0}, .Size = {6, 1}}, {.Tint = Blue, .Z = 1});
        canvas.Draw(block, {.Position = {0, 0}, .Size = 20}, {.Tint = Green, .Z = -3});
    });
    ExpectNear(image.At(60, 90), Red, "the front of the world, though drawn first");
    ExpectNear(image.At(32, 90), Blue, "drawn later with the same camera, in between");
    ExpectNear(image.At(32, 80), Green, "the back of the world");
    ExpectNear(image.At(160, 90), Blue, "the later control");
    ExpectNear(image.At(145, 90), Red, "the earlier control, in front of the world");
}

} // namespace
