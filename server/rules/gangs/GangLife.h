#pragma once

#include "server/World.h"

/// What happens in the lord's gang by itself, also while nobody plays: companions come by, work, fight and ask
/// for help. The same moments bring the same, whenever somebody looks.
void passGangTime(World& world, int64_t from, int64_t to);
