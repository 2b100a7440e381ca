#pragma once

#include "engine/pictures/NinePatch.h"

/// The bar that a row of a list is written on, in the middle of its card. The player's own row stands out.
NinePatch* addStrip(Node* card, Size size, bool own = false);
