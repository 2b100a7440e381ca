#include "tests/art/Workshop.h"

#include <cstdlib>
#include <fstream>
#include <gtest/gtest.h>
#include <sstream>

void Workshop::make(const std::string& pattern, const std::filesystem::path& folder) {
    std::string command = std::string(ART_PROGRAM) + " res " + folder.string() + " --only '" + pattern + "'";
    ASSERT_EQ(std::system(command.c_str()), 0) << command;
}

std::string Workshop::read(const std::filesystem::path& file) {
    std::ifstream in(file, std::ios::binary);
    std::stringstream text;
    text << in.rdbuf();
    return text.str();
}
