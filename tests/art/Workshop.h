#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <utility>

/// The workshop's program, and what it has made.
namespace Workshop {

/// Where the game looks too, so that only what changed is made again.
inline const std::filesystem::path Made = std::filesystem::absolute("build/res");

/// Makes the files of a pattern, such as "image/head/*".
void make(const std::string& pattern, const std::filesystem::path& folder = Made);
/// All that it makes, with the size of what is one picture; nothing is drawn for it.
using Size = std::pair<int, int>;
std::map<std::string, Size> files();
/// The whole content; nothing of a file that isn't there.
std::string read(const std::filesystem::path& file);

} // namespace Workshop
