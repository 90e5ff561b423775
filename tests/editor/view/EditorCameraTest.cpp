#include "editor/view/EditorCamera.h"

#include <gtest/gtest.h>

using namespace ShipEditor;

TEST(EditorCameraTest, ItArrivesTheShortWayRoundWithoutSwingingHoweverLongAFrameIs) {
    for (const float frame : {0.016f, 0.3f}) {
        EditorCamera camera;
        camera.Target.Rotation = 10;
        camera.Jump();
        camera.Target = {.Position = {8, -3}, .HalfHeight = 20, .Rotation = 350, .Focus = {-200, 50}};
        for (float time = 0; time < 1.5f; time += frame) {
            camera.Tick(frame);
            EXPECT_LE(camera.Current().HalfHeight, 20);
        }
        EXPECT_NEAR(camera.Current().Rotation, -10, 0.02f);

        const auto shownAt = camera.View({1600, 900}).ToScreen({8, -3}, {1600, 900});
        EXPECT_NEAR(shownAt.X, 600, 1);
        EXPECT_NEAR(shownAt.Y, 500, 1);
    }
}
