#pragma once

#include "server/World.h"

/// What all fights of a lord's heroes share.
namespace Victory {

/// A fifth is due at the beginning, the rest when the fight is won.
int64_t firstShare(int64_t power);
/// Whether the lord has left that very fight before its end: its spoils are drawn, and he may have counted
/// them.
bool wasLeft(World& world, const char* begin, const Value& param);
/// Equal shares for all who fought; those of hired heroes are lost.
void shareHeroExp(World& world, const Value& heroIds, int64_t exp);

} // namespace Victory
