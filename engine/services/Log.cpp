#include "engine/services/Log.h"

#include <cstdio>
#include <unordered_set>

namespace {

bool details = false;
int errors = 0;

void write(std::string_view mark, std::string_view line) {
    std::string whole = std::string(mark).append(line) += '\n';
    fwrite(whole.data(), 1, whole.size(), stderr);
}

} // namespace

void Log::info(std::string_view line) {
    write("", line);
}

void Log::error(std::string_view line) {
    ++errors;
    write("error: ", line);
}

void Log::errorOnce(const std::string& line) {
    static std::unordered_set<std::string> reported;
    if (reported.insert(line).second) error(line);
}

void Log::detail(std::string_view line) {
    if (details) write("", line);
}

void Log::setDetails(bool on) {
    details = on;
}

int Log::errorCount() {
    return errors;
}
