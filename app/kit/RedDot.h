#pragma once

#include "engine/world/Geometry.h"

#include <functional>

class Node;

/// The red dot in a button's or a tab's upper right corner: something waits there for the player.
/// `inset` is its way in from that corner, for pictures that don't fill theirs.
void setRedDot(Node* on, bool shown, Vec2 inset = {12, 12});
/// Keeps one there while something waits. It looks twice a second: some questions go through the whole bag.
void setRedDotWhile(Node* on, std::function<bool()> waits, Vec2 inset = {12, 12});
