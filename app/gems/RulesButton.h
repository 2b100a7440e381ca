#pragma once

class Node;

/// In the screen's upper right corner; shows one of the long texts about gems.
void addRulesButton(Node* screen, int rules);
