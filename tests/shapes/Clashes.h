#pragma once

#include <string>
#include <vector>

class Node;

/// What a player can't read on a screen or a dialog: words that lie over other words or under a button, and
/// words that run out of their plate, their card or their list. In words: "孟德 under 987654".
std::vector<std::string> findClashes(const Node* screen);
