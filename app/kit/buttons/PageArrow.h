#pragma once

#include "engine/world/Node.h"

#include <functional>
#include <string_view>

/// An arrow beside pages that leads back (direction -1) or on (1), and sways that way to be seen. It can be
/// hidden where there is no way on.
Node* addPageArrow(Node* on, Vec2 at, int direction, std::function<void()> tapped,
                   std::string_view sound = "ui_page_change");
