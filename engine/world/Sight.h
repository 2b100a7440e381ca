#pragma once

#include "engine/world/Geometry.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Node;

/// The screen as a player sees it: what is written there, and where to tap it. For tests and for walks that
/// play by themselves.
namespace Sight {

/// All texts of the running scene, from back to front.
std::vector<std::string> texts();
/// Whether these words are written somewhere, alone or in a longer text; blanks don't count. A picture is known
/// by its file name: "btn_close.png".
bool sees(std::string_view words);
/// Where to tap them. Nothing while they aren't there or something else would take the touch.
std::optional<Vec2> find(std::string_view words);
/// The middle of a node, if a touch there reaches it or what it stands on.
std::optional<Vec2> reach(const Node* node);

} // namespace Sight
