#pragma once

#include "engine/world/Node.h"

#include <string_view>

class Label;

/// A caption of the gang's texts in quiet letters, and behind it what it tells of: the label for that.
Label* addFact(Node* on, int caption, Vec2 at, std::string_view value = {});
