#pragma once
#include "art/Canvas.h"

#include <string>

// Places that serve as ground for figures, signs and plates drawn by others. They fill the whole canvas.
namespace places {
// Of whole screens.
void omen(Canvas& c);        // a fiery star over the capital
void peachGarden(Canvas& c); // flat ground at y 716
void loneRoad(Canvas& c);    // a rise at x 500, y 520
void palaceCourt(Canvas& c);
void trigramField(Canvas& c);
void tavern(Canvas& c);
void kingdomHall(Canvas& c, int kingdom); // 1 to 4
// One storey of a tower, 1424 x 568. Storeys stand on each other without a seam when each overlaps the lower
// one by 2; `ground` is the lowest.
void towerStorey(Canvas& c, bool ground);

// Pictures of 800 x 400 with flat ground at y 350.
void inn(Canvas& c);
void marketRoad(Canvas& c);

// The ground of an upright card, its horizon at `foot`. Names: drill ring trigrams tower hall temple festival
// shop camp raid lair grain offering stars treasure, and chapter_1 to chapter_10.
void card(Canvas& c, const std::string& name, double foot);
} // namespace places
