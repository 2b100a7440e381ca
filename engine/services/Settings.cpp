#include "engine/services/Settings.h"

#include "engine/services/Files.h"
#include "engine/services/Log.h"

#include <cstdlib>
#include <sstream>
#include <vector>

namespace {

struct State {
    Value all;
    std::vector<std::string> arguments;
    bool loaded = false;
};

State& state() {
    static State theState;
    return theState;
}

const Value& find(const Value& settings, std::string_view key) {
    size_t dot = key.find('.');
    const Value& value = settings[key.substr(0, dot)];
    return dot == key.npos ? value : find(value, key.substr(dot + 1));
}

void put(Value& record, std::string_view key, Value value) {
    size_t dot = key.find('.');
    if (dot == key.npos) return void(record.set(key, std::move(value)));
    Value inner = record[key.substr(0, dot)];
    put(inner, key.substr(dot + 1), std::move(value));
    record.set(key.substr(0, dot), inner);
}

void merge(Value& settings, const Value& over) {
    for (const auto& [key, value] : over.fields()) {
        Value inner = settings[key];
        if (!inner.isRecord())
            settings.set(key, value);
        else if (value.isRecord())
            merge(inner, value);
        else
            Log::errorOnce("The setting \"" + key + "\" is a group; it can't be " + value.json());
    }
}

void mergeFile(Value& settings, const std::string& name, const std::optional<std::string>& text) {
    if (!text) return;
    Value file = Value::parse(*text);
    if (!file.isRecord()) return Log::errorOnce(name + " is no valid JSON; its settings are left out");
    merge(settings, file);
}

/// Reads "hosts.web=127.0.0.1"; what isn't JSON is a text. Other words are none of ours.
void mergeWord(Value& settings, const std::string& word) {
    size_t sign = word.find('=');
    if (sign == word.npos || sign == 0) return;
    std::string text = word.substr(sign + 1);
    Value value = Value::parse(text);
    Value given = Value::record();
    put(given, word.substr(0, sign), value.isAbsent() ? Value(text) : value);
    merge(settings, given);
}

/// What decides whether the client ever asks for another update: none can change it.
constexpr const char* Fixed[] = {"platform", "network", "hotUpdate", "simulator", "servers.socket"};

enum class Updates { Heeded, Ignored };

Value defaults(Updates updates = Updates::Heeded) {
    constexpr const char* File = "settings.json";
    Value settings = Value::record();
    // An update may bring fewer.
    mergeFile(settings, File, Files::readShipped(File));
    if (updates == Updates::Ignored) return settings;
    Value shipped = settings.copy();
    mergeFile(settings, File, Files::read(File));
    for (const char* key : Fixed) put(settings, key, find(shipped, key));
    return settings;
}

void loadAll(Updates updates = Updates::Heeded) {
    State& own = state();
    own.loaded = true;
    own.all = defaults(updates);
    std::string players = Files::writableFolder() + "settings.json";
    mergeFile(own.all, players, Files::read(players));
    const char* environment = getenv("GAME_SETTINGS");
    std::istringstream words(environment ? environment : "");
    for (std::string word; words >> word;) mergeWord(own.all, word);
    for (const std::string& argument : own.arguments) mergeWord(own.all, argument);
}

/// A group that ships empty takes any name.
void reportStrangers(const Value& settings, const Value& known, const std::string& group) {
    for (const auto& [key, value] : settings.fields())
        if (known[key].isAbsent())
            Log::errorOnce("There is no setting \"" + group + key + "\"");
        else if (known[key].size() > 0)
            reportStrangers(value, known[key], group + key + ".");
}

} // namespace

void Settings::load(int argumentCount, const char* const* arguments) {
    if (arguments) state().arguments.assign(arguments + 1, arguments + argumentCount);
    loadAll();
}

void Settings::loadWithoutUpdate() {
    loadAll(Updates::Ignored);
}

void Settings::reportUnknown() {
    reportStrangers(state().all, defaults(), "");
}

const Value& Settings::get(std::string_view key) {
    if (!state().loaded) loadAll();
    return find(state().all, key);
}

std::string Settings::text(std::string_view key) {
    return get(key).toText();
}

bool Settings::on(std::string_view key) {
    const Value& value = get(key);
    if (value && !value.isBool())
        Log::errorOnce("The setting \"" + std::string(key) + "\" is true or false; it can't be " +
                       value.json());
    return value.toBool();
}

void Settings::set(std::string_view key, Value value) {
    if (!state().loaded) loadAll();
    put(state().all, key, std::move(value));
}
