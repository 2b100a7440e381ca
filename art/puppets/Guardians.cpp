/*
 * Paints a small bust of each guardian from a table of beast and dye names. The drawing goes from
 * back to front: cloak, breastplate, a mirrored pair of shoulder guards, the beast's head, and
 * last a bank of clouds over the cut lower edge. The registered function queues one picture of 100
 * by 110 for each row.
 */
#include "art/Art.h"
#include "art/emblem/Beasts.h"
#include "art/puppets/Pen.h"

#include <array>

// The guardians of the trial tower: the beasts of the twelve years in armour, then lion, phoenix and qilin.
namespace {
// name ends the picture's path, beast goes to beasts::head, plates and cloak are names for dye.
struct Guardian {
    const char *name, *beast, *plates, *cloak;
};
constexpr Guardian Guardians[] = {
    {"mouse", "mouse", "iron", "plum"},         {"cow", "cow", "bronze", "vermilion"},
    {"tiger", "tiger", "black", "crimson"},     {"rabbit", "rabbit", "snow", "rose"},
    {"dragon", "dragon", "gold", "teal"},       {"snake", "snake", "moss", "black"},
    {"horse", "horse", "crimson", "gold"},      {"sheep", "sheep", "sky", "indigo"},
    {"monkey", "monkey", "amber", "vermilion"}, {"chicken", "chicken", "vermilion", "jade"},
    {"dog", "dog", "indigo", "brown"},          {"pig", "pig", "plum", "black"},
    {"stage_13", "lion", "gold", "crimson"},    {"stage_14", "phoenix", "orange", "crimson"},
    {"stage_15", "qilin", "jade", "gold"},
};

void draw(Canvas& c, const Guardian& g) {
    Pen p(c);
    Colour plates = dye(g.plates), cloak = dye(g.cloak), gold = dye("gold");
    p.hide(Path().spline({{18, 66}, {50, 58}, {82, 66}, {97, 108}, {50, 112}, {3, 108}}, true), cloak, 1.8);
    Path chest = Path().spline({{27, 72}, {50, 66}, {73, 72}, {76, 110}, {24, 110}}, true);
    p.hide(chest, plates, 1.8);
    p.scales(Path().polygon({{27, 80}, {73, 80}, {75, 109}, {25, 109}}), 8, plates);
    p.metal(Path().circle(50, 95, 9), gold, 1.6);
    p.rosette(50, 95, 7);
    for (int side : {-1, 1}) {
        // The guard's middle lies at 17 or 83. The x offsets below are multiplied by side, which
        // mirrors the outline and keeps its longer reach, 14 against 12, on the outer side.
        double x = 50 + side * 33;
        Path guard = Path().spline({{x - side * 12, 72},
                                    {x, 66},
                                    {x + side * 13, 76},
                                    {x + side * 14, 94},
                                    {x, 99},
                                    {x - side * 11, 92}},
                                   true);
        p.hide(guard, plates.lighter(0.1), 1.8);
        p.scales(Path().circle(x + side, 84, 9), 7, plates);
        p.metal(Path().polygon({{x + side * 4, 70}, {x + side * 14, 60}, {x + side * 12, 75}}), gold, 1.3);
        p.border({{x - side * 10, 93}, {x, 98}, {x + side * 13, 93}}, 4, gold, 5);
    }
    c.shadow(Path().ellipse(50, 58, 20, 14), 4, 3);
    // push and pop keep the head's move and scale away from the clouds, which are placed in
    // picture units.
    c.push();
    c.move(50, 41);
    c.scale(0.8, 0.8);
    beasts::head(c, g.beast);
    c.pop();
    // Clears y 98 down to the lower edge at 110. The clouds have to come after it, or they would
    // be cut away too.
    c.erase(Path().rect(0, 98, 100, 12)); // he rises from a cloud
    for (auto [x, y, w] : {std::array{22.0, 106.0, 46.0}, {78.0, 107.0, 46.0}, {50.0, 108.0, 70.0}})
        kit::cloud(c, x, y, w, rgb(0xf4ecdc), uint64_t(x));
}

const Family guardians(__FILE__, [](Jobs& jobs) {
    // The job may hold g by reference because the table has static storage and outlives it.
    for (const Guardian& g : Guardians)
        jobs.picture(std::string("image/common/tower/") + g.name, 100, 110, [&g](Canvas& c) { draw(c, g); });
});
} // namespace
