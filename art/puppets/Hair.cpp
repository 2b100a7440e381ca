/*
 * Picks a hero's hair colour, with a tone of its own for black, and scratches strands in ink on
 * white or grey hair and in amber on other hair.
 */
#include "art/puppets/Hair.h"

namespace hair {
Colour colour(const Hero& h) {
    Colour c = dye(h.face.hair);
    return h.face.hair == "black" ? rgb(0x2c2129) : c;
}

void strands(Pen& p, const std::vector<std::vector<Point>>& lines, const Hero& h) {
    bool light = h.face.hair == "white" || h.face.hair == "grey";
    for (auto& line : lines) p.stroke(line, 1.3, light ? palette::ink.with(0.55) : dye("amber").with(0.6));
}
} // namespace hair
