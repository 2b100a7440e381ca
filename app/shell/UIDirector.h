#pragma once

#include "engine/world/Node.h"

#include <optional>

/// The screens of the main scene, stacked on three levels: the home view, screens opened from it, and screens
/// opened over those. Only the top one is visible.
namespace UIDirector {

inline constexpr int UI_LEVEL_TOP = 1;
inline constexpr int UI_LEVEL_SECOND = 2;
inline constexpr int UI_LEVEL_MIN = 3;

/// Shows a view over the others, on the current level when none is given, above the home view; with `clear` it
/// replaces that level's views. False when refused: a screen needs the home view beneath it, of which there is
/// one, and never goes below the current level.
bool pushUI(Ref<Node> view, std::optional<int> level = {}, bool clear = false);
/// Removes the top view, never the home view. The view beneath is shown and gets the event "onUIFront". With
/// `cascade` it steps down past a level that is empty already.
bool pop(bool cascade = false);
/// Removes every view of a level and shows what lies beneath, without "onUIFront". Level 3, then 2, leads home.
void clearLevelUI(int level);
/// Forgets all views and leaves the scene alone.
void clear();

int getCurUILevel();
Node* getTopUI();
/// Where whatever opens over the screen belongs: to the top view, or to a scene that has none.
Node* ground();

} // namespace UIDirector
