#include "server/Lists.h"

#include <algorithm>

Value findEntry(const Value& list, const char* field, const Value& value) {
    for (const Value& entry : list.items())
        if (entry[field] == value) return entry;
    return {};
}

bool contains(const Value& list, const Value& item) {
    return std::ranges::find(list.items(), item) != list.items().end();
}

Value listIn(Value record, std::string_view field) {
    if (!record[field]) record.set(field, Value::list());
    return record[field];
}

Value recordIn(Value record, std::string_view field) {
    if (!record[field]) record.set(field, Value::record());
    return record[field];
}

void raise(Value record, std::string_view field, double by) {
    record.set(field, record[field].toReal() + by);
}

void remember(Value list, const Value& entry, size_t most) {
    list.push(entry);
    if (list.size() > most) list.removeItem(0);
}

bool removeEntry(Value list, const char* field, const Value& value) {
    for (size_t i = 0; i < list.size(); ++i)
        if (list[i][field] == value) return list.removeItem(i), true;
    return false;
}

void removeEntries(Value list, const std::function<bool(const Value& entry)>& isOver) {
    for (size_t i = 0; i < list.size();) {
        // What it does about the entry may need more of it than its place in the list.
        Value entry = list[i];
        if (isOver(entry))
            list.removeItem(i);
        else
            ++i;
    }
}
