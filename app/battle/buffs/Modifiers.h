#pragma once

#include "battle/buffs/BuffMovie.h"

/// Makes the buffs that only change what the rules reckon with: attributes, pace, energy, control, damage.
/// Nothing for a buff of another sort.
Ref<BuffMovie> createModifier(BaseEntity& entity, const BuffSource& source);
