#pragma once

#include "engine/world/Node.h"
#include "player/social/FameRankBo.h"

/// What a board counts, with its name before it: fight power, or the level. Starts at a point.
void addWorth(Node* on, Vec2 left, FameRankBo::Board board, double worth, double scale = 1);
