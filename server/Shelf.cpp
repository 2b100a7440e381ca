#include "server/Shelf.h"

#include "engine/services/Files.h"
#include "engine/services/Log.h"

#include <filesystem>

namespace {

/// Beside those that were put aside before.
std::string freePlace(const std::string& path) {
    int number = 1;
    std::error_code error;
    while (std::filesystem::exists(path + ".damaged-" + std::to_string(number), error)) ++number;
    return path + ".damaged-" + std::to_string(number);
}

} // namespace

Value Shelf::take(const std::string& path) {
    std::error_code error;
    if (!std::filesystem::exists(path, error)) return {};
    Value record = Value::parse(Files::read(path).value_or(""));
    if (record.isRecord()) return record;
    std::string aside = freePlace(path);
    Files::rename(path, aside);
    Log::error(path + " is damaged; it was put aside as " + aside);
    return {};
}

bool Shelf::put(const std::string& path, const Value& record) {
    return Files::write(path, record.json());
}
