#pragma once

#include "main/TestPlayer.h"
#include "world/game/StateMachine.h"

// The steps that the tests of a campaign's screens share.
//
//     TestPlayer player;
//     StartCampaign(player);
//     player.Get<Game::OpenSkillTreeSignal>().Fire();

// Launches the game and begins a campaign. It ends on the star map, in the home system, with no dialog in the way.
void StartCampaign(TestPlayer& player);

// Puts the mother ship at a star, in its system's view, without a flight and without meeting the guardians.
void JumpTo(TestPlayer& player, int starId);

Game::StateType StateOf(TestPlayer& player);
void WaitFor(TestPlayer& player, Game::StateType state); // It fails the test after half a minute of the game's time.
