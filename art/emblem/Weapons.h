#pragma once
#include "art/emblem/Form.h"

// Arms and armour, upright in the middle of the square. `style` 1 to 8 changes shape and ornament, `colour` is
// that of the ornament: cloth, tassel, stones.
namespace weapons {
void sword(Canvas& c, int style, Colour colour);
void sabre(Canvas& c, int style, Colour colour);
void spear(Canvas& c, int style, Colour colour);
void halberd(Canvas& c, int style, Colour colour);
void axe(Canvas& c, int style, Colour colour);
void hammer(Canvas& c, int style, Colour colour);
void fan(Canvas& c, int style, Colour colour);
void bow(Canvas& c, int style, Colour colour);
void helmet(Canvas& c, int style, Colour colour);
void armour(Canvas& c, int style, Colour colour);
void boots(Canvas& c, int style, Colour colour);
void shield(Canvas& c, Colour colour, Colour rim);
// The divine weapon of a style.
void divine(Canvas& c, int style, Colour colour);
} // namespace weapons
