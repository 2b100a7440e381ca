#pragma once
#include "art/effects/Light.h"
#include "art/effects/Stage.h"

// Many small pictures that move alike: sparks, petals, dust. Places are those of motions, y up.
namespace swarm {

struct Flight {
    Point from = {0, 0};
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
    Box area = {0, 0, 0, 0}; // where they begin: x, y of its lower left
    double dx = 0, dy = 80;  // their way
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

// Sparks with tails that run along a closed line, once in a movement; `line` takes 0 to 1.
void chase(Stage& s, const std::function<Point(double)>& line, int sparks = 1, double size = 1, int tail = 5);
std::function<Point(double)> circle(double radius, double x = 0, double y = 0);
std::function<Point(double)> box(double width, double height, double x = 0, double y = 0);

// The lights that most sets need, in one colour: "star" with four points, "mote", a soft "halo" of 60 to each
// side and the "rays" of a burst, 80.
void lights(Stage& s, Colour colour = palette::gold);

// A "ring" that faces the eye, and a "floor" that lies on the ground.
void ring(Stage& s, double radius, const light::Tones& tones, double width = 5);
void floor(Stage& s, double radius, const light::Tones& tones, double width = 6);

} // namespace swarm
