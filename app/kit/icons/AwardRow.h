#pragma once

#include "gamedata/BagKind.h"

class Node;

/// Rewards with their counts and tips, spread over the middle of an area. More than one row holds, they scroll.
void addAwards(Node* area, const std::vector<Award>& awards, size_t perRow = 6, double scale = 0.72);
