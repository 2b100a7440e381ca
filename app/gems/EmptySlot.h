#pragma once

#include "engine/pictures/Sprite.h"

/// A place that waits for something to be chosen, and says so. As large as an item.
Ref<Sprite> createEmptySlot(const char* frame, int words);
