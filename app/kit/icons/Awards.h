#pragma once

#include "engine/world/Ref.h"
#include "gamedata/items/BagKind.h"
#include "kit/Hue.h"

class Node;

/// Framed rewards with their counts and tips, spread over the middle of an area. More than one row holds, they
/// scroll.
void addAwards(Node* area, const std::vector<Award>& awards, size_t perRow = 6, double scale = 0.72);

/// Rewards or costs in a line of text: a small picture and its count, one after another. Its position is its
/// left end.
Ref<Node> createAwardLine(const std::vector<Award>& awards, Color color = Hue::Cream);
