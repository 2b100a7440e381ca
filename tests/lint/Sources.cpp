#include "tests/lint/Sources.h"

#include <filesystem>
#include <fstream>

std::vector<std::string> linesOf(const std::string& path) {
    std::ifstream text(path);
    std::vector<std::string> lines;
    for (std::string line; std::getline(text, line);) lines.push_back(line);
    return lines;
}

std::vector<Source> sources(const std::vector<const char*>& folders) {
    std::vector<Source> all;
    for (const char* folder : folders)
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.path().extension() == ".h" || entry.path().extension() == ".cpp")
                all.push_back({entry.path().string(), linesOf(entry.path().string())});
    return all;
}
