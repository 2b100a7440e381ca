#pragma once

#include "server/World.h"

// What the shops sell. Rules as in `Rules.h`.

Value buyInShop(World& world, const Value& param);
Value refreshShop(World& world, const Value& param);
