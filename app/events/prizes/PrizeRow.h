#pragma once

#include "player/events/ServerActivityBO.h"

class Node;

/// An event's prize on a strip. It lies in the light when it can be claimed.
namespace PrizeRow {

inline constexpr double Height = 102;
/// Without `claims` it only tells what the prize is.
void draw(Node* card, const ServerActivity& event, const ServerActivityPrize& prize, bool claims);

} // namespace PrizeRow
