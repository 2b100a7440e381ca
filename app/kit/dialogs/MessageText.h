#pragma once

#include <string_view>

class Label;
class Node;

/// The words of a message dialog, in their place on its background: wrapped, each line centred, from the top.
Label* addMessage(Node* background, std::string_view message);
/// Longer words are smaller, down to where the buttons begin.
void setMessage(Label* words, std::string_view message);
