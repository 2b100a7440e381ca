#pragma once

#include "engine/world/Node.h"

/// What the player's advantage in raids does, while a finger rests on its picture.
class GangBuffView : public Node {
public:
    GangBuffView();
};
