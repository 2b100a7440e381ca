#pragma once

#include "server/World.h"
#include "server/rules/Refusal.h"

#include <string_view>

/// What a request costs and brings. A number refuses it with that code and must leave the world as it was; a
/// record is the answer; nothing means the world's standing answer.
using Rule = Value (*)(World& world, const Value& param);

/// By the rule of a request, or as the world's standing answer has it. A new rule is a new row of a table.
Value answerAs(World& world, const std::string& name, const Value& param);

/// The answer that only tells how it went: mostly 1 when it was granted, 0 when not.
Value result(int number);
/// One of the privileges of the lord's VIP level, as a number.
int64_t privilege(World& world, const char* name);
/// False when it isn't there any more.
bool removeEntry(Value list, const char* field, const Value& value);
