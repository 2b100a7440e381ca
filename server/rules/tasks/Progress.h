#pragma once

#include "server/World.h"

/// How far the lord has come, as tasks and events ask for it.
namespace Progress {

/// How many of his heroes have a field that reaches so much.
int64_t heroesWith(World& world, const char* field, int64_t least);
/// The last chapter of which every stage was won.
int64_t chaptersWon(World& world);

} // namespace Progress
