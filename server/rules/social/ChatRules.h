#pragma once

#include "server/rules/Rules.h"

/// The chat.
RuleTable chatRules();

/// What a companion tells the gang's channel, as the client writes words.
void sayInGang(World& world, const Value& member, const Value& words, int64_t time);
void emptyGangChannel(World& world);
