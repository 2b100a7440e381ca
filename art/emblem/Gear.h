#pragma once
#include "art/emblem/Form.h"

// A piece of a hero's equipment. Outfits: 1 heavy, 2 rider, 3 archer, 4 adviser, 5 lord, 6 Taoist, 7 lady, 8
// savage. Slots: 1 seal or weapon, 2 head, 3 body, 4 feet. Better qualities wear richer colours.
void gearPiece(Canvas& c, int outfit, int slot, int quality);
