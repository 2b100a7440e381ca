#pragma once

#include "engine/world/Node.h"

/// The lord in the corner of the home screen: portrait, level, name and VIP level. It leads to the lord's
/// profile, which opens on `home`, and to the VIP privileges.
class LordHead : public Node {
public:
    explicit LordHead(Node* home);
};
