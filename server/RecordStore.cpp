#include "server/RecordStore.h"

#include "engine/services/Files.h"

#include <filesystem>
#include <functional>
#include <map>
#include <optional>

namespace {

using RecordStore::Error;

bool exists(const std::string& path) {
    std::error_code error;
    return std::filesystem::status(path, error).type() != std::filesystem::file_type::not_found;
}

/// Nothing when there is no file. One that can't be read now may well be whole.
std::optional<std::string> read(const std::string& path) {
    std::optional<std::string> text = Files::read(path);
    if (!text && exists(path)) throw Error(Error::Unreadable, path + " can't be read");
    return text;
}

void write(const std::string& path, const std::string& text) {
    if (!Files::write(path, text))
        throw Error(Error::DiskRefuses, path + " can't be written; is the disk full?");
}

/// Of what was last read or written here, by path.
std::map<std::string, size_t>& hashes() {
    static std::map<std::string, size_t> all;
    return all;
}

size_t hashOf(const std::string& text) {
    return std::hash<std::string>()(text);
}

/// Beside those that were put aside before.
std::string putAside(const std::string& path) {
    int number = 1;
    while (exists(path + ".damaged-" + std::to_string(number))) ++number;
    std::string aside = path + ".damaged-" + std::to_string(number);
    Files::rename(path, aside);
    return path + " is damaged and was put aside as " + aside;
}

} // namespace

Value RecordStore::load(const std::string& path) {
    std::string copy = path + ".copy";
    std::optional<std::string> text = read(path);
    Value record = Value::parse(text.value_or(""));
    if (record.isRecord()) {
        hashes()[path] = hashOf(*text);
        Files::write(copy, *text);
    }
    if (record.isRecord() || record.isNull()) return record;

    std::string what = text ? putAside(path) : path + " is gone";
    std::optional<std::string> last = read(copy);
    if (Value::parse(last.value_or("")).isRecord()) {
        write(path, *last);
        throw Error(Error::Restored, what + "; its copy has taken its place");
    }
    if (text) throw Error(Error::Lost, what + "; there is no copy");
    return {};
}

void RecordStore::save(const std::string& path, const Value& record) {
    std::string text = record.json();
    write(path, text);
    hashes()[path] = hashOf(text);
}

bool RecordStore::wasReplaced(const std::string& path) {
    auto ours = hashes().find(path);
    if (ours == hashes().end()) return false;
    std::optional<std::string> text = Files::read(path);
    // What is damaged heals with the next record.
    return text && hashOf(*text) != ours->second && Value::parse(*text).isRecord();
}
