#pragma once

#include "protocol/Lineup.h"

#include <optional>

struct Fighter;

/// Who stands in the slots of a lineup.
using Wave = BySlot<std::optional<Fighter>>;
