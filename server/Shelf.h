#pragma once

#include "engine/services/Value.h"

#include <string>

/// Records in files that outlive the program.
namespace Shelf {

/// Absent when there is none. A damaged file is put aside with a word, so that nobody writes over what may yet
/// be saved.
Value take(const std::string& path);
/// The file is always the whole old record or the whole new one. False when the disk refuses.
bool put(const std::string& path, const Value& record);

} // namespace Shelf
