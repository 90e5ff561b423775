#pragma once

#include <string>

namespace Galaxy {

// Names out of a catalogue: K7-Q2XR, and its planets K7-Q2XR I, K7-Q2XR II. A star has the same name in every game.
namespace NameGenerator {

std::string GetStarName(int id);
std::string GetPlanetName(int starId, int index); // the first planet is 0
std::string ToRoman(int number);                  // 0 to 3999

} // namespace NameGenerator
} // namespace Galaxy
