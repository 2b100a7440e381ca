#pragma once

#include "engine/world/Geometry.h"

#include <functional>

class Node;

enum class TouchPhase { Began, Moved, Ended, Cancelled };

/// One moment of a finger (or the mouse) on the screen. Widgets may pass on an altered copy.
struct Touch {
    TouchPhase phase;
    Vec2 point;
    int finger = 0;
};

/// The answer to "began" says whether the node claims the touch; other phases ignore it.
using TouchHandler = std::function<bool(const Touch&)>;

/// Where touches come in: from the window, from a test, from anywhere else. A touch is offered to the nodes of
/// the running scene in the reverse order of drawing until one claims it and swallows it.
namespace Touches {

void began(Vec2 point, int finger = 0);
void moved(Vec2 point, int finger = 0);
void ended(Vec2 point, int finger = 0);
void cancelled(int finger = 0);
/// For a lost focus, a phone call, a change of scene.
void cancelAll();

/// Whether a finger is on that node, which has claimed it.
bool holds(const Node* node);

/// Where a finger came down last.
Vec2 lastPress();

/// Hears of every press before any node is offered it: an entry of text ends here when the press is elsewhere.
void setPressWatcher(std::function<void(const Touch&)> watcher);

} // namespace Touches
