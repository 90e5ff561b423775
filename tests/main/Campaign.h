#pragma once

#include "main/TestPlayer.h"
#include "world/states/StateMachine.h"

// The steps that the tests of a campaign's screens share.
//
//     TestPlayer player;
//     StartCampaign(player);
//     player.Get<Game::OpenSkillTreeSignal>().Fire();

// Launches the game and begins a campaign without its story, so that no dialog gets in the way. It ends on the star
// map, in the home system. To meet the story, click "StartGame" instead.
void StartCampaign(TestPlayer& player);

// Puts the mother ship at a star, in its system's view, without a flight and without meeting the guardians.
void JumpTo(TestPlayer& player, int starId);

Game::StateType StateOf(TestPlayer& player);
void WaitFor(TestPlayer& player, Game::StateType state); // It fails the test after half a minute of the game's time.

// Wins the battle that has been started, by sinking the enemy's fleet at a stroke, and takes the reward.
void WinBattle(TestPlayer& player);
