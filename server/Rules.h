#pragma once

#include "server/World.h"

#include <string_view>

/// What a request costs and brings. A number refuses it with that code and must leave the world as it was; a
/// record is the answer; nothing means the world's standing answer.
using Rule = Value (*)(World& world, const Value& param);

/// Nothing for a request that changes nothing. A new rule is a new row of a table.
Rule findRule(std::string_view name);
