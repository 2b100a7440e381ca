#pragma once

#include <filesystem>
#include <string>

/// The workshop's program, and what it has made.
namespace Workshop {

/// Where the game looks too, so that only what changed is made again.
inline const std::filesystem::path Made = std::filesystem::absolute("build/res");

/// Makes the files of a pattern, such as "image/head/*".
void make(const std::string& pattern, const std::filesystem::path& folder = Made);
/// The whole content; nothing of a file that isn't there.
std::string read(const std::filesystem::path& file);

} // namespace Workshop
