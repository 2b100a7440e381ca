#pragma once

#include "engine/Node.h"
#include "player/events/FameRankBo.h"

/// A place on a board: medals for the first three, then numbers.
void addRankMark(Node* on, Vec2 middle, int place, double scale = 1);
/// What a board counts, with its name before it: fight power, or the level. Starts at a point.
void addWorth(Node* on, Vec2 left, FameRankBo::Board board, double worth, double scale = 1);
