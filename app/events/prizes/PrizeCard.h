#pragma once

#include "player/events/ServerActivityBO.h"

#include <functional>

class Node;

/// An event's prize on a card of paper.
namespace PrizeCard {

inline constexpr double Width = 222;
void draw(Node* card, const ServerActivity& event, const ServerActivityPrize& prize,
          std::function<void()> claim);

} // namespace PrizeCard
