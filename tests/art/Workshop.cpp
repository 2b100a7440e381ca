#include "tests/art/Workshop.h"

#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <gtest/gtest.h>
#include <sstream>

namespace {

/// In quotes for the shell: the house may stand in a folder such as "Ann's games".
const std::string Program = "\"" ART_PROGRAM "\"";

} // namespace

void Workshop::make(const std::string& pattern, const std::filesystem::path& folder) {
    std::string command = Program + " res '" + folder.string() + "' --only '" + pattern + "'";
    ASSERT_EQ(std::system(command.c_str()), 0) << command;
}

std::map<std::string, Workshop::Size> Workshop::files() {
    std::map<std::string, Size> all;
    FILE* pipe = popen((Program + " res --list").c_str(), "r");
    char path[300];
    for (Size size; pipe && std::fscanf(pipe, "%299s %d %d", path, &size.first, &size.second) == 3;)
        all[path] = size;
    if (pipe) pclose(pipe);
    return all;
}

std::string Workshop::read(const std::filesystem::path& file) {
    std::ifstream in(file, std::ios::binary);
    std::stringstream text;
    text << in.rdbuf();
    return text.str();
}
