#pragma once
#include "art/effects/Stage.h"

// Many small pictures that move alike: sparks, petals, dust. Places are those of motions, y up.
namespace swarm {

struct Flight {
    Point from;
    double reach = 80; // how far they fly
    double start = 0, end = 24;
    double fall = 30; // how far they have sunk at the end
    double size = 1;
    unsigned seed = 1;
    bool light = true;
    double middle = 90, spread = 360; // direction in degrees, 90 is up
};
// Bursts apart and settles.
void scatter(Stage& s, const std::string& picture, int count, const Flight& flight);
// Comes together in `from`.
void gather(Stage& s, const std::string& picture, int count, const Flight& flight);

struct Drift {
    Box area;               // where they begin: x, y of its lower left
    double dx = 0, dy = 80; // their way
    double sway = 6, turn = 0;
    int rounds = 1; // of each within the movement
    double size = 1, opacity = 1;
    unsigned seed = 1;
    bool light = true;
};
// An endless stream: the end of the movement joins its beginning.
void drift(Stage& s, const std::string& picture, int count, const Drift& drift);

// Shines up at each place once in a movement.
void twinkle(Stage& s, const std::string& picture, const std::vector<Point>& places, double size = 1,
             double frames = 30, unsigned seed = 1);

} // namespace swarm
