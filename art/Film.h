#pragma once
#include <string>

// Shows an animation as a strip of pictures, to judge it without the game: one row a movement. `base` is the
// set's name without an ending.
void film(const std::string& base, const std::string& target, int pictures = 10);
