#pragma once

#include "server/World.h"

/// The mines that the lord guards or has found, as the client is told of them, and what is dug there.
namespace OwnMines {

Value mines(World& world);
Value mineOf(World& world, const Value& treasureId);

/// So many coins, pills or ingots, by the mine's kind.
Value yieldOf(const Value& mine, double count);
/// What the heroes of a post dig in an hour.
double speedAt(const Value& oreId, const Value& post);
/// For how many seconds it has been held.
int64_t ageOf(const Value& mine);
/// What a post has dug by some age of the mine: what was there before its heroes changed, and what they have
/// added `since`.
double dugAt(const Value& mine, const Value& post, int64_t age);
/// The lord's; absent when he guards none there.
Value ownPost(World& world, const Value& mine);

} // namespace OwnMines
