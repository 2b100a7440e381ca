#pragma once

#include "engine/world/Geometry.h"

#include <string>

/// Words with the colour that belongs to them.
struct ColoredText {
    std::string text;
    Color color;
};
