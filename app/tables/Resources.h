#pragma once

#include <string>

namespace Resources {

/// A file that ships with the game, by its path under `res/`; empty when there is none.
std::string read(const std::string& path);

} // namespace Resources
