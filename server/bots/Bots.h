#pragma once

#include "server/World.h"

/// Lets bots, the lords of this world, take the places where the standing answers tell of strangers.
void addBots(World& world);
/// Whether they live here, and do things of their own accord.
bool hasBots(World& world);
/// The dice of a moment: they fall the same whenever somebody looks.
std::mt19937 diceAt(World& world, int64_t moment);
