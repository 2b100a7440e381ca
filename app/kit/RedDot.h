#pragma once

class Node;

/// The red dot in a button's or a tab's upper right corner: something waits there for the player.
void setRedDot(Node* on, bool shown);
