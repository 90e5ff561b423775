#pragma once

#include "common/math/Random.h"

class TestPlayer;

// Steps that would take a random player years. Each does nothing where the game is in no state for it.

// Gives the player the wealth, ships and parts of many hours. Skills and research are left to be spent.
void GrowRich(TestPlayer& player, Common::Random& random);

// Puts the mother ship at a star that has something to visit, and goes to that.
void VisitDistantStar(TestPlayer& player, Common::Random& random);

void SinkEnemyFleet(TestPlayer& player);
