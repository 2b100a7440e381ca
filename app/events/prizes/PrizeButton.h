#pragma once

#include "engine/world/Geometry.h"
#include "player/events/ServerActivityBO.h"

#include <functional>

class Node;

/// What can be done about a prize, at a point of its row or card: claim it, hear what is missing, or see that
/// it was taken.
void addPrizeButton(Node* on, Vec2 at, const ServerActivity& event, const ServerActivityPrize& prize,
                    std::function<void()> claim);
