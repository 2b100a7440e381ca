#pragma once

#include "player/battle/Fight.h"

/// The flow of every battle: from the lineup screen onto the battlefield, and back to the feature that it
/// belongs to.
namespace BattleFlow {

/// In place of the lineup screen, the battle begins.
void enter(Fight game);
/// The battle's screen goes, whatever lies on it. Who came by a shortcut sees the screen of before.
void leave(Fight game);
/// The same, but back to the lineup where one can fight again, without a return to the map.
void again(Fight game);

} // namespace BattleFlow
