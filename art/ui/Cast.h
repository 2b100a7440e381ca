#pragma once
#include "art/Jobs.h"
#include "art/puppets/Body.h"
#include "art/puppets/Stance.h"

#include <map>

// The puppets as they appear on cards and scenes of the interface.
using Cast = std::map<std::string, Hero>;
Cast readCast(const Jobs& jobs);

namespace look {
// The whole figure, `height` tall, its feet at x, y.
void figure(Canvas& c, const Hero& hero, double x, double y, double height);
} // namespace look
