#include "tables/Resources.h"

#include <fstream>
#include <iterator>

std::string Resources::read(const std::string& path) {
    std::ifstream file("res/" + path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}
