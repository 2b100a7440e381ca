#pragma once

#include "server/rules/Rules.h"

/// The chat, the hall of fame, and other boards that tell of lords.
RuleTable socialRules();

/// Both boards of the hall of fame as the others stand there.
Value fameBoards();

/// What a companion tells the gang's channel, as the client writes words.
void sayInGang(World& world, const Value& member, const Value& words, int64_t time);
void emptyGangChannel(World& world);
