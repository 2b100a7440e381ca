#include "tables/Texts.h"

#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Nth.h"

#include <algorithm>
#include <functional>
#include <iterator>
#include <map>

namespace {

struct Tables : std::map<std::string, Value, std::less<>> {
    Tables() {
        Files::whenReplaced([this] {
            clear();
            reworded.clear();
        });
    }
    /// Shipped words, and what an update says in their place.
    std::multimap<std::string, std::string> reworded;
};

Tables& tables() {
    static Tables all;
    return all;
}

std::vector<std::string> wordsOf(const Value& entry) {
    if (entry.isText()) return {entry.text()};
    std::vector<std::string> all;
    auto take = [&all](const Value& part) { std::ranges::copy(wordsOf(part), std::back_inserter(all)); };
    for (const Value& item : entry.items()) take(item);
    for (const auto& [name, field] : entry.fields()) take(field);
    return all;
}

void compare(const Value& shipped, const Value& present) {
    std::vector<std::string> before = wordsOf(shipped), now = wordsOf(present);
    for (size_t i = 0; i < std::min(before.size(), now.size()); ++i)
        if (before[i] != now[i]) tables().reworded.emplace(before[i], now[i]);
}

/// An update may be older than this program, which has more to say.
void adapt(Value& updated, const Value& shipped) {
    for (const auto& [key, entry] : shipped.fields())
        if (updated[key].isAbsent())
            updated.set(key, entry);
        else
            compare(entry, updated[key]);
}

const Value& table(std::string_view name) {
    auto known = tables().find(name);
    if (known != tables().end()) return known->second;
    std::string file = "texts/" + std::string(name) + ".json";
    std::string shipped = Files::readShipped(file).value_or(""), present = Files::read(file).value_or("");
    Value content = Value::parse(present);
    if (present != shipped) adapt(content, Value::parse(shipped));
    return tables().emplace(name, std::move(content)).first->second;
}

void reportNoWords(std::string_view table, const TextKey& key) {
    Log::errorOnce("There are no words for " + std::string(table) + " " + std::string(key.view()));
}

std::string twoDigits(int64_t number) {
    std::string digits = std::to_string(number);
    return digits.size() < 2 ? "0" + digits : digits;
}

/// A whole number; what isn't a number goes in as it is.
std::string whole(const Value& value) {
    Value number = value.toInt();
    return value.isNumber() ? number.toText() : value.toText();
}

} // namespace

const Value& textEntry(std::string_view name, const TextKey& key) {
    return table(name)[key.view()];
}

const std::string& text(std::string_view table, const TextKey& key) {
    const Value& entry = textEntry(table, key);
    return entry.isText() ? entry.text() : textItem(table, key, 1);
}

const std::string& textItem(std::string_view table, const TextKey& key, int64_t number) {
    const Value& entry = textEntry(table, key);
    const Value& texts = entry[0].isList() ? entry[0] : entry;
    if (number >= 1 && nth(texts, number).isText()) return nth(texts, number).text();
    // The number may come from a server, the entry doesn't.
    if (entry.isAbsent()) reportNoWords(table, key);
    static const std::string nothing;
    return nothing;
}

Color textColor(std::string_view table, const TextKey& key) {
    const Value& entry = textEntry(table, key);
    size_t size = entry.isList() ? entry.size() : 0;
    if (size < 3 || !entry[size - 1].isNumber()) return {};
    auto part = [&](size_t fromEnd) { return static_cast<uint8_t>(entry[size - fromEnd].toInt()); };
    return {part(3), part(2), part(1)};
}

ColoredText coloredText(std::string_view table, const TextKey& key, const Value::List& values) {
    return {fill(text(table, key), values), textColor(table, key)};
}

std::vector<std::string> wordings(const std::string& shipped) {
    std::vector<std::string> all = {shipped};
    auto [from, to] = tables().reworded.equal_range(shipped);
    for (auto each = from; each != to; ++each) all.push_back(each->second);
    return all;
}

bool hasErrorText(int64_t code) {
    return !textEntry("ErrorText", "text" + std::to_string(code)).isAbsent();
}

const std::string& errorText(int64_t code) {
    return text("ErrorText", hasErrorText(code) ? "text" + std::to_string(code) : "textnil");
}

std::string fill(std::string_view format, const Value::List& values) {
    std::string filled;
    auto value = values.begin();
    for (size_t at = 0; at < format.size();) {
        std::string_view rest = format.substr(at);
        size_t length = rest.starts_with("%02d") ? 4 : 2;
        bool placeholder = rest.starts_with("%s") || rest.starts_with("%d") || length == 4;
        if (rest.starts_with("%%")) {
            filled += '%';
            at += 2;
        } else if (placeholder && value != values.end()) {
            filled += length == 4      ? twoDigits(value->toInt())
                      : rest[1] == 'd' ? whole(*value)
                                       : value->toText();
            ++value;
            at += length;
        } else {
            filled += rest.front();
            ++at;
        }
    }
    return filled;
}
