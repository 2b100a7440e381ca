#pragma once

#include "server/World.h"
#include "tables/Table.h"

/// What all fights of a lord's heroes share.
namespace Victory {

/// A fifth is due at the beginning, the rest when the fight is won.
int64_t firstShare(int64_t power);
/// Whether the lord has left that very fight before its end: its spoils are drawn, and he may have counted
/// them.
bool wasLeft(World& world, const char* begin, const Value& param);
/// Equal shares for all who fought; those of hired heroes are lost.
void shareHeroExp(World& world, const Value& heroIds, int64_t exp);

/// The first share of the power that its row tells; refuses who has too little for all of it.
Value beginTrial(World& world, const Table::Row& trial);
/// The rest of the power, and what the victory brings.
void winTrial(World& world, const Table::Row& trial, const Value& heroIds, const Value& awards);

} // namespace Victory
