#pragma once

#include "server/World.h"

/// Lets the lords of this world take the places where the standing answers tell of strangers.
void meetNeighbours(World& world);
/// Whether they live here, and do things of their own accord.
bool hasNeighbours(World& world);
/// The dice of a moment: they fall the same whenever somebody looks.
std::mt19937 diceAt(World& world, int64_t moment);
