#pragma once

#include "server/World.h"

// How heroes and their things grow. Rules as in `Rules.h`, and reckoned apart from the client's own.

Value trainHero(World& world, const Value& param);
Value fillDestiny(World& world, const Value& param);

/// Slot 5 is the divine weapon.
Value imbueSlot(World& world, const Value& param, int64_t slot);
Value acceptImbue(World& world, const Value& param);
Value refineSlot(World& world, const Value& param, int64_t slot);

Value seekSeer(World& world, const Value& param);
Value convertMaterials(World& world, const Value& param);
Value makeGem(World& world, const Value& param);
Value equipGem(World& world, const Value& param);
Value upgradeGem(World& world, const Value& param);
