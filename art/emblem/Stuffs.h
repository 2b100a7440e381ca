#pragma once
#include "art/emblem/Form.h"

// What things are made of, and finer goods. Each fills the square from -50 to 50.
namespace stuffs {
void cloth(Canvas& c, Colour colour, bool brocade = false); // a roll
void log(Canvas& c, Colour colour, bool struck = false);
void hide(Canvas& c, Colour colour);
void coil(Canvas& c, Colour colour); // sinew, silk, rope
void hank(Canvas& c, Colour colour); // long hair, bound
void blossom(Canvas& c, double x, double y, double radius);
void pearl(Canvas& c, Colour colour, bool shining = false);
void powder(Canvas& c, Colour colour);
void fang(Canvas& c, Colour colour);
void bone(Canvas& c, Colour colour);
void horn(Canvas& c, Colour colour);
void scale(Canvas& c, Colour colour);
void plumes(Canvas& c, Colour colour, Colour eye);
void talisman(Canvas& c);
void cup(Canvas& c, Colour colour);
void pendant(Canvas& c, Colour colour);
void lamp(Canvas& c);
void boat(Canvas& c);

void staff(Canvas& c, Colour colour);
void flute(Canvas& c, Colour colour);
void lute(Canvas& c, Colour colour);
void ribbon(Canvas& c, Colour colour);
void whip(Canvas& c, Colour colour);
void censer(Canvas& c, Colour colour);
void knives(Canvas& c, Colour colour);
void hairpin(Canvas& c, Colour colour, bool phoenix = false);

void robe(Canvas& c, Colour colour, Colour trim, bool skirt = false);
void cap(Canvas& c, Colour colour, Colour trim, int style); // 0 scholar's, 1 lord's, 2 Taoist's, 3 beast's
void shoes(Canvas& c, Colour colour, Colour trim, bool straw = false);
} // namespace stuffs
