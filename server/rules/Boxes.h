#pragma once

#include "server/World.h"

/// What is in the boxes that a lord carries in the bag.
namespace Boxes {

/// As [itemType, id, count], one for each thing.
Value open(World& world, int64_t boxId, int64_t count);

} // namespace Boxes
