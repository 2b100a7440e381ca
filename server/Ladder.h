#pragma once

#include "engine/services/Value.h"

/// The other lords of the arena: who stands at a rank is the same whenever somebody looks.
namespace Ladder {

inline constexpr int64_t Places = 5000;

/// As rivals are listed.
Value lordAt(int64_t rank);
bool isLord(const Value& lordId);
/// The lineup that waits for challengers.
Value defenceOf(const Value& lordId);

} // namespace Ladder
