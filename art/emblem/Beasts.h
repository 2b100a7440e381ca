#pragma once
#include "art/emblem/Form.h"

#include <string>
#include <vector>

// Heads of beasts seen from the front, as on crests and guardians' masks.
namespace beasts {
// tiger dragon lion eagle wolf bear horse phoenix qilin turtle, and the zodiac: mouse cow rabbit snake sheep
// monkey chicken dog pig.
void head(Canvas& c, const std::string& name);
} // namespace beasts
