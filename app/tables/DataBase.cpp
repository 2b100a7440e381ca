#include "tables/DataBase.h"

#include "engine/services/Files.h"

#include <functional>
#include <map>

namespace {

struct Tables : std::map<std::string, Table, std::less<>> {
    Tables() {
        Files::whenReplaced([this] {
            for (auto& [name, table] : *this) table.forget();
        });
    }
};

std::vector<Value> records(const std::vector<Table::Row>& rows) {
    std::vector<Value> result;
    for (const Table::Row& row : rows) result.push_back(row.record());
    return result;
}

} // namespace

const Table& DataBase::table(std::string_view name) {
    static Tables tables;
    auto known = tables.find(name);
    if (known == tables.end()) known = tables.try_emplace(std::string(name), std::string(name)).first;
    return known->second;
}

Value DataBase::queryOne(const Table& table, std::string_view column, const Value& value) {
    std::vector<Value> matches = queryAll(table, column, value);
    return matches.empty() ? Value::record() : matches.front();
}

std::vector<Value> DataBase::queryAll(const Table& table, std::string_view column, const Value& value) {
    std::vector<Value> matches;
    int place = table.column(column);
    if (place < 0) return matches;
    for (const Table::Row& row : table.inPositions())
        if (row[place] == value) matches.push_back(row.record());
    return matches;
}

Value DataBase::queryMap(const Table& table, const Value& key) {
    return table.byId(key).record();
}

std::vector<Value> DataBase::queryMapAll(const Table& table, std::string_view column, const Value& value) {
    return records(table.all(column, value));
}

std::vector<Value> DataBase::mapAll(const Table& table) {
    return records(table.all());
}

std::vector<int64_t> DataBase::numbers(const Value& cell) {
    std::vector<int64_t> all;
    for (const Value& number : Value::parse(cell.text()).items()) all.push_back(number.toInt());
    return all;
}
