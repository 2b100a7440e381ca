#pragma once

#include "tables/Table.h"

#include <vector>

/// The game's static tables by name, and queries that give records of the caller's own.
///
/// Code that reads cells takes the rows of `Table` itself: they cost no copy, and searches are quick.
namespace DataBase {

/// A table such as "s_tower"; the reference stays good for the whole run. An unknown name gives an empty table.
const Table& table(std::string_view name);

/// The first match among the rows at positions 1, 2, 3 and so on up to the first gap; an empty record for none.
/// Tables keyed by sparse ids have no such rows: ask `queryMap` or `queryMapAll` there.
Value queryOne(const Table& table, std::string_view column, const Value& value);
/// Every match among the same rows.
std::vector<Value> queryAll(const Table& table, std::string_view column, const Value& value);
/// The row stored under a key; absent when there is none.
Value queryMap(const Table& table, const Value& key);
/// Every match among all rows, whatever their key.
std::vector<Value> queryMapAll(const Table& table, std::string_view column, const Value& value);
std::vector<Value> mapAll(const Table& table);

/// Reads a cell such as "[3,17]".
std::vector<int64_t> numbers(const Value& cell);

} // namespace DataBase
