#pragma once

#include <string>
#include <vector>

namespace Engine {
class Control;
}

// Gives one line for each shown text that a player could not read in full: it is larger than its place, has a word
// broken in two, has shrunk too far, reaches out of its button, its panel or the screen, lies on another text, or still
// holds a key. A button that reaches out is a fault too, and one that a panel covers in part. What a list has scrolled
// out of sight and what a dialog covers is no fault. Nothing is drawn.
std::vector<std::string> FindTextFaults(const Engine::Control& root);
