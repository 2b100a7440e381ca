#pragma once

#include "battle/buffs/BuffMovie.h"

/// Makes the buffs that do something by themselves: damage and healing over time, instant effects, chains and
/// links, shields, a second life, a ghost, a volley of bolts. Nothing for a buff of another sort.
Ref<BuffMovie> createWorking(BaseEntity& entity, const BuffSource& source);
