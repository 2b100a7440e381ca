#pragma once

#include "engine/world/Ref.h"

#include <string>

class Node;
struct Buff;

/// Numbers and words that pop up over a fighter, rise and fade: a second later they are gone. Each stands at
/// its place over somebody that tall; the side of the fighter, 1 or -1, gives the colour.
namespace FightHelper {

/// Above 0 a healing, else a wound.
Ref<Node> showHp(double change, double height, bool crit, int direction);
Ref<Node> showMana(double gain, double height);
/// For having killed somebody.
Ref<Node> showKillMana(double gain, double height, int direction);
/// "shanbi": has dodged. Some words are the same for both sides.
Ref<Node> showLabel(const std::string& name, double height, int direction);
/// What a skill has left on somebody. Nothing when the buff has no words.
Ref<Node> showBuffText(const Buff& first, size_t count, double height);

} // namespace FightHelper
