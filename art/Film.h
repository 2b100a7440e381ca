#pragma once
#include <string>

// Shows animations as strips of pictures, to judge them without the game: one row a movement. `pattern` names
// the sets by a shell pattern, and after a colon the movements: "image/animation/hero/guan*:attack".
void film(const std::string& folder, const std::string& pattern, const std::string& target, int pictures = 10);
