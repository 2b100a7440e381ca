#include "battle/field/Movements.h"

#include "engine/services/Files.h"
#include "tables/Cached.h"

#include <cmath>
#include <sstream>
#include <unordered_map>

namespace {

using Lengths = std::unordered_map<std::string, std::unordered_map<std::string, double>>;

Lengths readLengths() {
    Lengths lengths;
    std::istringstream lines(Files::read("movements.txt").value_or(""));
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string figure, movement;
        double frames = 0;
        if (!line.starts_with("#") && words >> figure >> movement >> frames)
            lengths[figure][movement] = frames / 60;
    }
    return lengths;
}

const Lengths& lengths() {
    static Cached<Lengths> lengths(readLengths);
    return *lengths;
}

} // namespace

double Movements::length(const std::string& figure, const std::string& kind, const std::string& movement) {
    return length(lengths().contains(figure) ? figure : kind, movement);
}

double Movements::length(const std::string& kind, const std::string& movement) {
    auto found = lengths().find(kind);
    if (found == lengths().end()) return 0;
    auto seconds = found->second.find(movement);
    return seconds == found->second.end() ? 0 : seconds->second;
}

double Movements::atSpeed(double length, double speed) {
    return std::round(length / speed * 100) / 100;
}
