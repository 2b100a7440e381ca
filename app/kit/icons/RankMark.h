#pragma once

#include "engine/world/Node.h"

/// A place on a board: medals for the first three, then numbers. Who has no place yet, 0, gets no mark.
void addRankMark(Node* on, Vec2 middle, int place, double scale = 1);
