#pragma once

#include "engine/world/Geometry.h"

class Node;

/// The red dot in a button's or a tab's upper right corner: something waits there for the player.
/// `inset` is its way in from that corner, for pictures that don't fill theirs.
void setRedDot(Node* on, bool shown, Vec2 inset = {12, 12});
