#pragma once
#include "art/Canvas.h"

#include <functional>
#include <string>

// Rooms seen from their door: a lit back wall, columns in rows, a floor that mirrors the lamps.
struct Hall {
    Colour cloth = rgb(0xa82c1c); // curtains, carpet and banners
    std::string sign = {};        // over the back wall
    std::string banner = {};      // on the banners; empty: none
    bool carpet = true;
    std::function<void(Canvas& wall)> picture =
        {}; // painted on the back wall, 420 x 220; empty: lattice windows
};
void drawHall(Canvas& c, const Hall& hall);
