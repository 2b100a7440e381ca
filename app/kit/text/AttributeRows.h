#pragma once

#include "engine/pictures/ColoredText.h"
#include "gamedata/heroes/Attribute.h"
#include "gamedata/heroes/Hero.h"

#include <array>
#include <string>
#include <vector>

/// All that a hero is worth, in words: rows of two values with their captions.
struct AttributeEntry {
    ColoredText caption;
    std::string value;
};
std::vector<std::array<AttributeEntry, 2>> attributeRows(const HeroTable& hero, const AttributeValues& values);
