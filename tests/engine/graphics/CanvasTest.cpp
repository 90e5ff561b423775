#include "engine/graphics/Canvas.h"

#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/TestWindow.h"
#include "support/ExpectedErrors.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace Engine;
using Common::Color;

namespace {

constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1}, Black{0, 0, 0, 1};

void ExpectNear(const Color& actual, const Color& expected, const char* what) {
    constexpr float Tolerance = 0.03f;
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

TEST(Canvas, ControlsShareDrawCallsUnlessOneCoversAnother) {
    const Sprite icon(std::make_shared<Texture>(Image{1, 1, {0, 255, 0, 255}}));
    const auto drawRow = [&](Canvas& canvas, float step) {
        for (int i = 0; i < 5; ++i) {
            const Common::Vector2 place{200 + step * float(i), 450};
            canvas.Draw(Sprite(), {.Position = place, .Size = 200}, {.Tint = Red});
            canvas.Draw(icon, {.Position = place, .Size = 100});
        }
    };
    const auto apart = Capture([&](Canvas& canvas) { drawRow(canvas, 250); });
    EXPECT_EQ(TestWindow().Calls(), 2);
    ExpectNear(apart.At(240, 90), Green, "the last icon, on its button");

    const auto overlapping = Capture([&](Canvas& canvas) { drawRow(canvas, 125); });
    ExpectNear(overlapping.At(38, 90), Green, "the first icon");
    ExpectNear(overlapping.At(48, 90), Red, "the second button, over the first icon");
}

TEST(Canvas, ShowsPicturesUprightTurnedAndRepeated) {
    // Red above green on the left, blue on the right.
    const Image picture{2, 2, {255, 0, 0, 255, 0, 0, 255, 255, 0, 255, 0, 255, 0, 0, 255, 255}};
    const auto texture = std::make_shared<Texture>(picture);
    const auto image = Capture([&](Canvas& canvas) {
        canvas.Use({.HalfHeight = 9});
        canvas.Draw(Sprite(texture), {.Position = {-10, 0}, .Size = 8});
        canvas.Draw(Sprite(texture), {.Position = {0, 0}, .Rotation = 90, .Size = 8});
        canvas.Draw(Sprite(texture, {1, 0, 0.5f, 0.5f}), {.Position = {10, 0}, .Size = {8, 8}}); // beyond the edge
    });
    ExpectNear(image.At(40, 70), Red, "upper left");
    ExpectNear(image.At(40, 110), Green, "lower left");
    ExpectNear(image.At(80, 90), Blue, "right");
    ExpectNear(image.At(140, 110), Red, "a quarter turn to the left brings the upper left corner down");
    ExpectNear(image.At(180, 110), Green, "and the lower left one to the right");
    ExpectNear(image.At(260, 90), Green, "the picture starts again at its edge");
}

TEST(Canvas, ACutOutThatTouchesOneEdgeLeavesNoLineAtTheOther) {
    constexpr int Size = 64;
    Image picture{Size, Size, std::vector<std::uint8_t>(4 * Size * Size)};
    for (int y = 16; y < 48; ++y)
        for (int channel = 0; channel < 4 * 8; ++channel) picture.Pixels[4 * Size * y + channel] = 255;
    const Sprite cutOut(std::make_shared<Texture>(picture));
    const auto image = Capture([&](Canvas& canvas) {
        canvas.Use({.HalfHeight = 9});
        canvas.Draw(cutOut, {.Position = {-32, 0}, .Size = 64}); // Its right edge lies in the middle of the screen.
    });
    ExpectNear(image.At(159, 90), Black, "the last column");
}

TEST(Canvas, ShowsAPictureThatIsTooLargeForTheCard) {
    constexpr int Width = 70000;
    const Sprite wide(std::make_shared<Texture>(Image{Width, 1, std::vector<std::uint8_t>(4 * Width, 255)}));
    const auto image = Capture([&](Canvas& canvas) {
        canvas.Draw(wide, {.Position = {800, 450}, .Size = {100, 100.0f * Width}}, {.Tint = Red});
    });
    ExpectNear(image.At(160, 90), Red, "with fewer pixels");
}

TEST(Canvas, MaterialsColorThePicture) {
    const ExpectedErrors errors{"A material doesn't compile"};
    const Sprite orange(std::make_shared<Texture>(Image{1, 1, {255, 128, 0, 255}}));
    const auto shifted = Material::HueShift(1 / 3.0f, 0);
    Material broken(Blending::Alpha, "vec4 Shade() { return nonsense; }");
    Material own(Blending::Alpha, "uniform vec4 _Paint; vec4 Shade() { return vec4(_Paint.rgb * uv.x, 1.0); }");
    own.Set("_Paint", Color{0, 2, 0, 1});

    const struct {
        const char* What;
        Look Appearance;
        Color Expected;
    } cases[] = {
        {"plain", {}, {1, 0.5f, 0, 1}},
        {"a tint above 1", {.Tint = {1, 2, 1, 1}}, {1, 1, 0, 1}},
        {"half clear over blue", {.Tint = {1, 1, 1, 0.5f}}, {0.5f, 0.25f, 0.25f, 1}},
        {"light on blue", {.Material = &Material::Light()}, {1, 0.5f, 0.5f, 1}},
        {"no shift", {.Tint = {0, 0, 0, 1}, .Material = &Material::HueShift()}, {1, 0.5f, 0, 1}},
        {"a third around", {.Tint = {1 / 3.0f, 0, 0, 1}, .Material = &Material::HueShift()}, {0, 1, 0.5f, 1}},
        {"the same, and a tint", {.Tint = {1, 0.5f, 1, 1}, .Material = &shifted}, {0, 0.5f, 0.5f, 1}},
        {"paler by saturation", {.Tint = {0, -1, 0, 1}, .Material = &Material::HueShift()}, {1, 1, 1, 1}},
        {"code that doesn't compile", {.Material = &broken}, {1, 0.5f, 0, 1}},
        {"code and properties of its own", {.Material = &own}, {0, 1, 0, 1}},
    };
    const auto image = Capture([&](Canvas& canvas) {
        float x = 0;
        for (const auto& [what, look, expected] : cases) {
            canvas.Draw(Sprite(), {.Position = {x += 100, 450}, .Size = 80}, {.Tint = {0, 0, 0.5f, 1}});
            canvas.Draw(orange, {.Position = {x, 450}, .Size = 80}, look);
        }
    });
    int x = 0;
    for (const auto& [what, look, expected] : cases) ExpectNear(image.At(x += 20, 90), expected, what);
}

TEST(Canvas, PaintMakesNoSpecksOnGrey) {
    const Sprite grey(std::make_shared<Texture>(Image{1, 1, {128, 127, 127, 255}}));
    const auto image = Capture([&](Canvas& canvas) {
        canvas.Draw(grey, {.Position = {800, 450}, .Size = 80},
                    {.Tint = {0, 0.5f, 0, 1}, .Material = &Material::HueShift()});
    });
    ExpectNear(image.At(160, 90), {0.5f, 0.5f, 0.5f, 1}, "a grey with a trace of red");
}

TEST(Canvas, StackedLightsStayTellableApart) {
    const auto image = Capture([](Canvas& canvas) {
        canvas.Use({.HalfHeight = 9});
        for (int i = 0; i < 3; ++i)
            for (const float brightness : {0.4f, 0.6f})
                canvas.Draw(Sprite(), {.Position = {brightness * 20, 0}, .Size = 3},
                            {.Tint = {brightness, 0, 0, 1}, .Material = &Material::Light()});
    });
    ExpectNear(image.At(240, 90), {0.784f, 0, 0}, "three weak lights");
    ExpectNear(image.At(280, 90), {0.936f, 0, 0}, "three stronger ones");
}

TEST(Canvas, ClipsToTheInnermostOfNestedAreas) {
    const auto image = Capture([](Canvas& canvas) {
        const auto fill = [&](const Color& tint) {
            canvas.Draw(Sprite(), {.Position = {800, 450}, .Size = 1600}, {tint});
        };
        canvas.BeginClip({100, 100, 800, 700});
        fill(Red);
        canvas.BeginClip({500, 0, 1000, 900});
        fill(Green);
        canvas.EndClip();
        canvas.EndClip();
        canvas.Draw(Sprite(), {.Position = {1500, 450}, .Size = 100}, {Blue});
    });
    ExpectNear(image.At(60, 90), Red, "the outer area");
    ExpectNear(image.At(140, 90), Green, "in both");
    ExpectNear(image.At(220, 90), Black, "in the inner area alone");
    ExpectNear(image.At(140, 5), Black, "above the outer area");
    ExpectNear(image.At(300, 90), Blue, "after the clips");
}

TEST(Canvas, BodiesHideTheirFarSideAndKeepTheirDepth) {
    // A tent whose ridge points at the viewer: red on its left, blue on its right.
    const Image halves{2, 1, {255, 0, 0, 255, 0, 0, 255, 255}};
    Mesh tent({{.Position = {-1, -1, 1}, .Texture = {0.25f, 0}},
               {.Position = {-1, 1, 1}, .Texture = {0.25f, 0}},
               {.Position = {0, 1, 0}, .Texture = {0.25f, 0}},
               {.Position = {0, -1, 0}, .Texture = {0.25f, 0}},
               {.Position = {0, -1, 0}, .Texture = {0.75f, 0}},
               {.Position = {0, 1, 0}, .Texture = {0.75f, 0}},
               {.Position = {1, 1, 1}, .Texture = {0.75f, 0}},
               {.Position = {1, -1, 1}, .Texture = {0.75f, 0}}},
              {0, 1, 2, 2, 3, 0, 4, 5, 6, 6, 7, 4});
    tent.Texture = std::make_shared<Texture>(halves);
    const auto image = Capture([&](Canvas& canvas) {
        canvas.Use({.HalfHeight = 9});
        canvas.Draw(tent, {.Position = {-10, 0}, .Size = 4}, {.Z = 1});
        canvas.Draw(tent, {.Position = {0, 0}, .Rotation = {0, -60, 0}, .Size = 4}, {.Z = 1});
        canvas.Draw(tent, {.Position = {10, 0}, .Rotation = {0, 180, 0}, .Size = 4}, {.Z = 1});
        canvas.Draw(Sprite(), {.Position = {-10, 2}, .Size = {8, 1}}, {.Tint = Green, .Z = 2});
        canvas.Draw(Sprite(), {.Position = {-10, -2}, .Size = {8, 1}}, {.Tint = Green});
    });
    ExpectNear(image.At(45, 90), Red, "the left side");
    ExpectNear(image.At(75, 90), Blue, "the right side");
    ExpectNear(image.At(75, 70), Green, "a bar in front");
    ExpectNear(image.At(75, 110), Blue, "a bar behind");
    ExpectNear(image.At(260, 90), Black, "a back is not drawn");
    bool isRedSeen = false, isBlueSeen = false;
    for (int x = 110; x < 210; ++x) {
        isRedSeen |= image.At(x, 90).R > 0.5f;
        isBlueSeen |= image.At(x, 90).B > 0.5f;
    }
    EXPECT_TRUE(isRedSeen != isBlueSeen) << "turned by 60 degrees, one side is left";
}

TEST(Canvas, CamerasFindTheWorldUnderAFinger) {
    const Camera camera{.Position = {5, 5}, .HalfHeight = 9, .Rotation = 90};
    const Common::Vector2 screen{1600, 900};
    const auto world = camera.ToWorld({1600, 450}, screen); // the middle of the right edge
    EXPECT_NEAR(world.X, 5, 1e-4);
    EXPECT_NEAR(world.Y, 21, 1e-4);
    EXPECT_NEAR(camera.ToScreen(world, screen).X, 1600, 1e-2);

    const auto image = Capture([&](Canvas& canvas) {
        canvas.Use(camera);
        canvas.Draw(Sprite(), {.Position = world, .Size = 2}, {.Tint = Red});
    });
    ExpectNear(image.At(315, 90), Red, "where the camera says");
}

TEST(Canvas, WhatWasDrawnKeepsTheValuesOfItsMaterial) {
    const Color green = {0, 1, 0, 1}, blue = {0, 0, 1, 1};
    const Mesh triangle({{{-1, -1, 0}}, {{0, 1, 0}}, {{1, -1, 0}}}, {0, 1, 2});
    const auto image = Capture([&](Canvas& canvas) {
        canvas.Use({.HalfHeight = 90});
        auto paint =
            std::make_unique<Material>(Blending::Alpha, "uniform vec4 _Paint; vec4 Shade() { return _Paint; }");
        paint->Set("_Paint", Red);
        canvas.Draw(Sprite(), {.Position = {-100, 0}, .Size = 20}, {.Material = paint.get()});
        paint->Set("_Paint", blue);
        canvas.Draw(triangle, {.Size = 20}, {.Material = paint.get()});
        paint->Set("_Paint", green);
        canvas.Draw(Sprite(), {.Position = {100, 0}, .Size = 20}, {.Material = paint.get()});
    });
    ExpectNear(image.At(60, 90), Red, "the first sprite");
    ExpectNear(image.At(160, 90), blue, "the mesh");
    ExpectNear(image.At(260, 90), green, "the second sprite");
}

} // namespace
