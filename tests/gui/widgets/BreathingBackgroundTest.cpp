#include "gui/widgets/BreathingBackground.h"

#include "engine/controls/ControlTree.h"
#include "engine/input/Input.h"

#include <gtest/gtest.h>

TEST(BreathingBackgroundTest, ItNeverUncoversACornerOfTheScreen) {
    Engine::Input input;
    Engine::ControlTree screen(input);
    screen.Resize({1600, 720});
    const auto& background = screen.Add<Gui::BreathingBackground>();
    for (int second = 0; second < 600; second += 3) {
        screen.Tick(3);
        for (const Common::Vector2 corner : {Common::Vector2{0, 0}, Common::Vector2{0, 720}})
            ASSERT_TRUE(background.Area().Contains(background.ToLocal(corner))) << second;
    }
    EXPECT_NE(background.Rotation(), 0);
}
