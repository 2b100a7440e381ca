#pragma once
#include "art/Jobs.h"
#include "art/puppets/Body.h"
#include "art/puppets/Stance.h"

#include <map>

// The puppets as they appear in the interface: busts of those who speak or sell, and small figures on cards.
using Cast = std::map<std::string, Hero>;
Cast readCast(const Jobs& jobs);

namespace look {
// From the hip upwards, with what is in the hands; fills the canvas, lit from behind.
void bust(Canvas& c, const Hero& hero);
// The whole figure, `height` tall, its feet at x, y.
void figure(Canvas& c, const Hero& hero, double x, double y, double height);
} // namespace look
