#include "main/Campaign.h"

#include "session/SessionData.h"
#include "world/player/MotherShip.h"

#include <gtest/gtest.h>

using Game::StateType;

void StartCampaign(TestPlayer& player) {
    player.Start();
    player.Click("StartGame");
    WaitFor(player, StateType::StarMap);
}

void JumpTo(TestPlayer& player, int starId) {
    player.Get<Session::SessionData>()->StarMap.SetEnemy(starId, Session::Occupant::Empty);
    player.Get<Player::MotherShip>().SetPosition(starId);
    player.Get<Player::MotherShip>().SetViewMode(Player::ViewMode::StarSystem);
    player.Wait(1);
}

StateType StateOf(TestPlayer& player) {
    return player.Get<Game::StateMachine>().ActiveState();
}

void WaitFor(TestPlayer& player, StateType state) {
    for (int frame = 0; frame < 1800 && StateOf(player) != state; ++frame) player.Frames(1);
    EXPECT_EQ(ToString(StateOf(player)), ToString(state));
    player.Frames(2); // The state's scene is built between frames.
}
