#pragma once

#include "engine/world/Node.h"

#include <string>
#include <string_view>

class BitmapLabel;

/// Numbers as the player reads them.
namespace NumberHelper {

/// "1234567".
std::string whole(double amount);
/// "1,234,567": whole, in groups of three. Negative amounts read as 0.
std::string grouped(double amount);

/// Painted digits, "green" where there are enough of something, "red" where not; nothing in another colour.
Ref<BitmapLabel> createNumberView(std::string_view number, std::string_view color);
/// "5/10", the first number green when there are enough, else red. Its position is its lower left corner.
Ref<Node> createMergeNumberView(double count, double need);

} // namespace NumberHelper
