#pragma once

#include "common/math/Random.h"
#include "world/galaxy/stars/Star.h"

#include <vector>

class TestPlayer;

// Steps that would take a random player years.

// Gives the player the wealth, ships and parts of many hours. Some skills and all research are left to be bought.
void GrowRich(TestPlayer& player, Common::Random& random);

// On the star map. The mother ship moves only while the player could fly it too.
void VisitDistantStar(TestPlayer& player, Common::Random& random); // and goes to something that the star holds
void FollowQuest(TestPlayer& player, Common::Random& random);
void VisitPlanet(TestPlayer& player, Common::Random& random);
void ChangeFuel(TestPlayer& player, Common::Random& random);

void SinkEnemyFleet(TestPlayer& player, Common::Random& random);    // in a battle
void ApproachObjective(TestPlayer& player, Common::Random& random); // on a planet

std::vector<Galaxy::Star> StarsAround(TestPlayer& player, float reach); // The player's own star is among them.
