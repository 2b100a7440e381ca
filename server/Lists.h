#pragma once

#include "engine/services/Value.h"

#include <functional>
#include <string_view>

// A world consists of records and lists of them. What is found in one stays a part of it: who changes what he
// was given changes the world.

/// The entry of a list whose field has a value; absent when there is none.
Value findEntry(const Value& list, const char* field, const Value& value);
bool contains(const Value& list, const Value& item);

/// The list, or the record, in a field of another record; it begins here if there was none.
Value listIn(Value record, std::string_view field);
Value recordIn(Value record, std::string_view field);
/// Adds to a number; an absent one begins at 0.
void raise(Value record, std::string_view field, double by = 1);

/// Adds to a list of which only the latest entries are kept.
void remember(Value list, const Value& entry, size_t most);
/// False when it isn't there any more.
bool removeEntry(Value list, const char* field, const Value& value);
/// Removes all that are over. Each is asked about once, from the first to the last.
void removeEntries(Value list, const std::function<bool(const Value& entry)>& isOver);
