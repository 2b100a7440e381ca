#pragma once

#include <string>
#include <vector>

/// The source of the game, line by line, for tests that read it.
struct Source {
    std::string path;
    std::vector<std::string> lines;
};

std::vector<Source> sources(const std::vector<const char*>& folders = {"engine", "app", "server"});
std::vector<std::string> linesOf(const std::string& path);
