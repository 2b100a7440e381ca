#pragma once

#include "engine/world/Node.h"

/// The box that tells what a gang's active points are good for, and how many of them the player has earned it
/// today.
class GangActiveView : public Node {
public:
    GangActiveView();
};
