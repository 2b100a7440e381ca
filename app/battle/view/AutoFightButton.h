#pragma once

#include "engine/world/Node.h"

#include <functional>

/// Lets the player's fighters cast by themselves. Where they always do it is a mere picture.
class AutoFightButton : public Node {
public:
    explicit AutoFightButton(std::function<void()> tapped);

    enum State { Manual, Auto, Locked };
    void setState(State state);

private:
    std::array<Node*, 3> looks_;
};
