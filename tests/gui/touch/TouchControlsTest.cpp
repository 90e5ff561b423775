#include "engine/controls/ControlsFixture.h"
#include "gui/touch/ActionButton.h"
#include "gui/touch/ControlLayout.h"
#include "gui/touch/Joystick.h"
#include "support/RecordingLog.h"

#include <gmock/gmock.h>

using namespace Gui;
using Common::Vector2;

namespace {

constexpr Vector2 Middle = {400, 400};

struct TouchControlsTest : Engine::ControlsFixture {
    template <class T> T& Place() {
        auto& control = Tree.Add<T>();
        PlaceControl(control, {"", Middle, 200});
        Frame();
        return control;
    }
};

TEST_F(TouchControlsTest, AnActionButtonFiresHoldsOnAndLocksByItsTaps) {
    // Each step is a letter: down, up, a wait of 0.4 s, 2.2 s on cooldown, ready again, the game pauses.
    const struct {
        bool DoubleTaps, ReleaseImmediately;
        std::string_view Steps, Firing;
    } cases[] = {
        {false, false, "duduw", "10100"},        {true, false, "duw", "110"},
        {true, false, "duduwduw", "11111110"},   {true, true, "duduwdu", "1011110"},
        {true, false, "duducdrpw", "111100100"},
    };
    for (const auto& [doubleTaps, releaseImmediately, steps, expected] : cases) {
        auto& button = Place<ActionButton>();
        button.EnableDoubleTaps = doubleTaps;
        button.ReleaseImmediately = releaseImmediately;
        bool isFiring = false;
        button.OnChanged = [&](bool now) { EXPECT_NE(std::exchange(isFiring, now), now); };

        std::string firing;
        for (const char step : steps) {
            if (step == 'd') Press(Middle);
            if (step == 'u') Lift(Middle);
            if (step == 'w') Frame(0.4f);
            for (int i = 0; step == 'c' && i < 110; ++i) button.SetCooldown(0.5f);
            if (step == 'r') button.SetCooldown(0);
            if (step == 'p') button.LetGo();
            firing += isFiring ? '1' : '0';
        }
        EXPECT_EQ(firing, expected) << steps;
        button.Remove();
        Frame(0.4f); // The next button's first tap is not half of a double tap on this one.
    }
}

TEST_F(TouchControlsTest, AJoystickIsTakenInsideItsRingAndFollowedBeyondIt) {
    auto& joystick = Place<Joystick>();
    Press(Middle + Vector2{80, 80});
    EXPECT_FALSE(joystick.IsHeld());
    Lift(Middle);

    Press(Middle + Vector2{0, 50});
    EXPECT_EQ(joystick.Direction(), (Vector2{0, 0.5f}));
    Move(Middle + Vector2{-200, 0});
    EXPECT_EQ(joystick.Direction(), (Vector2{-2, 0}));
    Lift(Middle);
    EXPECT_EQ(joystick.Direction(), Vector2());
}

TEST_F(TouchControlsTest, ASecondFingerTakesOverWhenTheFirstSlidesOff) {
    auto& button = Place<ActionButton>();
    const auto touch = [this](Uint32 type, int finger, Vector2 position) {
        SDL_Event event = {};
        event.tfinger = {
            .type = type, .touchId = 1, .fingerId = finger, .x = position.X / 1600, .y = 1 - position.Y / 900};
        Send(event);
    };
    constexpr Vector2 Beside = Middle + Vector2{300, 0};
    touch(SDL_FINGERDOWN, 1, Middle);
    touch(SDL_FINGERMOTION, 1, Beside);
    EXPECT_TRUE(button.IsFiring()) << "A finger that slides off alone still holds it";
    touch(SDL_FINGERMOTION, 1, Middle);
    touch(SDL_FINGERDOWN, 2, Middle);
    touch(SDL_FINGERMOTION, 1, Beside);
    touch(SDL_FINGERUP, 1, Beside);
    EXPECT_TRUE(button.IsFiring());
    touch(SDL_FINGERUP, 2, Middle);
    EXPECT_FALSE(button.IsFiring());
}

TEST(ControlLayoutTest, ALayoutIsReadLenientlyAndWrittenInWholeNumbers) {
    const RecordingLog log;
    const auto controls = ParseControls("  Left,180.5,,181.5,3,7 A,1,2 B,1,x,3 C,1,2,nan D,1,2,-3  Right,-1.5,2,3,0 ");
    EXPECT_EQ(FormatControls(controls), "Left,180,182,3,1 Right,-2,2,3");
    EXPECT_THAT(log.Lines(), testing::HasSubstr("Button not found: B,1,x,3"));
}

} // namespace
