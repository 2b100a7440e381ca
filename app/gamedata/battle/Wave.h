#pragma once

#include <array>
#include <optional>

struct Fighter;

/// Who stands in the slots of a lineup: the fronts of the three lanes, then their rears.
using Wave = std::array<std::optional<Fighter>, 6>;
