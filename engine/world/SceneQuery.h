#pragma once

#include "engine/world/Geometry.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Node;
class TextBox;

/// Finds things on the screen as a player does: what is written there, and where to tap it. For tests, for
/// scripts that play by themselves, and for the keys.
namespace SceneQuery {

/// All texts of the running scene, from back to front.
std::vector<std::string> texts();
/// The pictures that can be tapped, by their file names.
std::vector<std::string> buttons();
/// Whether these words are written somewhere, alone or in a longer text; blanks don't count. A picture is known
/// by its file name, "btn_close.png", a moving figure by its own.
bool has(std::string_view words);
/// Where to tap them. Nothing while they aren't there or something else would take the touch. Among its like a
/// thing is known by its place as one reads, row by row: "btn_close.png#2".
std::optional<Vec2> find(std::string_view words);
/// The text fields that can be tapped, as one reads.
std::vector<TextBox*> boxes();
/// Where to tap the text field nearest to these words.
std::optional<Vec2> findBox(std::string_view caption);
/// The middle of a node, if a touch there reaches it or what it stands on.
std::optional<Vec2> reach(const Node* node);

} // namespace SceneQuery
