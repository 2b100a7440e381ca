#pragma once

#include "player/events/ServerActivityBO.h"

#include <functional>

class Node;

/// An event's prize on a strip.
namespace PrizeRow {

inline constexpr double Height = 122;
void draw(Node* card, const ServerActivity& event, const ServerActivityPrize& prize,
          std::function<void()> claim);

} // namespace PrizeRow
