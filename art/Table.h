#pragma once
#include <map>
#include <string>
#include <vector>

// The rows of a static table as the painters need them: each cell as text under its column's name.
using Row = std::map<std::string, std::string>;
std::vector<Row> readTable(const std::string& resources, const std::string& name);

// Lengths of movements in frames, from movements.txt: figure, then movement.
struct Length {
    std::string movement;
    int frames = 0, blow = 0;
};
std::map<std::string, std::vector<Length>> readMovements(const std::string& resources);
