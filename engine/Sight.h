#pragma once

#include "engine/Geometry.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The screen as a player sees it: what is written there, and where to tap it. For tests and for walks that
/// play by themselves.
namespace Sight {

/// All texts of the running scene, from back to front.
std::vector<std::string> texts();
/// Whether something is written. Blanks don't count, and it may be a part of a longer text.
bool sees(std::string_view words);
/// Where to tap what says these words, or shows the picture of that file name ("btn_close.png"). Nothing while
/// it isn't there or something else would take the touch.
std::optional<Vec2> find(std::string_view words);

} // namespace Sight
