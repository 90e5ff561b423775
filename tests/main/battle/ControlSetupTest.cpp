#include "main/battle/Flight.h"
#include "main/Campaign.h"
#include "services/GameSettings.h"
#include "services/text/Localization.h"

#include <gmock/gmock.h>

using Common::Vector2;
using Game::StateType;

namespace {

struct ControlSetupTest : testing::Test, Flight {
    ControlSetupTest() : Flight(Displays[2]) {
        Scene = Services::GameScene::ConfigureControls;
        Start();
        Tap("Settings");
        Tap("Combat");
        Tap("ConfigureControls");
        WaitFor(*this, StateType::Testing);
        Wait(0.5f);
    }
};

TEST_F(ControlSetupTest, ControlsAreMovedSizedTriedAndStored) {
    Tap("Preset3");
    Tap("Joystick");
    Tap("Enabled");
    Tap("StopWhenWeaponActive");
    Touch(SDL_FINGERDOWN, 1, PlaceOf("Action0"));
    Touch(SDL_FINGERMOTION, 1, {800, 200});
    Touch(SDL_FINGERUP, 1, {800, 200});
    Tap("Size"); // in its middle
    Tap("DoubleTaps");
    Look("ControlSetup");

    Tap("Practice");
    EXPECT_EQ(Find("Joystick"), nullptr);
    Touch(SDL_FINGERDOWN, 1, {800, 200});
    EXPECT_TRUE(IsFiring(0));
    Look("PracticeFight");
    Touch(SDL_FINGERUP, 1, {800, 200});

    // One press of the escape key ends the fight, and only the next one leaves.
    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_TRUE(InScene<Combat::Scene>().Ships().empty());
    ASSERT_EQ(StateOf(*this), StateType::Testing);
    Tap("Thrust");
    Tap("Enabled");
    Press(SDL_SCANCODE_ESCAPE);
    WaitFor(*this, StateType::MainMenu);

    const auto& settings = Get<Services::GameSettings>();
    EXPECT_EQ(settings.ControlsLayout.Get(), "Action1,1130,190,120 Action2,1174,305,120 Action3,1274,378,120 "
                                             "Action4,1397,386,120 Action5,1504,330,120 Action0,800,200,248,1");
    EXPECT_TRUE(settings.StopWhenWeaponActive.Get());
    EXPECT_FALSE(settings.ThrustWidthJoystick.Get());
}

TEST_F(ControlSetupTest, ItsButtonsFitTheScreenInEveryLanguage) {
    Tap("Action0");
    for (const std::string language : {"German", "Russian"}) {
        Get<Services::Localization>().Initialize(language, nullptr, false);
        Frames(2);
        EXPECT_LT(Find("Practice")->ScreenArea().Right(), 1540) << language;
        Look("ControlSetup" + language);
    }
}

} // namespace
