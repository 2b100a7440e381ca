#pragma once
#include "art/Canvas.h"

// What a hero treasures: one thing in one colour, a line of res/gems.txt.
struct Gem {
    int id = 0; // hero x 100 + 1 to 3
    std::string thing, colour, sign;
    std::string line() const { return thing + " " + colour + " " + sign; }
    void draw(Canvas& canvas) const; // into the square from -50 to 50
};
std::vector<Gem> readGems(const std::string& resources);
