#include "engine/services/Log.h"

#include <cstdio>
#include <string>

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

void Log::detail(std::string_view line) {
    if (details) write("", line);
}

void Log::setDetails(bool on) {
    details = on;
}

int Log::errorCount() {
    return errors;
}
