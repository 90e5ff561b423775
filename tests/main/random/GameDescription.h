#pragma once

#include <string>
#include <vector>

class TestPlayer;

// All that the player has and has achieved, one thing a line. It asks the running game's services and not the session,
// so it differs after a load if one of them has kept something to itself.
std::string DescribeGame(TestPlayer& player);
std::vector<std::string> DescribeQuests(TestPlayer& player); // those under way that a saved game keeps
