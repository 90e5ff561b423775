#include "main/Campaign.h"
#include "session/SessionData.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"

#include <gmock/gmock.h>

using Game::StateType;

namespace {

class CampaignTest : public testing::Test, protected TestPlayer {
protected:
    StateType State() { return StateOf(*this); }
    Player::MotherShip& Ship() { return Get<Player::MotherShip>(); }
    Player::PlayerResources& Resources() { return Get<Player::PlayerResources>(); }
};

TEST_F(CampaignTest, ANewGameHasFuelAndAFleetAndEscapeLeadsOutStepByStep) {
    StartCampaign(*this);
    EXPECT_EQ(Resources().Fuel(), 100);
    EXPECT_THAT(Get<Player::PlayerFleet>().GetAllHangarShips(), testing::Not(testing::IsEmpty()));
    EXPECT_NE(Get<Player::PlayerFleet>().ExplorationShip(), nullptr);

    Ship().SetViewMode(Player::ViewMode::StarSystem);
    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_EQ(Ship().ViewMode(), Player::ViewMode::StarMap);
    EXPECT_EQ(State(), StateType::StarMap);
    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_EQ(State(), StateType::MainMenu);

    EXPECT_EQ(Find("New game"), nullptr);
    const auto ships = Get<Player::PlayerFleet>().GetAllHangarShips();
    Click("Continue");
    EXPECT_EQ(State(), StateType::StarMap);
    EXPECT_EQ(Get<Player::PlayerFleet>().GetAllHangarShips(), ships) << "no second starting fleet";
}

} // namespace
