#pragma once

#include "server/rules/Rules.h"

/// Treasure mines: found, guarded together and left.
RuleTable mineRules();
/// Lets others find what the lord guards, and sends home who has dug for the whole time, with a mail that
/// brings the yield.
void endMines(World& world);

/// A companion has found a mine and asks the gang to guard it with him.
void inviteToMine(World& world, const Value& member, int64_t time, std::mt19937& dice);
/// The lord asks for that; companions take the posts that are free.
void callToMine(World& world, const Value& treasureId);
void helpInMines(World& world, const Value& member);
